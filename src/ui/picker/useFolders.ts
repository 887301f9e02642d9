import { useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import { useAnswer } from '../../core/useAnswer.ts'
import { listPlace, listPlaces } from '../../platform/filePicker.ts'
import type { FileEntry } from '../../platform/files.ts'

export const isIn = (files: readonly FileEntry[], { path }: FileEntry) => files.some((file) => file.path === path)

/** The folder that is open, and what it holds. Without one, that is all places and the files that lie right there. */
export function useFolders(types: readonly string[]) {
  const places = usePlaces(types)
  const [opened, setOpened] = useState<readonly FileEntry[]>([])
  // With its stick, a folder has gone.
  const way = opened[0] && places && isIn(places, opened[0]) ? opened : []
  const folder = way.at(-1)
  return {
    folder,
    entries: useAnswer(listAll, types, places, folder),
    open: (next: FileEntry) => setOpened([...way, next]),
    goUp: () => setOpened(way.slice(0, -1)),
  }
}

async function listAll(types: readonly string[], places?: readonly FileEntry[], folder?: FileEntry) {
  if (folder) return listPlace(folder.path, types)
  if (!places) return undefined
  const found = await Promise.all(places.map(({ path }) => listPlace(path, types)))
  const files = found.flat().filter(({ isFolder }) => !isFolder)
  return [...places, ...files.sort((one, other) => other.modified - one.modified)]
}

/** The same list until a stick comes or goes. */
function usePlaces(types: readonly string[]) {
  const [places, setPlaces] = useState<readonly FileEntry[]>()
  useEffect(() => {
    let watching = true
    let stop = () => {}
    // A broken stick may take long to answer, and is asked no second time until then.
    async function look() {
      const next = await listPlaces(types)
      if (!watching) return
      setPlaces((now) => (now?.length === next.length && next.every((place) => isIn(now, place)) ? now : next))
      stop = after(1000, look)
    }
    look()
    return () => {
      watching = false
      stop()
    }
  }, [types])
  return places
}

import { useState } from 'react'
import { ofDevice, sleep } from '../../core/clock.ts'
import { useAnswer, useNews } from '../../core/hooks/useAnswer.ts'
import { listPlace, listPlaces, listReadableDrives } from '../../platform/filePicker.ts'
import type { FileEntry } from '../../platform/files.ts'

export const isIn = (files: readonly FileEntry[], { path }: FileEntry) => files.some((file) => file.path === path)

/** The folder that is open, and what it holds. Without one, that is all places and the files that lie right there. */
export function useFolders(types: readonly string[], sticksOnly: boolean) {
  // Asked again only when a stick has come or gone: who looks through folders keeps their disk busy.
  const places = useAnswer(findPlaces, types, sticksOnly, useNews(nameDrives))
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

const nameDrives = async () => (await listReadableDrives()).join('\n')

const findPlaces = async (types: readonly string[], sticksOnly: boolean, drives?: string) =>
  drives === undefined ? undefined : listPlaces(types, sticksOnly)

/** A broken stick may never answer. The other places don't wait for it. */
const LONGEST_LOOK = 5000

async function listAll(types: readonly string[], places?: readonly FileEntry[], folder?: FileEntry) {
  if (folder) return listPlace(folder.path, types)
  if (!places) return undefined
  const looks = places.map(({ path }) =>
    Promise.race([listPlace(path, types), sleep(ofDevice(LONGEST_LOOK)).then((): FileEntry[] => [])]),
  )
  const files = (await Promise.all(looks)).flat().filter(({ isFolder }) => !isFolder)
  return [...places, ...files.sort((one, other) => other.modified - one.modified)]
}

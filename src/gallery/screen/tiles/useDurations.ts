import { useEffect, useRef, useState } from 'react'
import { after, ofDevice } from '../../../core/clock.ts'
import { getVideoDuration } from '../../../core/media/ffmpeg.ts'
import { isVideo } from '../../../core/media/fileTypes.ts'
import { formatToMinutesSeconds } from '../../../core/values/numbers.ts'
import { fileAddress } from '../../../platform/files.ts'
import type { GalleryItem } from './rows.ts'

/** The gallery is drawn again only once for so many films. */
const BATCH = 10

/** How long the films are ("0:05"), by their paths. One is looked at after the other, and none twice. */
export function useDurations(items?: readonly GalleryItem[]): ReadonlyMap<string, string> {
  const [durations, setDurations] = useState<ReadonlyMap<string, string>>(new Map())
  const known = useRef(new Map<string, string>())

  useEffect(() => {
    let wanted = true
    const show = () => setDurations((shown) => (shown.size === known.current.size ? shown : new Map(known.current)))

    async function calculateVideoDurations() {
      const films = items?.filter(({ path }) => isVideo(path)) ?? []
      for (const [index, { path }] of films.entries()) {
        if (!known.current.has(path)) known.current.set(path, await readDuration(path))
        if (!wanted) return
        if ((index + 1) % BATCH === 0) show()
      }
      show()
    }
    calculateVideoDurations()
    return () => {
      wanted = false
    }
  }, [items])
  return durations
}

/** What can't be read lasts no time at all. */
const readDuration = async (path: string) =>
  formatToMinutesSeconds(Number(await (path.startsWith('http') ? readFromPlayer(path) : getVideoDuration(path))) || 0)

/** FFprobe only sees the booth's own files. A station that keeps silent holds up nobody. */
const readFromPlayer = (address: string) =>
  new Promise<number>((resolve) => {
    const film = document.createElement('video')
    film.preload = 'metadata'
    film.onloadedmetadata = () => resolve(film.duration)
    film.onerror = () => resolve(0)
    after(ofDevice(5000), () => {
      film.removeAttribute('src')
      resolve(0)
    })
    film.src = fileAddress(address)
  })

import { useRef, useState } from 'react'
import { type LocalGalleryRecord, sortArray } from '../files/records.ts'
import { refreshGallery } from '../files/refreshGallery.ts'
import type { GalleryItem } from './tiles/rows.ts'

/** What the gallery lists, the newest first. Nothing as long as it wasn't read. */
export function useRecords() {
  const [items, setItems] = useState<readonly GalleryItem[]>()
  const readings = useRef({ newest: 0, running: 0 })

  const list = (records: readonly LocalGalleryRecord[]) =>
    setItems(records.map((record) => ({ ...record, key: record.path })))

  async function refresh(cloudOrigin: boolean) {
    const { current } = readings
    const reading = ++current.newest
    current.running++
    try {
      const records = await refreshGallery(cloudOrigin)
      // An older reading may be the last to end, and not know what has been removed since.
      if (reading === current.newest) list(records)
    } finally {
      current.running--
    }
  }

  return {
    items,
    show: (records: readonly LocalGalleryRecord[]) => list(sortArray([...records])),
    refresh,
    isRefreshing: () => readings.current.running > 0,
  }
}

import type { ReactNode } from 'react'
import { usePreference } from '../../core/preferences.ts'
import type { LocalGalleryRecord } from '../files/records.ts'
import { useLocalSync } from './useLocalSync.tsx'
import { useOnlineSync } from './useOnlineSync.ts'

/** What the gallery's screen lends to what fills it from elsewhere. */
export type Gallery = {
  /** Reads the booth's own gallery again; `cloudOrigin` tells that new files come from other booths. */
  refresh: (cloudOrigin: boolean) => Promise<void>
  /** Such a reading is under way. */
  isRefreshing: () => boolean
  /** Lists a station's files in place of the booth's own. */
  show: (records: readonly LocalGalleryRecord[]) => void
  /** The operator is at the gallery's menu or overview. */
  isManaging: boolean
}

export type Sync = {
  /** As long as one is on, nobody leaves the gallery. */
  mode?: 'online' | 'local'
  /** How many files are still to be downloaded. */
  pending: number
  /** A station's first list is on its way. */
  loading: boolean
  /** Switches on or off what this booth has: downloads from the cloud, or the list of its station. */
  toggle: () => void
  /** What it asks and tells. */
  sheets: ReactNode
}

/**
 * Fills the gallery with what other booths have taken, from the event's storage or from a sharing station. The station's
 * list is there from the start, downloads only once the operator wants them.
 */
export function useSync(gallery: Gallery): Sync {
  const isStation = usePreference('drovanaStationMode')
  const online = useOnlineSync(gallery)
  const local = useLocalSync(gallery, isStation)
  return isStation ? local : online
}

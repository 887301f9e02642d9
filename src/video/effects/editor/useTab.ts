import { useState } from 'react'
import { KalvionSessionType } from '../../../core/enums.ts'
import { MMKV_VIDEOEFFECTS_LAST_TAB } from '../../../core/storageKeys.ts'
import { storageGet, storageSet } from '../../../core/store.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { type FilmType, tabs } from './filters.ts'

/** The tab that a search has found, or the last one that was open. */
export function useTab(searched?: string) {
  const [type, setType] = useState<FilmType>(() => {
    const last = storageGet(MMKV_VIDEOEFFECTS_LAST_TAB)
    const found = tabs.find(({ key }) => key === searched) ?? tabs.find(({ type }) => type === last)
    return found?.type ?? KalvionSessionType.slomo
  })

  function open(next: FilmType) {
    setType(next)
    storageSet(MMKV_VIDEOEFFECTS_LAST_TAB, next)
    const tab = tabs.find(({ type }) => type === next)
    dataUploader(flags.map((key) => ({ key, val: key === tab?.key })))
  }
  return [type, open] as const
}

/** The first one tells that they all stay on this booth. */
const flags = ['vf_video', 'vf_boomerang', 'vf_slomo', 'vf_gif_animated'] as const

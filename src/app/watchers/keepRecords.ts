import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { MMKV_PREFERENCES, MMKV_QUEUE } from '../../core/storageKeys.ts'
import { onChange, readJson, writeJson } from '../../core/store.ts'

/** Sees to it that there always are preferences and a send-out queue. */
export function keepRecords() {
  const look = () => {
    if (!readJson(MMKV_PREFERENCES)) setPreferences(defaultPreferences)
    if (!readJson(MMKV_QUEUE)) writeJson(MMKV_QUEUE, [])
  }
  look()
  return onChange(look)
}

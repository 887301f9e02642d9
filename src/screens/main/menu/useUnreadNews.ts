import { useState } from 'react'
import { useFocusEffect } from '../../../app/navigation.ts'
import { parseList } from '../../../core/json.ts'
import { getCurrentLanguage } from '../../../core/language.ts'
import { MMKV_UPDATES_READ } from '../../../core/storageKeys.ts'
import { storageGet, storageSet, useText } from '../../../core/store.ts'
import { getUpdates, type NewsItem } from '../../news/getUpdates.ts'

/** How many news the operator hasn't read, looked up at each coming to the screen. */
export function useUnreadNews() {
  const [news, setNews] = useState<readonly NewsItem[]>([])
  const read = parseList(useText(MMKV_UPDATES_READ)).map(String)

  useFocusEffect(() => {
    if (!storageGet(MMKV_UPDATES_READ)) storageSet(MMKV_UPDATES_READ, '[]')
    // Without an answer the last one holds.
    getUpdates(getCurrentLanguage()).then((items) => items.length && setNews(items))
  })
  return news.filter(({ key }) => !read.includes(String(key))).length
}

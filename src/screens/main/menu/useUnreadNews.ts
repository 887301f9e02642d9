import { MMKV_UPDATES_READ } from '../../../core/storageKeys.ts'
import { storageGet, storageSet } from '../../../core/store.ts'
import { useFocusEffect, useIsFocused } from '../../../shell/navigation.ts'
import { useReadMarks } from '../../news/readMarks.ts'
import { useNews } from '../../news/useNews.ts'

/** How many news the operator hasn't read, looked up at each coming to the screen. */
export function useUnreadNews() {
  const { news } = useNews(useIsFocused())
  const isRead = useReadMarks()
  useFocusEffect(() => {
    if (!storageGet(MMKV_UPDATES_READ)) storageSet(MMKV_UPDATES_READ, '[]')
  })
  return news.filter((item) => !isRead(item)).length
}

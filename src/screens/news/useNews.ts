import { useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { usePreference } from '../../core/preferences.ts'
import { languagePart } from '../../i18n/i18n.ts'
import { getUpdates, type NewsItem } from './getUpdates.ts'

/** The news in the event's language, looked up whenever `wanted` becomes true. Without an answer the last ones hold. */
export function useNews(wanted = true) {
  const [news, setNews] = useState<readonly NewsItem[]>([])
  const look = async (language: string, wanted: boolean) => (wanted ? getUpdates(language) : [])
  const answer = useAnswer(look, languagePart(usePreference('language')), wanted)
  if (answer?.length && answer !== news) setNews(answer)
  return { news, loading: !answer }
}

import { NEW_API_KALVION_DEV, NEW_API_KALVION_PROD } from '../../core/constants.ts'
import { readPreferences } from '../../core/preferences.ts'
import { backendAddress } from '../../event/backend.ts'
import { request } from '../../platform/http.ts'

/** What the backend tells operators. `message` is HTML. */
export type NewsItem = {
  /** The place in the whole list, from 1: read marks name items by it. */
  key: number
  lang: string
  title: string
  message?: string
  creation_date: string
}

/** The news in a language; none when they can't be had. */
export async function getUpdates(language: string): Promise<NewsItem[]> {
  const env = readPreferences().env === NEW_API_KALVION_DEV ? NEW_API_KALVION_DEV : NEW_API_KALVION_PROD
  const answer = await request(backendAddress(env, 'news'), { query: { platform: 'android' } })
  const items = answer.status === 200 && answer.json<NewsItem[]>()
  return Array.isArray(items)
    ? items.map((item, place) => ({ ...item, key: place + 1 })).filter(({ lang }) => lang === language)
    : []
}

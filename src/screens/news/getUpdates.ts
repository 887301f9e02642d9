import { backendAddress, mainBackend } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { request } from '../../platform/internet/http.ts'

/** What the backend tells operators. */
export type NewsItem = {
  /** The place in the whole list, from 1: read marks name items by it. */
  key: number
  title: string
  /** HTML from outside. */
  message: string
  creation_date: string
}

/** Somebody looks at a spinner meanwhile. */
const PATIENCE = 10_000

/** The news in a language; none when they can't be had. */
export async function getUpdates(language: string): Promise<NewsItem[]> {
  const env = mainBackend(readPreferences().env)
  const answer = await request(backendAddress(env, 'news'), { query: { platform: 'android' }, deadline: PATIENCE })
  return answer.status === 200 ? readNews(answer.json(), language) : []
}

/** Whatever the answer holds: an entry that can't be shown is left out, and keeps its number all the same. */
export const readNews = (answer: unknown, language: string): NewsItem[] =>
  Array.isArray(answer)
    ? answer.flatMap((entry, place) => {
        const title = readText(entry?.title)
        if (entry?.lang !== language || !title) return []
        const [message, creation_date] = [readText(entry.message), readText(entry.creation_date)]
        return { key: place + 1, title, message, creation_date }
      })
    : []

const readText = (value: unknown) => (typeof value === 'string' ? value : '')

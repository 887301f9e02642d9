/*
 * Gives an event's booths ideas for filters, grouped by category and in the language asked for.
 */
import categories from '../../../assets/prompts/categories.json' with { type: 'json' }
import portraits from '../../../assets/prompts/portraits.json' with { type: 'json' }
import worlds from '../../../assets/prompts/worlds.json' with { type: 'json' }
import type { Routes } from '../../service.ts'
import { type FindEvent, refuse } from '../callers.ts'

export const createPrompts = (findEvent: FindEvent): Routes => ({
  /** Ideas for filters. */
  'GET /:env/prompts': (call) =>
    findEvent(call) ? Response.json(listPrompts(call.query.get('lang') ?? '')) : refuse(),
})

/** All but backgrounds, since filters change guests. In English where there is no such language. */
function listPrompts(language: string) {
  // Looked up in a Map, so that a language such as "constructor" finds nothing inherited and falls
  // back to English.
  const translate = (texts: { en: string }) => new Map(Object.entries(texts)).get(language) ?? texts.en
  // Categories name prompts by their place, from 0: [2, 0] gives places 0 and 2, in the file's
  // order.
  return categories.map((category) => ({
    id: category.id,
    title: translate(category.title),
    prompts: [
      ...portraits.filter((_, place) => category.portraits.includes(place)),
      ...worlds.filter((_, place) => category.worlds.includes(place)),
    ].map(({ prompt }) => ({ prompt: translate(prompt) })),
  }))
}

import categories from '../../assets/prompts/categories.json' with { type: 'json' }
import portraits from '../../assets/prompts/portraits.json' with { type: 'json' }
import worlds from '../../assets/prompts/worlds.json' with { type: 'json' }

/** All but backgrounds, since filters change guests. In English where there is no such language. */
export function listPrompts(language: string) {
  const translate = (texts: { en: string }) => new Map(Object.entries(texts)).get(language) ?? texts.en
  return categories.map((category) => ({
    id: category.id,
    title: translate(category.title),
    prompts: [
      ...portraits.filter((_, place) => category.portraits.includes(place)),
      ...worlds.filter((_, place) => category.worlds.includes(place)),
    ].map(({ prompt }) => ({ prompt: translate(prompt) })),
  }))
}

// Prompts for operators who look for an idea: those of the booth, and the backend's library.
import { NEW_API_KALVION_PROD } from '../../core/constants.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { AICategory, LONGEST_LIST } from '../../core/internet/aiService.ts'
import { callBackend } from '../../core/internet/backend.ts'
import { usePreference } from '../../core/preferences.ts'
import { pickOne } from '../../core/values/random.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getCurrentLanguage } from '../../i18n/language.ts'

/** One prompt in several languages. */
export type PromptLibraryEntry = { prompt: { en: string; [language: string]: string | undefined } }

/** Loads the entries when a page first asks for them. */
export type PromptLibrary = () => Promise<readonly PromptLibraryEntry[]>

/** One person somewhere, for scenes. */
export const portraitPromptLibrary: PromptLibrary = async () =>
  (await import('../../../assets/prompts/portraits.json')).default
/** Clothes, surroundings and light, for other worlds and cartoons. */
export const worldPromptLibrary: PromptLibrary = async () =>
  (await import('../../../assets/prompts/worlds.json')).default
/** Places without people. */
export const backgroundPromptLibrary: PromptLibrary = async () =>
  (await import('../../../assets/prompts/backgrounds.json')).default

/** The library for a kind of scene. */
export const scenePromptLibrary = (category: string) =>
  category === AICategory.WORLDSWAP || category === AICategory.CARTOON ? worldPromptLibrary : portraitPromptLibrary

/** The library's texts in the booth's language; none until they are loaded. */
export function usePromptPool(library: PromptLibrary): readonly string[] {
  useTranslation()
  const loaded = useAnswer(loadEntries, library)
  // On a page with tabs, the last tab's prompts make pictures of another kind.
  return loaded?.library === library ? inCurrentLanguage(loaded.entries) : []
}

const loadEntries = async (library: PromptLibrary) => ({ library, entries: await library() })

function inCurrentLanguage(entries: readonly PromptLibraryEntry[]) {
  const language = getCurrentLanguage()
  return entries.map(({ prompt }) => prompt[language] ?? prompt.en)
}

/** Another text than the current one, which stays when there is no other. */
export const pickPrompt = (texts: readonly string[], current: string) =>
  pickOne(texts.filter((text) => text !== current)) ?? current

/** Prompts of the backend that go together, in one language. */
export type PromptCategory = { id: number | string; title: string; prompts: { prompt: string }[] }

/** What the backend says when it is asked for its library, a refusal too; false when there is no answer to read. */
export async function getPromptsLibrary(token: string | null, language: string): Promise<unknown> {
  // Events of the other backends have the same library.
  const backend = { env: NEW_API_KALVION_PROD, eventToken: token }
  const answer = await callBackend(backend, ['prompts'], { query: { lang: language }, deadline: LONGEST_LIST })
  return answer.json() ?? false
}

type Library = { library: readonly PromptCategory[]; pool: readonly string[] }

/** The backend's library in the booth's language, and all its texts; both are empty until it comes, and without one. */
export function usePromptsLibrary(): Library {
  useTranslation()
  return useAnswer(loadLibrary, usePreference('eventToken'), getCurrentLanguage()) ?? nothing
}

const nothing: Library = { library: [], pool: [] }

async function loadLibrary(token: string | null, language: string): Promise<Library> {
  const library = readCategories(await getPromptsLibrary(token, language))
  return { library, pool: library.flatMap(({ prompts }) => prompts.map(({ prompt }) => prompt)) }
}

/** None when the answer is anything else. A prompt that lacks its text is left out. */
export function readCategories(answer: unknown): PromptCategory[] {
  if (!Array.isArray(answer) || !answer.every((category) => Array.isArray(category?.prompts))) return []
  return (answer as PromptCategory[]).map((category) => ({
    ...category,
    prompts: category.prompts.filter((entry) => entry?.prompt),
  }))
}

import { expect, test } from 'vitest'
import backgrounds from '../../../assets/prompts/backgrounds.json'
import categories from '../../../assets/prompts/categories.json'
import portraits from '../../../assets/prompts/portraits.json'
import worlds from '../../../assets/prompts/worlds.json'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { type BackendEventRecord, readJsonEvent } from '../../core/internet/backend.ts'
import { cloud } from '../../test/cloud.ts'
import { getPromptsLibrary, pickPrompt, readCategories } from './prompts.ts'

const shown = ['es', 'en', 'nl', 'fr', 'pt']
const inAll = (languages: string[]) =>
  Object.fromEntries(languages.map((language) => [language, expect.stringMatching(/\p{L}/u)]))

test('each prompt is there in all languages, and none twice', () => {
  const scenes = [...portraits, ...worlds]
  for (const { prompt } of scenes) expect(prompt).toEqual(inAll(shown))
  for (const { prompt } of backgrounds) expect(prompt).toEqual(inAll([...shown, 'it', 'id', 'hi']))

  const texts = [...scenes, ...backgrounds].flatMap(({ prompt }) => Object.values(prompt))
  // Another comma makes no other picture.
  const letters = texts.map((text) => text.toLowerCase().replace(/[^\p{L}\p{M}\p{N}]/gu, ''))
  expect(texts.filter((_, place) => letters.indexOf(letters[place] ?? '') !== place)).toEqual([])
})

test('each scene has its place in one category', () => {
  for (const { title } of categories) expect(title).toEqual(inAll(shown))
  const inOrder = (places: number[]) => places.sort((one, other) => one - other)
  expect(inOrder(categories.flatMap((category) => category.portraits))).toEqual([...portraits.keys()])
  expect(inOrder(categories.flatMap((category) => category.worlds))).toEqual([...worlds.keys()])
})

test('the backend has the prompts in the language asked for, or in English', async () => {
  const { id, accessKey } = ordinary
  const { token } = (await readJsonEvent({ env: 'test', eventID: id, accessKey })) as BackendEventRecord
  await cloud.forget('events')
  const dutch = readCategories(await getPromptsLibrary(token, 'nl'))
  expect(await cloud.calls('events')).toMatchObject([{ path: '/prod/prompts' }])
  expect(dutch[0]).toMatchObject({ id: 1, title: 'Avontuur' })
  expect(dutch[0]?.prompts[0]).toEqual({ prompt: portraits[1]?.prompt.nl })
  expect(dutch.flatMap(({ prompts }) => prompts)).toHaveLength(portraits.length + worlds.length)
  expect(await getPromptsLibrary(token, 'hi')).toMatchObject([
    { title: 'Adventure' },
    ...categories.slice(1).map(() => ({})),
  ])

  await cloud.fail('events', { torn: true, times: 1 })
  expect(await getPromptsLibrary(token, 'nl')).toBe(false)
})

test('a refusal is passed on, and is no library', async () => {
  const answer = await getPromptsLibrary('wrong', 'nl')
  expect(answer).toEqual({ message: expect.any(String) })
  expect(readCategories(answer)).toEqual([])
})

const category = { id: 3, title: 'Sea', prompts: [{ prompt: 'A diver' }] }
test.each([
  ['no answer', false, []],
  ['a category without prompts', [category, { id: 4, title: 'Sky' }], []],
  ['a category that is none', [category, null], []],
  ['a prompt without its text', [{ ...category, prompts: [{}, null, ...category.prompts] }], [category]],
])('%s spoils no page', (_, answer, library) => {
  expect(readCategories(answer)).toEqual(library)
})

test.each([
  [['one', 'other'], 'one', ['other']],
  [['one', 'other'], 'typed', ['one', 'other']],
  [['one', 'one'], 'one', ['one']],
  [[], 'typed', ['typed']],
])('of %j, after "%s" comes one of %j', (texts, current, next) => {
  const picked = new Set(Array.from({ length: 100 }, () => pickPrompt(texts, current)))
  expect([...picked].sort()).toEqual(next)
})

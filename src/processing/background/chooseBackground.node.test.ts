import { afterEach, expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { setRandom } from '../../core/values/random.ts'
import { externalFiles, makeFolder, write } from '../../platform/files.ts'
import { chooseBackground } from './removeBackground.ts'

afterEach(() => setRandom())

const choose = (settings: object, others: Partial<Preferences> = {}) => {
  const { selectedPhotoFilters: filters } = defaultPreferences
  const backgroundGallery = { ...filters.backgroundGallery, selectedPath: 'one', ...settings }
  const preferences = { ...defaultPreferences, ...others, selectedPhotoFilters: { ...filters, backgroundGallery } }
  return Promise.all([0, 1, 2].map((index) => chooseBackground(preferences, index)))
}
const fixed = { randomFixed: true, randomFixedPath: 'drawn' }

test.each([
  [{}, ['one', 'one', 'one']],
  [{ selectedPaths: ['a', ''] }, ['a', '', 'one']],
  [{ selectedPaths: ['a', 'b', 'c'], stripBackgrounds: ['x', 'y'] }, ['x', 'y', 'x']],
  [{ stripBackgrounds: ['x', 'y'], ...fixed }, ['drawn', 'drawn', 'drawn']],
  // An empty gallery has none to draw.
  [{ random: true, ...fixed }, [undefined, undefined, undefined]],
])('%o gives three photos %j', async (settings, backgrounds) => {
  expect(await choose(settings)).toEqual(backgrounds)
})

test('each photo gets a random picture of the gallery, and nothing else that lies there', async () => {
  const gallery = `${externalFiles}/background-gallery`
  await makeFolder(`${gallery}/A folder`)
  for (const name of ['Beach.png', 'City.png', 'temp.zip']) await write(`${gallery}/${name}`, '')
  const fractions = [0, 0.5, 0.99]
  setRandom(() => fractions.shift() ?? 0)
  // They look into the folder at once, and any of them may be the first to draw.
  expect((await choose({ random: true })).toSorted()).toEqual(
    ['Beach.png', 'City.png', 'City.png'].map((name) => `${gallery}/${name}`),
  )

  // Where operators want only their own, guests get no others.
  const own = `${externalFiles}/resources/custom-logo.png`
  await write(own, '')
  expect(await choose({ random: true, customOnly: true }, { bgBackgroundFilesUser: own })).toEqual([own, own, own])
})

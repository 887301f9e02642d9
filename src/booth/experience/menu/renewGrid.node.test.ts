import { afterAll, beforeEach, expect, test } from 'vitest'
import { FakeMirrorBox } from '../../../../test/devices/mirrorBox.ts'
import * as addresses from '../../../core/constants.ts'
import { getLog } from '../../../core/log/debugLog.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { remove } from '../../../platform/files.ts'
import { addExperience } from '../../../test/experiences.ts'
import { experienceFolder } from '../paths.ts'
import { renewGrid } from './renewGrid.ts'

const box = new FakeMirrorBox(addresses)
const titles = ['Alien Abduction', 'Silent Movie']
const games = ['Face Race', 'Hat Tower', 'Say Cheese']

beforeEach(async () => {
  box.mend()
  box.sent.length = 0
  await box.unplug()
  await box.plugIn()
  for (const title of titles) await addExperience(title)
})
afterAll(() => box.unplug())

async function renew(change: Partial<Preferences> = {}) {
  setPreferences({ ...readPreferences(), ...change })
  await renewGrid('tablet', new AbortController().signal)
  return readPreferences().experienceBoothItems.flat()
}
const renewNames = async (change?: Partial<Preferences>) => (await renew(change)).map(({ name }) => name).sort()

test('games stand among the experiences, and stay when the box is pulled out, until the grid is built anew', async () => {
  const items = await renew(defaultPreferences)
  expect(items.map(({ name }) => name).sort()).toEqual([...titles, ...games].sort())
  expect(items.find(({ name }) => name === 'Hat Tower')).toMatchObject({
    key: 'hat-tower',
    gamePath: new URL('/hat-tower.html', addresses.SOLVANE_GAMES_URL).href,
    info: `file://${experienceFolder}/games/Hat Tower/info.json`,
  })
  await box.unplug()
  expect(await renew()).toEqual(items)
  expect(await renewNames({ experienceBoothItems: [] })).toEqual(titles)
})

test.each([
  ['no JSON', '{"title": "Silent Mov'],
  ['an empty file', ''],
  ['another shape', '{"title": "Silent Movie", "session": "photo"}'],
  ['a session without its design', '{"title": "Silent Movie", "session": {"key": "silent_movie", "type": "photo"}}'],
])('an experience whose description is damaged has no tile until it is mended: %s', async (_, damaged) => {
  const alone = { ...defaultPreferences, eventID: 7, experienceBoothExperiencesOnly: true }
  expect(await renewNames(alone)).toEqual(titles)
  await addExperience('Silent Movie', damaged)
  for (let showing = 0; showing < 2; showing++) expect(await renewNames()).toEqual(['Alien Abduction'])
  await addExperience('Alien Abduction', damaged)
  expect(await renewNames()).toEqual([])
  const log = (await getLog())?.match(/(?<=info.json is missing or damaged: ).*/g)
  expect(log?.slice(-2)).toEqual(['Silent Movie', 'Alien Abduction, Silent Movie'])

  await addExperience('Alien Abduction')
  expect(await renewNames()).toEqual(['Alien Abduction'])
  const chosen = { experienceBoothItemsVisible: [{ value: 'silent_movie' }] }
  expect(await renewNames({ ...alone, ...chosen })).toEqual([])
  await addExperience('Silent Movie')
  expect(await renewNames()).toEqual(['Silent Movie'])
})

test('an experience that is mended or new joins the others at the end', async () => {
  await addExperience('Silent Movie', '')
  const before = await renew({ ...defaultPreferences })
  await addExperience('Silent Movie')
  expect((await renew()).map(({ name }) => name)).toEqual([...before.map(({ name }) => name), 'Silent Movie'])
})

test('nobody asks the box for games that nobody would see', async () => {
  expect(await renewNames({ ...defaultPreferences, experienceBoothExperiencesOnly: true })).toEqual(titles)
  await remove(experienceFolder)
  expect(await renewNames(defaultPreferences)).toEqual([])
  expect(box.sent).toEqual([])
})

test('a silent box holds up the experiences for a moment', async () => {
  box.fail('/view', 'silence')
  const begun = performance.now()
  expect(await renewNames(defaultPreferences)).toEqual(titles)
  expect(performance.now() - begun).toBeLessThan(5000)
})

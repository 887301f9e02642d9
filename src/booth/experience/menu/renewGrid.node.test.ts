import { afterAll, beforeEach, expect, test } from 'vitest'
import { FakeMirrorBox } from '../../../../test/devices/mirrorBox.ts'
import * as addresses from '../../../core/constants.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { remove, write } from '../../../platform/files.ts'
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
  for (const title of titles) await write(`${experienceFolder}/experiences/${title}/info.json`, '{}')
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

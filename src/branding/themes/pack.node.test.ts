/*
 * Runs the theme pack against the test cloud and the file system: first a download that works,
 * then one that fails. A second test follows the fallbacks of `findBackground` for files it writes
 * itself.
 */
import { expect, test } from 'vitest'
import { exists, externalFiles, write } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { findBackground } from '../backgrounds/chooseBackground.ts'
import { getAllThemes, unzipThemes } from './pack.ts'
import { background, customHeaderIcon, themeKey, themeName } from './paths.ts'

test('the pack brings themes, and a failed download leaves them alone', async () => {
  expect(await getAllThemes()).toEqual([])
  // Two screens may ask at once.
  expect(await Promise.all([unzipThemes(), unzipThemes()])).toEqual([true, true])

  const titles = (await getAllThemes()).map(({ title }) => title)
  expect(titles).toEqual(expect.arrayContaining(['Default', "Mother's Day", 'Wedding 2']))
  // The archive's folder for this theme is on the list of names that `getAllThemes` leaves out.
  expect(titles).not.toContain('Wedding 1')
  // Titles are folder names, so turning one into a key and back must give the same folder, as with
  // "Mother's Day" and `mothers_day`.
  expect(titles.map(themeKey).map(themeName)).toEqual(titles)
  expect(await exists(background('mothers_day', false, true))).toBe(true)
  expect(await exists(customHeaderIcon('wedding_2', 'liveview_off'))).toBe(true)

  await cloud.fail('assets', { status: 503 })
  expect(await unzipThemes()).toBe(false)
  expect((await getAllThemes()).length).toBe(titles.length)
})

test('a background that is missing gives way to the still picture beside it, then to the built-in one', async () => {
  const animation = `${externalFiles}/looks/main.json`
  expect(await findBackground(animation)).toBe('built-in')
  // Same name, other ending: `main.json` is still missing, so `main.png` is taken.
  await write(`${externalFiles}/looks/main.png`, '')
  expect(await findBackground(animation)).toBe(`${externalFiles}/looks/main.png`)
  // A space and a percent sign in the name must survive as they are; decoding the path would break
  // on "% o".
  await write(`${externalFiles}/looks/50% off.jpg`, '')
  expect(await findBackground(`${externalFiles}/looks/50% off.jpg`)).toBe(`${externalFiles}/looks/50% off.jpg`)
})

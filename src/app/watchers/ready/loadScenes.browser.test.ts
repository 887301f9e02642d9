/*
 * Opens an event that brings its own background and in-between scene, and checks that both are at
 * hand along with the built-in thanks scene until the event closes.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { updatePreferences } from '../../../core/preferences.ts'
import { externalFiles, write } from '../../../platform/files.ts'
import { getKept } from '../../../ui/media/atHand.ts'
import { thanksScenes } from '../../../ui/media/scenes.ts'
import { loadScenes } from './loadScenes.ts'

test('what fills the screen in an event is at hand as long as the event is open', async () => {
  await page.viewport(1280, 800)
  const [background, between] = [`${externalFiles}/party.svg`, `${externalFiles}/between.json`]
  await write(background, '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"/>')
  await write(between, '{"layers":[]}')
  const stop = loadScenes()
  updatePreferences({ eventID: 7, appBrandingAppBackgroundImage: background, inBetweenScreen: between })
  // The thanks scene is last in the list that loadScenes hands over. Only this check waits; the
  // two after it count on the others being loaded by then.
  await expect.poll(() => getKept(thanksScenes['tablet-landscape'])).toMatchObject({ w: 1422 })
  expect(getKept(background)).toMatchObject({ complete: true, naturalWidth: 40 })
  expect(getKept(between)).toEqual({ layers: [] })

  updatePreferences({ eventID: null })
  // Without an event the watcher hands over an empty list before it awaits anything, so nothing
  // has to be polled here.
  expect([background, between].map(getKept)).toEqual([undefined, undefined])
  stop()
})

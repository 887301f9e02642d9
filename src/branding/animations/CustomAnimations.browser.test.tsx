// From an operator's film to the mirror booth's screens, and back to the animation of its theme.
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { pass } from '../../core/clock.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { assetPath, copy, externalFiles, listNames } from '../../platform/files.ts'
import type { PageKey } from '../../settings/registry.ts'
import { SettingsScreen } from '../../settings/SettingsScreen.tsx'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'

/**
 * The access data of the example event, which the first test loads and later reads back from the
 * backend.
 */
const event = { env: 'prod', eventID: ordinary.id, accessKey: ordinary.accessKey }

const open = (activePage: PageKey) =>
  render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <SettingsScreen activePage={activePage} />
      <NoticeBanner />
    </div>,
  )
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * The filter matches part of the text, so "Custom Option 1" would also match "Custom Option 10".
 * The tests ask for option 1 only while the list is short.
 */
const option = (number: number) => page.getByRole('listitem').filter({ hasText: `Custom Option ${number}` })
const sheet = (name: string) => page.getByRole('dialog', { name })
/**
 * Gives one entry for each video in document order: false while it still stands at 0, otherwise
 * its file name, as the pattern cuts everything up to the last slash and from a question mark on.
 * So "a/b/hello.mp4?1" becomes "hello.mp4", and polling for names also waits until the films have
 * started.
 */
const films = () =>
  [...document.querySelectorAll('video')].map((film) => film.currentTime > 0 && film.src.replace(/.*\/|\?.*/g, ''))

let film: Blob
beforeEach(async () => {
  await page.viewport(800, 1280)
  film = await (await fetch('/assets/art/party/closing.mp4')).blob()
})
/**
 * Every choice has the same bytes, so only the name tells the films apart. It is made before the
 * click that opens the picker.
 */
const choose = (name: string) => chooseFile(new File([film], name))

test('films take the place of the theme’s animation, one by one, until they are removed', async () => {
  // The backend keeps what an earlier try has left.
  await cloud.changeSettings(event.eventID, { are_you_ready_screen_mirrorbooth_file: '[]' })
  // Loading comes after the list was emptied, so the page starts without files and shows the
  // theme's card.
  expect(await loadEventFromJSON(event)).toBe(true)
  await open('mirrorbooth_are_you_ready_screen')
  const theme = page.getByRole('listitem').filter({ hasText: 'Default/Theme Option' })
  // Nested groups in the drawing show that the animation itself is there, not just its card.
  await expect.poll(() => theme.element().querySelector('svg g g')).not.toBeNull()
  expect(button('More').query()).toBeNull()

  choose('hello.mp4')
  await button('Add Custom Option').click()
  await expect.poll(films).toEqual(['hello.mp4'])
  await pass(1000)
  choose('welcome.mp4')
  await button('Add Custom Option').click()
  await expect.poll(films).toEqual(['hello.mp4', 'welcome.mp4'])

  await pass(1000)
  // Without a chosen file the upload ends before anything is stored. Time has to pass before the
  // check, because the expected list is the one already shown.
  chooseFile()
  await option(1).getByRole('button', { name: 'Replace File' }).click()
  await pass(1000)
  expect(films()).toEqual(['hello.mp4', 'welcome.mp4'])
  choose('hi.mp4')
  await option(1).getByRole('button', { name: 'Replace File' }).click()
  await expect.poll(films).toEqual(['hi.mp4', 'welcome.mp4'])
  // The new film takes the first place, where the replaced one was, instead of going to the end.
  expect(readPreferences().areYouReadyScreenMirrorboothFile).toEqual(
    ['hi.mp4', 'welcome.mp4'].map((name) => `${externalFiles}/resources/${name}`),
  )

  // Tells which of the three films are still in the booth's folder or in the backend's record. A
  // name disappears from the answer only when both have let go of it, and the order is that of the
  // fixed list.
  const places = async () => {
    const names = await listNames(`${externalFiles}/resources`)
    const stored = JSON.stringify(await readJsonEvent(event))
    return ['hello', 'hi', 'welcome'].filter((name) => names.includes(`${name}.mp4`) || stored.includes(`${name}.mp4`))
  }
  await expect.poll(places).toEqual(['hi', 'welcome'])
  await option(1).getByRole('button', { name: 'Delete File' }).click()
  // The sheet's button has the same name as the one on the card, so it is looked up inside the
  // dialog.
  await sheet('Delete File').getByRole('button', { name: 'Delete File' }).click()
  await expect.poll(films).toEqual(['welcome.mp4'])
  await expect.poll(places).toEqual(['welcome'])

  await pass(1000)
  await button('More').click()
  await sheet('Reset all to Default').getByRole('button', { name: 'Reset' }).click()
  await expect.element(theme).toBeVisible()
  await expect.poll(places).toEqual([])
})

test('only what is in view plays, and nothing else holds a film', async () => {
  const names = Array.from({ length: 10 }, (_, number) => `${externalFiles}/resources/${number}.mp4`)
  for (const path of names) await copy(assetPath('art/party/closing.mp4'), path)
  updatePreferences({ eventID: 7, greatJobScreenMirrorboothFile: names })
  await open('mirrorbooth_great_job_screen')
  // Ten files are listed, but only the two cards in view have a video element at all.
  await expect.poll(films).toEqual(['0.mp4', '1.mp4'])
  await expect.element(button('Add Custom Option')).toBeDisabled()
  // Kept from before the scrolling, since the element leaves the document with its card's preview
  // and couldn't be found afterwards.
  const [first] = document.querySelectorAll('video')
  option(10).element().scrollIntoView()
  await expect.poll(films).toEqual(['8.mp4', '9.mp4'])
  // An element without a source is in this state, so the film was released and not merely paused.
  expect(first?.networkState).toBe(HTMLMediaElement.NETWORK_EMPTY)
})

test('a file that is gone says so, and can be removed', async () => {
  // This setting holds a single path instead of a list, so one file already fills it and the add
  // button stays disabled until that file is removed.
  updatePreferences({ eventID: 7, recordScreenMirrorboothFile: `${externalFiles}/resources/gone.mp4` })
  await open('mirrorbooth_record_screen')
  await expect.element(option(1)).toHaveTextContent("can't be shown")
  await expect.element(button('Add Custom Option')).toBeDisabled()
  await option(1).getByRole('button', { name: 'Delete File' }).click()
  await sheet('Delete File').getByRole('button', { name: 'Delete File' }).click()
  await expect.element(button('Add Custom Option')).toBeEnabled()
})

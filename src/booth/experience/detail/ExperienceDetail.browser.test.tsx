/*
 * Plays through the page of an experience as guests do, from the first touch to the session and
 * back. `open` lays the files on disk, sets the preferences and renders the real screens, with
 * empty ones where the page leads. What sounds is read from the media elements that were told to
 * play, and what happened from the route, the preferences and the recorded calls. `beforeEach` has
 * to run first, as it fills `players`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { executeWithArguments } from '../../../core/media/ffmpeg.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import type { ExperienceItem, ExperienceSessionData } from '../../../core/records.ts'
import { EXP_BOOTH_VOLUME } from '../../../core/storageKeys.ts'
import { storageSet } from '../../../core/store.ts'
import { changeLanguage } from '../../../i18n/i18n.ts'
import { startSession } from '../../../session/start.ts'
import { getBanner } from '../../../shell/banner.ts'
import { getRoute, goBack, navigate, pressBackKey, reset } from '../../../shell/navigation.ts'
import { emptyScreens } from '../../../test/emptyScreens.ts'
import { addExperience } from '../../../test/experiences.ts'
import { makeLayout } from '../../../test/sessions.ts'
import { ABANDONED } from '../../../ui/touch/useIdle.ts'
import { getExperiences } from '../pack.ts'
import { folderOfExperience } from '../paths.ts'

// With `spy` the modules keep working and their calls are recorded; `beforeEach` replaces only
// what `startSession` does.
vi.mock('../../../session/start.ts', { spy: true })
vi.mock('../../../core/internet/analytics.ts', { spy: true })

const button = (name: string) => page.getByRole('button', { name, exact: true })
/** As quickly as nobody can. */
const tapTwice = (name: string) => {
  // Clicks on the element itself come in one task, with no rendering between them. The page's
  // locator would wait before each click, and the tap guard would hardly be tested.
  const found = button(name).element() as HTMLElement
  found.click()
  found.click()
}
/** What plays, has played, or should have. */
let players: readonly HTMLMediaElement[]
/**
 * Rounded, because a product such as 0.3 * 0.8 needn't be exactly 0.24 as a floating-point number.
 */
const heard = () =>
  players.map(({ src, volume, paused }) => ({
    name: src.split('/').at(-1),
    volume: Number(volume.toFixed(2)),
    paused,
  }))
const song = () => heard().find(({ name }) => name === 'bgmusic.mp3')

const description = { en: 'Dance!', es: '¡Baila!', pt: 'Dança!' }
const questions: Partial<ExperienceSessionData> = {
  showChoice: true,
  choices: {
    question: { en: 'Who are you?', es: '¿Quién eres?', pt: '' },
    options: [
      { en: 'Queen', es: 'Reina', pt: '', value: 'queen' },
      { en: 'King', es: 'Rey', pt: '', value: 'king' },
    ],
  },
}

beforeEach(() => {
  // The contexts are the `this` of each call of `play`, which finds elements that were never put
  // into the document. They stand in the order in which they were played.
  players = vi.spyOn(HTMLMediaElement.prototype, 'play').mock.contexts as HTMLMediaElement[]
  vi.mocked(sendLogEvent).mockClear()
  // No session runs here. Opening the route is enough to see that one was asked for, and with
  // which type.
  vi.mocked(startSession)
    .mockClear()
    .mockImplementation((sessionType) => navigate('Session', { sessionType }))
  changeLanguage('en')
})

/** Opens the page of an experience with this file. */
async function open(info: object | string, settings: Partial<Preferences> = {}, change: Partial<ExperienceItem> = {}) {
  const folder = folderOfExperience('Disco Fever')
  await addExperience('Disco Fever')
  // The item is taken while the experience is still listed in the ordinary way. Only then does the
  // test's own text replace the info file, which may be one that can't be parsed.
  const [item] = await getExperiences()
  await addExperience('Disco Fever', typeof info === 'string' ? info : JSON.stringify(info))
  // A minute of a plain tone: a real file that the browser can play, and long enough not to end by
  // itself during a test.
  expect(await executeWithArguments(['-f', 'lavfi', '-i', 'sine=d=60', '-y', `${folder}/bgmusic.mp3`])).toBe(true)
  setPreferences({ ...defaultPreferences, eventID: 7, experienceBoothEnabled: true, ...settings })
  // Main has to lie beneath the page, as that is where going back must lead.
  reset('Main')
  navigate('ExperienceDetail', { item: { ...(item as ExperienceItem), ...change } })
  await render(
    <StackView screens={{ ...collectScreens(), ...emptyScreens('Landingscreen', 'Main', 'Session', 'Game') }} />,
  )
}

const describe = (own: Partial<ExperienceSessionData>) => ({
  title: 'Disco Fever',
  description,
  buttons: { single: true, video: true },
  session: { key: 'disco_fever', type: 'video', template: makeLayout(1), backgroundMusic: true, ...own },
})

// During the session the music has the fixed volume 0.1, not a tenth of the booth's 0.8. When it
// is stopped instead, its volume is left at 0.8.
test.each([
  ['goes on quietly', {}, { volume: 0.1, paused: false }],
  ['ends', { stopBgMusicInSession: true }, { volume: 0.8, paused: true }],
])('a touch starts the session once, and the music %s until the guests have gone', async (_, own, music) => {
  storageSet(EXP_BOOTH_VOLUME, '0.8')
  await open(describe(own), { experienceSessionShowOutline: true })
  await expect.element(page.getByText('Dance!')).toBeVisible()
  await expect.poll(song).toMatchObject({ volume: 0.8, paused: false })
  // The page's sounds get 0.3 of the booth's volume: 0.3 * 0.8 = 0.24.
  expect(heard()[0]).toMatchObject({ name: 'enter_detail.mp3', volume: 0.24 })
  // The button is disabled until the info file has been read, so a touch before that would be
  // lost.
  await expect.element(button('Disco Fever')).toBeEnabled()
  expect(readPreferences().experienceSessionData).toBeNull()

  tapTwice('Disco Fever')
  await expect.poll(getRoute).toBe('Session')
  // Comparing the whole list of calls also proves that the second touch did nothing.
  expect(vi.mocked(startSession).mock.calls).toEqual([['video']])
  expect(readPreferences().experienceSessionData).toMatchObject({ key: 'disco_fever', outline: 'single' })
  expect(vi.mocked(sendLogEvent).mock.calls).toEqual([['experience_session_started', { key: 'disco_fever' }]])
  expect(song()).toMatchObject(music)

  // This takes the page off the stack, and its unmounting is what stops the song.
  reset('Main')
  await expect.poll(song).toMatchObject({ paused: true })
  expect(readPreferences().experienceSessionData).toBeNull()
})

test('music that was turned off stays off', async () => {
  storageSet(EXP_BOOTH_VOLUME, '0')
  await open(describe({}))
  await expect.element(button('Disco Fever')).toBeEnabled()
  tapTwice('Disco Fever')
  await expect.poll(getRoute).toBe('Session')
  // Going down to 0.1 for the session must never make louder what is already below it.
  expect(song()).toMatchObject({ volume: 0 })
})

test('an experience asks its guests in their language, and its session knows the answer', async () => {
  changeLanguage('es-ES')
  await open(describe({ ...questions, type: 'gif' }))
  await button('Disco Fever').click()
  await expect.element(page.getByRole('heading', { name: '¿Quién eres?' })).toBeVisible()
  expect(startSession).not.toHaveBeenCalled()

  tapTwice('Cerrar')
  expect(getRoute()).toBe('ExperienceDetail')
  // The page beneath kept its tap guard, which the first touch closed for a second. Without this
  // wait the next touch could be ignored.
  await pass(1000)
  await button('Disco Fever').click()
  tapTwice('Rey')
  await expect.poll(getRoute).toBe('Session')
  expect(vi.mocked(startSession).mock.calls).toEqual([['animatedvideogif']])
  expect(readPreferences().experienceSessionData).toMatchObject({ sessionChoiceVal: 'king' })
  expect(vi.mocked(sendLogEvent).mock.calls).toEqual([['experience_started', { choice: 'disco_fever' }]])
  // The music isn't lowered here: the start comes from the page with the question, whose callback
  // only sends the event.
  expect(song()).toMatchObject({ volume: 1, paused: false })
})

test('where guests must agree before a session, they do before that of an experience', async () => {
  await open(describe({}), { inSessionConsent: true, disclaimerAllFunctions: true, gdprDefaultOn: true })
  await button('Disco Fever').click()
  await expect.poll(getRoute).toBe('PrivacyConsent')
  expect(startSession).not.toHaveBeenCalled()
  // Consent comes before `onStart`, so the music stays loud while guests read and goes down only
  // once they have agreed.
  expect(song()).toMatchObject({ volume: 1 })
  await button('Start Session').click()
  await expect.poll(getRoute).toBe('Session')
  expect(readPreferences().experienceSessionData).toMatchObject({ key: 'disco_fever' })
  expect(song()).toMatchObject({ volume: 0.1 })
})

test('a session that the camera can’t do is refused where it was asked for', async () => {
  await open(describe({}), { camera: 'dslr' })
  await button('Disco Fever').click()
  // Gives a wrong navigation the time to happen before the route is checked.
  await pass(100)
  expect(getRoute()).toBe('ExperienceDetail')
  expect(getBanner()).toMatchObject({ visible: true, message: 'DSLR_ALERT_NOT_SUPPORTED' })
  // The record is written only when a session really starts. One left behind by a refusal could
  // turn the next ordinary session into an experience.
  expect(readPreferences().experienceSessionData).toBeNull()
})

test.each([
  ['that can’t be read any more', 'no JSON', false],
  ['without a session', { title: 'Disco Fever', description }, true],
])('an experience with a file %s offers nothing to touch, and a way back', async (_, info, hasText) => {
  await open(info)
  await expect.element(button('Disco Fever')).toBeDisabled()
  if (hasText) await expect.element(page.getByText('Dance!')).toBeVisible()
  // Without a record there is no path for the music, so `play` was never called for it.
  expect(song()).toBeUndefined()
  tapTwice('Go Back')
  expect(getRoute()).toBe('Main')
  // Two touches, but one exit sound: the guard covers the sound as well as the way back.
  expect(heard().map(({ name }) => name)).toEqual(['enter_detail.mp3', 'exit_detail.mp3'])
})

test('a game opens, also when nothing is known of it', async () => {
  await open('', {}, { gamePath: 'http://127.0.0.1:1111/hat-tower', name: 'Hat Tower' })
  tapTwice('Hat Tower')
  await expect.poll(getRoute).toBe('Game')
  // The event has no key, as that would come from the record. The game's address is in the item,
  // so the button needn't wait for the info file.
  expect(vi.mocked(sendLogEvent).mock.calls).toEqual([['experience_game_started', {}]])
})

test('a question and its page close when guests have walked away', async () => {
  await open(describe(questions))
  await expect.element(button('Disco Fever')).toBeEnabled()
  // From here on time moves only by `pass`, so the limits can be tested to the second.
  setSpeed(0)
  await pass(ABANDONED - 2000)
  await button('Disco Fever').click()
  // The question has its own count, which starts when it opens; the time spent on the page before
  // doesn't shorten it.
  await pass(ABANDONED - 1000)
  expect(getRoute()).toBe('ExperienceChoice')
  await pass(1000)
  expect(getRoute()).toBe('Main')
})

test('the page waits beneath a session, however long that takes', async () => {
  await open(describe({}))
  await button('Disco Fever').click()
  await expect.poll(getRoute).toBe('Session')
  setSpeed(0)
  // The page isn't focused beneath the session, so its idle time doesn't run. After `goBack` it
  // needs the full time again.
  await pass(2 * ABANDONED)
  expect(getRoute()).toBe('Session')
  goBack()
  await pass(ABANDONED)
  expect(getRoute()).toBe('Main')
})

test('the back key leads back as the button does', async () => {
  await open(describe({}))
  pressBackKey()
  // The second press comes before anything is rendered anew, and is swallowed by the same guard.
  pressBackKey()
  expect(getRoute()).toBe('Main')
})

/*
 * Runs whole uploads of an event's files to both drives of the test cloud, and checks the outcome,
 * the progress told on the way, what lies in the event's folder and how many uploads were sent.
 * The hook before each test lays out five pictures with their originals, mends the drives and
 * signs in to both. Tests then step in through the progress callback, which lets them break,
 * switch off or cancel something between two files. The drives are not emptied, so each test's
 * event number keeps its folders apart.
 */
import { beforeEach, expect, test } from 'vitest'
import { createTokens } from '../../../cloud/dropbox/tokens.ts'
import { readSettings } from '../../../host/settings.ts'
import { pass, Run, setDate, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, makeFolder, remove, write } from '../../platform/files.ts'
import { forgetResult, noteResult } from '../../queue/results.ts'
import { cloud } from '../../test/cloud.ts'
import { signInToGoogle } from '../../test/google.ts'
import type { DriveName } from './drives.ts'
import type { FileKind } from './eventFiles.ts'
import { signOut } from './googleAccount.ts'
import { lacksDropboxLogin, lacksGoogleLogin } from './lacksLogin.ts'
import { type UploadProgress, uploadFiles } from './uploadFiles.ts'

const SUCCESS = 'SETTING_CLOUD_UPLOAD_SUCCESS'
const ERROR = 'SETTING_CLOUD_ERROR_UPLOAD'
const LOW_SPACE = 'SETTING_CLOUD_LOW_SPACE'
const NO_FILES = 'SETTING_CLOUD_NO_FILES'

const gallery = `${externalFiles}/gallery`
const originals = `${externalFiles}/originals`
/**
 * A picture and its original share the session number at the start, so holding back a picture can
 * hold back its original too.
 */
const photos = [1, 2, 3, 4, 5].map((session) => `${session}-20261224-201500.000-photo-6x4.jpg`)
const taken = [1, 2, 3, 4, 5].map((session) => `original_${session}-0-20261224-201500.000-photo.jpg`)
const first = photos[0] as string

/** Each test has an event, and so folders, of its own. */
let eventID = 300_200

/** `onProgress` may end the upload. */
async function upload(drive: DriveName, kind: FileKind = 'rendered', onProgress = (_: number, __: () => void) => {}) {
  // Each upload has a run of its own, so a test can cancel one without touching another. The
  // reports are kept in order, to be compared as a whole.
  const run = new Run()
  const progress: UploadProgress[] = []
  const outcome = await uploadFiles({ drive, kind }, run, (next) => {
    progress.push(next)
    onProgress(next.completed, () => run.cancel())
  })
  return { outcome, progress }
}

/** The names of what has arrived in a folder of this event, as the drive's own page shows them. */
async function findArrived(drive: DriveName, kind: FileKind = 'rendered') {
  // Splits the page at the heading of the folder and keeps what follows up to the next heading.
  // Without such a heading the list is empty, so a folder that was never made and one without
  // files look alike.
  const page = await (await fetch(`${cloud.address}/${drive}/`)).text()
  const [, folder = ''] = page.split(new RegExp(`<h2>[^<]*${eventID}_2026-12-24_${kind}</h2>`))
  return [...(folder.split('<h2>')[0] ?? '').matchAll(/<a href="[^"]*">([^<]+)</g)].map(([, name]) => name)
}

/**
 * Counts uploads only: looking for a file, making a folder, asking for space and getting tokens
 * have other paths. The pictures here are far below the size that Dropbox takes in pieces, so one
 * request is one try.
 */
const countSent = async (drive: DriveName) =>
  (await cloud.calls(drive)).filter(({ path }) => /^\/(upload|2\/files)\//.test(path)).length

/**
 * An empty text takes the limit off a Google account. The two drives name the field differently.
 */
const setSpace = (drive: DriveName, megabytes: number | '') =>
  fetch(`${cloud.address}/${drive}/space`, {
    method: 'POST',
    body: new URLSearchParams({ [drive === 'google' ? 'limit' : 'megabytes']: String(megabytes) }),
  })

beforeEach(async () => {
  eventID += 1
  // createFolderName takes the day from this clock, and findArrived looks for the same day. The
  // first test has the folder "300201_2026-12-24_rendered".
  setDate('2026-12-24T23:59:00')
  // A test may have removed pictures or added folders, so both folders are built anew.
  await Promise.all([gallery, originals].map(remove))
  for (const name of photos) await write(`${gallery}/${name}`, `picture ${name}`)
  for (const name of taken) await write(`${originals}/${name}`, `photo ${name}`)
  // A folder within the gallery, which must neither be sent nor counted: the total stays 5.
  await write(`${gallery}/thumbnails/${first.replace('.jpg', '.png')}`, 'small')
  for (const drive of ['dropbox', 'google'] as const) {
    await cloud.mend(drive)
    await cloud.forget(drive)
    await setSpace(drive, 2048)
  }
  // The refresh token is made with the key from the settings instead of going through Dropbox's
  // sign-in page.
  const tokens = createTokens(readSettings().DROPBOX_SECRET_KEY)
  const dropboxRefreshToken = tokens.issue('refresh', `${eventID}@example.com`, 3600)
  // Starts from the defaults, so a drive that an earlier test switched off is on again. It has to
  // come before the sign-in to Google, as it would overwrite driveIsConnected, which signIn itself
  // does not set.
  setPreferences({
    ...defaultPreferences,
    eventID,
    connectDropbox: true,
    connectGoogleDrive: true,
    dropboxRefreshToken,
  })
  await signInToGoogle()
  updatePreferences({ driveIsConnected: true })
})

test.each<[DriveName, FileKind, readonly string[]]>([
  ['google', 'rendered', photos],
  ['google', 'originals', taken],
  ['dropbox', 'rendered', photos],
  ['dropbox', 'originals', taken],
])('%s gets the %s, each once', async (drive, kind, names) => {
  const { outcome, progress } = await upload(drive, kind)
  expect(outcome).toBe(SUCCESS)
  expect(progress).toEqual([0, 1, 2, 3, 4, 5].map((completed) => ({ completed, total: 5 })))
  expect(await findArrived(drive, kind)).toEqual(names)

  // A second upload changes nothing on the drive. Google is asked for each name first and gets no
  // file again, so 5 uploads remain; Dropbox gets the five once more, which makes 10.
  expect((await upload(drive, kind)).outcome).toBe(SUCCESS)
  expect(await findArrived(drive, kind)).toEqual(names)
  // Dropbox replaces what it has, and can't be asked for less.
  expect(await countSent(drive)).toBe(drive === 'google' ? 5 : 10)
})

test.each<DriveName>(['google', 'dropbox'])('%s gets nothing that guests may still discard', async (drive) => {
  await noteResult({ mediaPath: `file://${gallery}/${first}`, sessionType: 'photo' })
  for (const kind of ['rendered', 'originals'] as const) expect((await upload(drive, kind)).outcome).toBe(SUCCESS)
  // The undecided results outlive the test, and the first picture would be missing from the
  // following ones.
  forgetResult(`file://${gallery}/${first}`)
  expect(await findArrived(drive)).toEqual(photos.slice(1))
  expect(await findArrived(drive, 'originals')).toEqual(taken.slice(1))
})

// One kind has no folder at all, which listEventFiles treats as empty; the other has only folders
// in it. Both end before any progress is told.
test('without files there is nothing to upload', async () => {
  await Promise.all([remove(originals), ...photos.map((name) => remove(`${gallery}/${name}`))])
  await makeFolder(`${gallery}/more`)
  for (const kind of ['rendered', 'originals'] as const)
    expect(await upload('google', kind)).toEqual({ outcome: NO_FILES, progress: [] })
})

// The edge lies at 100 MB: exactly that much is enough, 99.9 is not. A Google account without a
// limit has room enough.
test.each<[DriveName, space: number | '', outcome: string]>([
  ['dropbox', 100, SUCCESS],
  ['dropbox', 99.9, LOW_SPACE],
  ['google', 99.9, LOW_SPACE],
  ['google', '', SUCCESS],
])('%s with "%s" MB: %s', async (drive, space, outcome) => {
  await setSpace(drive, space)
  expect((await upload(drive)).outcome).toBe(outcome)
  expect(await findArrived(drive)).toEqual(outcome === SUCCESS ? photos : [])
})

// The last column is the number of uploads sent before giving up. Google's 403 gives "Failed", and
// three are expected; Dropbox's 409 is not a passing fault for isPassing, so one is enough. In the
// other cases the upload ends before a file is sent.
test.each<[what: string, drive: DriveName, fail: () => unknown, sent: number]>([
  ['refuses each file', 'google', () => cloud.fail('google', { status: 403, only: 'POST /upload' }), 3],
  ['refuses each file', 'dropbox', () => cloud.fail('dropbox', { status: 409, only: 'POST /2/files' }), 1],
  ['is down', 'google', () => cloud.fail('google', { status: 503 }), 0],
  ['is down', 'dropbox', () => cloud.fail('dropbox', { status: 503 }), 0],
  ['keeps silent', 'google', () => cloud.fail('google', { silent: true }), 0],
  ['tells no space', 'dropbox', () => cloud.fail('dropbox', { status: 500, only: 'space' }), 0],
])('one that %s (%s) is an error, and the next try works', async (_, drive, fail, sent) => {
  await fail()
  expect((await upload(drive)).outcome).toBe(ERROR)
  expect(await countSent(drive)).toBe(sent)
  await cloud.mend(drive)
  expect((await upload(drive)).outcome).toBe(SUCCESS)
  // The order is left open, but with the length of 5 no file may be missing or there twice.
  expect(await findArrived(drive)).toEqual(expect.arrayContaining(photos))
  expect(await findArrived(drive)).toHaveLength(5)
})

// The drive fails right after the first file and is back a second later, so the second file has to
// be tried again. Names are compared sorted, as the order of arrival does not matter here.
test.each<DriveName>(['google', 'dropbox'])('a second in which nobody reaches %s costs no file', async (drive) => {
  const { outcome } = await upload(drive, 'rendered', (completed) => {
    if (completed !== 1) return
    cloud.fail(drive, { status: 503 })
    setTimeout(() => cloud.mend(drive), 1000)
  })
  expect(outcome).toBe(SUCCESS)
  expect((await findArrived(drive)).toSorted()).toEqual(photos)
})

// The preference changes while the upload runs, after its first file. It has to be read again
// between files, or the other four would follow.
test.each([
  ['google', 'connectGoogleDrive'],
  ['dropbox', 'connectDropbox'],
] as const)('%s gets nothing more once it is switched off', async (drive, key) => {
  const { outcome } = await upload(drive, 'rendered', (completed) => {
    if (completed === 1) updatePreferences({ [key]: false })
  })
  expect(outcome).toBe(ERROR)
  expect(await findArrived(drive)).toEqual([first])
})

test('an upload whose page is left while it waits for the drive ends at once', async () => {
  await cloud.fail('google', { status: 500, only: 'POST /upload' })
  const run = new Run()
  const before = uploadFiles({ drive: 'google', kind: 'rendered' }, run, () => {})
  // Waits until one upload has been refused, so that the cancelling falls into the wait for
  // another try. The drive is mended before, and the time is taken from the real clock.
  await expect.poll(() => countSent('google')).toBe(1)
  await cloud.mend('google')
  run.cancel()
  const left = performance.now()
  await before
  expect(performance.now() - left).toBeLessThan(3000)
})

// Google's signOut leaves the booth disconnected at once. For Dropbox the old token is still in
// the preferences, so lacksDropboxLogin turns true only if the upload clears it after the refresh
// token is refused.
test.each<[DriveName, signOut: () => void]>([
  ['google', signOut],
  ['dropbox', () => updatePreferences({ dropboxToken: 'old', dropboxRefreshToken: 'taken back' })],
])('nobody is signed in to %s any more: an error, and the operator is asked to', async (drive, signOut) => {
  signOut()
  expect((await upload(drive)).outcome).toBe(ERROR)
  const lacksLogin = { google: lacksGoogleLogin, dropbox: lacksDropboxLogin }[drive]
  expect(lacksLogin(readPreferences())).toBe(true)
})

test('an upload to Dropbox that takes hours has its access renewed', async () => {
  setSpeed(0)
  const { outcome } = await upload('dropbox', 'rendered', (completed) => {
    // Four hours go by after the first file, so the token in hand is too old for the rest. Two
    // calls for a token are expected in the whole upload.
    if (completed === 1) pass(4 * 3_600_000)
  })
  // Set back before the checks, so that a failing one does not leave the clock standing for the
  // next test.
  setSpeed(1)
  expect(outcome).toBe(SUCCESS)
  expect((await cloud.calls('dropbox')).filter(({ path }) => path === '/oauth2/token')).toHaveLength(2)
})

// The fourth picture goes once the list is made, so it still counts in the total but can't be
// read. The fifth must arrive all the same, though the outcome is an error.
test.each<DriveName>(['google', 'dropbox'])('%s gets all but what was removed meanwhile', async (drive) => {
  const { outcome } = await upload(drive, 'rendered', (completed) => {
    if (completed === 0) remove(`${gallery}/${photos[3]}`)
  })
  expect(outcome).toBe(ERROR)
  expect(await findArrived(drive)).toEqual(photos.filter((_, position) => position !== 3))
})

// Each upload takes at least 300 ms, and the first run is cancelled about 100 ms into its second
// file. That file is still finished, so the run ends at 2 of 5. The next upload must wait for it,
// then finds two files there and sends three: 5 in all. Without the wait it would not find the
// second one yet and would send it twice.
test('an upload ends with its page, and the next one waits for the file in hand', async () => {
  await cloud.fail('google', { delay: 300, only: 'POST /upload' })
  let before: ReturnType<typeof upload> | undefined
  await new Promise<void>((leave) => {
    before = upload('google', 'rendered', (completed, end) => {
      // While the second file is under way.
      if (completed === 1) setTimeout(() => leave(end()), 100)
    })
  })
  expect((await upload('google')).outcome).toBe(SUCCESS)
  expect((await before)?.progress.at(-1)).toEqual({ completed: 2, total: 5 })
  expect(await findArrived('google')).toEqual(photos)
  expect(await countSent('google')).toBe(5)
})

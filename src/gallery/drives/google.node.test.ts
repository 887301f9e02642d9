/*
 * Runs the sign-in and the calls to Drive against the test cloud's Google, and checks what the
 * booth answers when access ends, a call fails or a file is missing. Most tests set a fault on the
 * cloud, call the booth's function, and compare its answer with what the cloud then holds. The
 * access token, the stored account, the clock and the cloud outlive a single test, so the hooks
 * sign in anew, set the speed back and mend the cloud.
 */
import { randomBytes } from 'node:crypto'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { pass, Run, setSpeed } from '../../core/clock.ts'
import { getLog } from '../../core/log/debugLog.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { GOOGLE_ACCOUNT } from '../../core/storageKeys.ts'
import { storageGet } from '../../core/store.ts'
import { append, download, externalFiles, isSame, remove } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { signInToGoogle } from '../../test/google.ts'
import { getAccessToken, signIn, signOut } from './googleAccount.ts'
import { createIfNotExistsFolder, existsMedia, getSpaceUsageDrive, postDriveMedia } from './googleDrive.ts'

const google = `${cloud.address}/google`

beforeEach(async () => {
  await signInToGoogle()
  updatePreferences({ eventID: '7', driveIsConnected: true })
  await cloud.forget('google')
})
afterEach(async () => {
  setSpeed(1)
  await cloud.mend('google')
})

/** As the interface allows it to whoever has the token. */
const callDrive = async (path: string, init?: RequestInit) =>
  (
    await fetch(`${google}/drive/v3/${path}`, {
      ...init,
      headers: { authorization: `Bearer ${await getAccessToken()}` },
    })
  ).json()

// keepAccess ends a token a minute before its time, so a full hour is past it and the next call
// renews it. The 401 comes while the second token is still good by the clock: ask hands it back as
// refused, which forces a renewal, and repeats the call. As the fault holds for one call, the
// repetition succeeds.
test('access is renewed after its hour, and once Drive refuses it', async () => {
  const first = await getAccessToken()
  expect(await getAccessToken()).toBe(first)
  setSpeed(0)
  await pass(3_600_000)
  const second = await getAccessToken()
  expect(second).not.toBe(first)
  await cloud.fail('google', { status: 401, only: 'GET /drive', times: 1 })
  expect(await getSpaceUsageDrive()).toMatchObject({ storageQuota: { limit: String(15 * 1024 ** 3) } })
  expect(await getAccessToken()).not.toBe(second)
})

// The hour makes the booth ask for a new token. A 503 leaves it without access but still signed
// in, as only the word invalid_grant leads to signOut.
test('a permission that was taken back disconnects the drive; a break of the connection does not', async () => {
  setSpeed(0)
  await pass(3_600_000)
  await cloud.fail('google', { status: 503 })
  expect(await getSpaceUsageDrive()).toBeUndefined()
  expect(readPreferences().driveIsConnected).toBe(true)
  await cloud.mend('google')
  // Read before the permission is taken back, since signOut deletes it. The text must appear
  // neither among the calls that the cloud noted nor in the booth's log; the match on the line
  // before shows that these do tell of the renewal, so the check is not passed by an empty list.
  const account = storageGet(GOOGLE_ACCOUNT) as string
  const calls = JSON.stringify(await cloud.calls('google'))
  await fetch(`${google}/revoke`, { method: 'POST', body: new URLSearchParams({ token: account }) })
  expect(await getSpaceUsageDrive()).toBeUndefined()
  expect(readPreferences().driveIsConnected).toBe(false)
  expect(storageGet(GOOGLE_ACCOUNT)).toBeUndefined()
  for (const seen of [calls, await getLog()]) {
    expect(seen).toMatch(/refresh_token|invalid_grant/)
    expect(seen).not.toContain(account)
  }
})

test('nobody signs in who refuses, waits too long, or has no internet', async () => {
  signOut()
  expect(await signInToGoogle('refuse')).toEqual({ ok: false, code: 'cancelled' })
  await cloud.fail('google', { status: 503 })
  expect(await signInToGoogle()).toEqual({ ok: false, code: 'unavailable' })
  await cloud.mend('google')

  const run = new Run()
  const codes: string[] = []
  const end = signIn(run, ({ text }) => codes.push(text))
  // The first code has to be out before the clock moves: waitForPermission counts its end from the
  // moment it was shown. Half an hour later that end is past, and signIn asks for a second,
  // different code.
  await expect.poll(() => codes).toHaveLength(1)
  setSpeed(0)
  await pass(1_800_000)
  await expect.poll(() => new Set(codes).size).toBe(2)
  // Nobody allows the second code either, so signIn would go on forever. Cancelling the run ends
  // its wait, and no account is stored.
  run.cancel()
  expect(await end).toEqual({ ok: false, code: 'cancelled' })
  expect(await getAccessToken()).toBeUndefined()
})

// The name holds a backslash, both kinds of quotes and words of the search language. Unless quote
// escapes them, the search breaks or finds something else, and a second folder is made.
test('a folder is made once, whatever its name, and again when it is in the bin', async () => {
  const name = String.raw`Emma's \ "party" and 'root' in parents`
  const top = await createIfNotExistsFolder(name)
  expect(top).toEqual(expect.any(String))
  expect(await createIfNotExistsFolder(name)).toBe(top)
  // The same name below another parent is another folder, as the search names the parent too.
  const inner = await createIfNotExistsFolder(name, top)
  expect(inner).not.toBe(top)
  await callDrive(`files/${top}`, { method: 'PATCH', body: JSON.stringify({ trashed: true }) })
  expect(await createIfNotExistsFolder(name)).not.toBe(top)
})

// A failed search is tried once more, so a single failure still leads to one folder, and a lasting
// one to none. In the last case Drive makes the folder but its answer is lost; the search
// afterwards finds its id, so the caller gets it without a second POST.
test.each([
  { fault: 'the search fails once', failure: { status: 503, only: 'GET /drive', times: 1 }, made: 1 },
  { fault: 'the search fails', failure: { status: 503, only: 'GET /drive' }, made: 0 },
  {
    fault: "the new folder's answer gets lost",
    failure: { silent: true, afterwards: true, only: 'POST /drive', times: 1 },
    made: 1,
  },
])('no folder is made twice when $fault', async ({ fault, failure, made }) => {
  await cloud.fail('google', failure)
  const id = await createIfNotExistsFolder(fault)
  await cloud.mend('google')
  expect(!!id).toBe(!!made)
  // Asks Drive directly and in no particular parent, so that a double would show wherever it lies.
  // One name has an apostrophe, which the search needs escaped.
  const { files } = await callDrive(`files?q=${encodeURIComponent(`name = '${fault.replace("'", "\\'")}'`)}`)
  expect(files).toHaveLength(made)
})

test('a film arrives whole, and never lies in memory as a whole', async () => {
  // Each part is its number and 1,048,576 hex digits. The numbers 0 to 59 add 110 digits, so the
  // film has 62,914,670 bytes, which leaves 2 when divided by three.
  const film = { name: "it's a film.mp4", path: `${externalFiles}/it's a film.mp4` }
  // An odd size, as base64 takes three bytes at once.
  for (let part = 0; part < 60; part++) await append(film.path, `${part}${randomBytes(2 ** 19).toString('hex')}`)
  const folder = (await createIfNotExistsFolder('films')) as string
  expect(await existsMedia(film.name, folder)).toEqual({ ok: true, id: undefined })

  // Measured once the film is written, so that only what the upload adds counts. The limit of 30
  // MiB is half the film: holding it whole would exceed that.
  const before = process.memoryUsage().arrayBuffers
  let most = 0
  const watch = setInterval(() => {
    most = Math.max(most, process.memoryUsage().arrayBuffers - before)
  }, 5)
  expect(await postDriveMedia(film, folder)).toBe(200)
  clearInterval(watch)
  expect(most).toBeLessThan(30 * 2 ** 20)

  const found = await existsMedia(film.name, folder)
  await download(`${google}/seen/${found.ok && found.id}`, `${externalFiles}/back`)
  expect(await isSame(film.path, `${externalFiles}/back`)).toBe(true)
})

test('a film that comes into the bin with its folder has not arrived', async () => {
  const folder = await createIfNotExistsFolder('thrown away')
  const film = { name: 'film.mp4', path: `${externalFiles}/film.mp4` }
  await append(film.path, 'a film')
  await callDrive(`files/${folder}`, { method: 'PATCH', body: JSON.stringify({ trashed: true }) })
  expect(await postDriveMedia(film, folder as string)).toBe('Error')
  // The next test uses the same path and begins with no file there.
  await remove(film.path)
})

// The same film is sent three times: without a file, without room, and with both. Only the last
// may count as arrived, and an empty limit stands for an account without one, where Drive leaves
// the field out.
test('a file that is gone, or that Drive has no room for, is no film that arrived', async () => {
  const folder = (await createIfNotExistsFolder('full')) as string
  const film = { name: 'film.mp4', path: `${externalFiles}/film.mp4` }
  expect(await postDriveMedia(film, folder)).toBe('Failed')
  await append(film.path, 'a film')
  await fetch(`${google}/space`, { method: 'POST', body: new URLSearchParams({ limit: '0' }) })
  expect(await postDriveMedia(film, folder)).toBe('Failed')
  await fetch(`${google}/space`, { method: 'POST', body: new URLSearchParams({ limit: '' }) })
  expect(await getSpaceUsageDrive()).not.toHaveProperty('storageQuota.limit')
  expect(await postDriveMedia(film, folder)).toBe(200)
})

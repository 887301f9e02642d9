import { beforeEach, expect, test } from 'vitest'
import { createTokens } from '../../../cloud/dropbox/tokens.ts'
import { readSettings } from '../../../host/settings.ts'
import { Run, setDate } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, remove, write } from '../../platform/files.ts'
import { forgetResult, noteResult } from '../../queue/results.ts'
import { cloud } from '../../test/cloud.ts'
import type { DriveName } from './drives.ts'
import type { FileKind } from './eventFiles.ts'
import { signIn } from './googleAccount.ts'
import { type UploadProgress, uploadFiles } from './uploadFiles.ts'

const SUCCESS = 'SETTING_CLOUD_UPLOAD_SUCCESS'
const ERROR = 'SETTING_CLOUD_ERROR_UPLOAD'

const gallery = `${externalFiles}/gallery`
const originals = `${externalFiles}/originals`
const photos = [1, 2, 3, 4, 5].map((session) => `${session}-20261224-201500.000-photo-6x4.jpg`)
const taken = photos.map((name) => `original_${name.replace('-', '-0-').replace('-6x4', '')}`)

/** Each test has an event, and so folders, of its own. */
let eventID = 300_200

async function upload(drive: DriveName, kind: FileKind = 'rendered', end = new AbortController()) {
  const progress: UploadProgress[] = []
  const outcome = await uploadFiles({ drive, kind }, end.signal, (next) => {
    progress.push(next)
    if (next.completed === stopAfter) end.abort()
  })
  return { outcome, progress }
}
let stopAfter = -1

/** The names of what has arrived in a folder of this event, as the drive's page shows them. */
async function findArrived(drive: DriveName, kind: FileKind = 'rendered') {
  const page = await (await fetch(`${cloud.address}/${drive}/`)).text()
  const [, folder = ''] = page.split(new RegExp(`<h2>[^<]*${eventID}_2026-12-24_${kind}</h2>`))
  return [...(folder.split('<h2>')[0] ?? '').matchAll(/<a href="[^"]*">([^<]+)</g)].map(([, name]) => name)
}

beforeEach(async () => {
  stopAfter = -1
  eventID += 1
  setDate('2026-12-24T23:59:00')
  await Promise.all([gallery, originals].map(remove))
  for (const name of photos) await write(`${gallery}/${name}`, `picture ${name}`)
  for (const name of taken) await write(`${originals}/${name}`, `photo ${name}`)
  await write(`${gallery}/thumbnails/${photos[0]}`.replace('.jpg', '.png'), 'small')
  for (const service of ['dropbox', 'google']) await cloud.mend(service)

  const dropboxRefreshToken = createTokens(readSettings().DROPBOX_SECRET_KEY).issue('refresh', 'anna@example.com', 3600)
  setPreferences({ ...defaultPreferences, eventID, connectDropbox: true, connectGoogleDrive: true, dropboxRefreshToken })
  expect(await signIn(new Run(), ({ text }) => cloud.answerGoogle(text, 'allow'))).toEqual({ ok: true })
  updatePreferences({ driveIsConnected: true })
})

test.each<[DriveName, FileKind, readonly string[]]>([
  ['google', 'rendered', photos],
  ['google', 'originals', taken],
  ['dropbox', 'rendered', photos],
  ['dropbox', 'originals', taken],
])('%s gets the %s', async (drive, kind, names) => {
  const { outcome, progress } = await upload(drive, kind)
  expect(outcome).toBe(SUCCESS)
  expect(progress).toEqual([0, 1, 2, 3, 4, 5].map((completed) => ({ completed, total: 5 })))
  expect(await findArrived(drive, kind)).toEqual(names)
})

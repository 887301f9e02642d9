// The two cloud drives, as an upload sees them.
import { now, ofDevice } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import type { FileEntry } from '../../platform/files.ts'
import { getSpaceUsage, postDropboxMedia, refreshDropboxToken, type Tokens } from './dropbox.ts'
import { createIfNotExistsFolder, existsMedia, getSpaceUsageDrive, postDriveMedia } from './googleDrive.ts'

/** Milliseconds. */
const HOUR = 3_600_000

type Folder = {
  /** The bytes that are left; not a number on a drive without a limit. Nothing when the drive doesn't tell. */
  findSpace(): Promise<number | undefined>
  /** What was `refused` ends the upload; what has `failed` may be tried again. */
  store(file: FileEntry): Promise<'stored' | 'failed' | 'refused'>
}

/** Each makes ready a folder of that name, or answers nothing when that can't be done. */
type OpenFolder = (name: string) => Promise<Folder | undefined>

const openDropboxFolder: OpenFolder = async (name) => {
  const first = await renewDropboxToken()
  if (!first) return undefined
  let token = first
  let renewed = now()
  return {
    async findSpace() {
      const space = await getSpaceUsage(token)
      return space && space.allocation.allocated - space.used
    },
    async store(file) {
      // It is good for four hours. On a slow line, an evening's films take longer.
      if (now() - renewed > ofDevice(HOUR)) {
        token = (await renewDropboxToken()) ?? token
        renewed = now()
      }
      const outcome = await postDropboxMedia(token, file, name)
      return outcome === 200 ? 'stored' : outcome === 'Error uploading' ? 'refused' : 'failed'
    },
  }
}

async function renewDropboxToken() {
  const { dropboxRefreshToken } = readPreferences()
  const answer = await refreshDropboxToken(dropboxRefreshToken ?? '')
  const { access_token: token, error } = answer.json<Partial<Tokens> & { error?: string }>() ?? {}
  // The backend may have switched Dropbox off meanwhile.
  if (readPreferences().dropboxRefreshToken === dropboxRefreshToken) {
    if (token) updatePreferences({ dropboxToken: token })
    // The operator has taken the permission back, and is asked for it again.
    else if (error === 'invalid_grant') updatePreferences({ dropboxToken: null, dropboxRefreshToken: null })
  }
  return token
}

const openGoogleFolder: OpenFolder = async (name) => {
  const top = await createIfNotExistsFolder('Kalvion')
  const folder = top && (await createIfNotExistsFolder(name, top))
  if (!folder) return undefined
  return {
    async findSpace() {
      const quota = (await getSpaceUsageDrive())?.storageQuota
      return quota && Number(quota.limit) - Number(quota.usage)
    },
    async store(file) {
      const found = await existsMedia(file.name, folder)
      if (!found.ok) return 'failed'
      const outcome = found.id ? 200 : await postDriveMedia(file, folder)
      return outcome === 200 ? 'stored' : outcome === 'Error' ? 'refused' : 'failed'
    },
  }
}

export const drives = { google: openGoogleFolder, dropbox: openDropboxFolder }

export type DriveName = keyof typeof drives

import { isSameEvent } from '../../core/internet/backend.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { getDropboxToken, getDropboxUser, type Tokens } from './dropbox.ts'

/** Makes a connection of the code that an operator got by signing in. When that fails, Dropbox is off again. */
export async function connectDropbox(code: string) {
  const event = readPreferences()
  const tokens = await findTokens(code)
  // Nobody wants it any more.
  if (!isSameEvent(event, readPreferences()) || !readPreferences().connectDropbox) return
  if (tokens) updatePreferences(tokens)
  else dataUploader([{ key: 'connect_dropbox', val: false }])
}

async function findTokens(code: string) {
  const answer = await getDropboxToken(code)
  const { access_token: dropboxToken, refresh_token: dropboxRefreshToken } = answer.json<Partial<Tokens>>() ?? {}
  if (!dropboxToken || !dropboxRefreshToken) return undefined
  return (await getDropboxUser(dropboxToken)).ok ? { dropboxToken, dropboxRefreshToken } : undefined
}

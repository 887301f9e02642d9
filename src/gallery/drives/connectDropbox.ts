import { isSameEvent } from '../../core/internet/backend.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { getDropboxToken, getDropboxUser } from './dropbox.ts'

type Tokens = { access_token: string; refresh_token: string }

/** Makes a connection of the code that an operator got by signing in. When that fails, Dropbox is off again. */
export async function connectDropbox(code: string) {
  const event = readPreferences()
  const tokens = await findTokens(code)
  // Nobody wants it any more.
  if (!isSameEvent(event, readPreferences()) || !readPreferences().connectDropbox) return
  if (tokens) updatePreferences({ dropboxToken: tokens.access_token, dropboxRefreshToken: tokens.refresh_token })
  else dataUploader([{ key: 'connect_dropbox', val: false }])
}

async function findTokens(code: string) {
  const answer = await getDropboxToken(code)
  const tokens = answer.ok ? answer.json<Partial<Tokens>>() : undefined
  if (!tokens?.access_token || !tokens.refresh_token) return undefined
  return (await getDropboxUser(tokens.access_token)).ok ? (tokens as Tokens) : undefined
}

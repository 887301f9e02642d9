/*
 * Gives a booth the storage credential, enciphered, once its form shows the right token.
 */
import { createCipheriv } from 'node:crypto'
import type { Settings } from '../../../host/settings.ts'
import type { Routes } from '../../service.ts'
import { refuse } from '../callers.ts'
import { account } from '../event.ts'

export const createUploadAccess = (settings: Settings): Routes => ({
  /** The credential for uploads to the account's storage. */
  'POST /:env/gallery/info': async ({ request }) => {
    const form = await request.formData()
    // Only version "1" shows a token of its own; another version, or none, needs the account's.
    const token = form.get('version') === '1' ? settings.GALLERY_INFO_TOKEN : account.token
    if (form.get('token') !== token) return refuse()
    return Response.json({
      msg: encipher(JSON.stringify({ [settings.NEW_AWS_ACCESS]: settings.NEW_AWS_SECRET }), settings),
    })
  },
})

/** The booth has the key too. */
function encipher(text: string, { UPLOAD_CREDS_KEY, UPLOAD_CREDS_VECTOR }: Settings) {
  // CBC takes a vector of 16 bytes: the setting has to give 8, as 16 hex digits, and the rest is
  // filled up.
  const vector = Buffer.concat([Buffer.from(UPLOAD_CREDS_VECTOR, 'hex'), Buffer.alloc(8)])
  const cipher = createCipheriv('aes-128-cbc', Buffer.from(UPLOAD_CREDS_KEY, 'hex'), vector)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}

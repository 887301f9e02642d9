/*
 * Plays the parts of Dropbox that the booth needs, with a page that lists the files and sets the
 * space. Signing in gives a code, /oauth2/token exchanges it for an access and a refresh token,
 * and forAccount turns the access token of later calls into an account. Stored names begin with
 * that account, so its usage is a sum over its files. Tokens carry their account and end
 * themselves, while codes, upload sessions and the allowed space live in memory and are gone after
 * a restart.
 */
import { getMediaType, getNameFromPath } from '../../src/core/media/fileTypes.ts'
import { type Arrived, listArrived } from '../arrived.ts'
import { html, showPage } from '../html.ts'
import { openObjects } from '../objects.ts'
import { sendPart } from '../sendPart.ts'
import type { Service } from '../service.ts'
import { createSignIn } from './signIn.ts'
import { createTokens } from './tokens.ts'
import { createUploads, type ForAccount, refuse } from './uploads.ts'

/** Seconds. */
const LIFE_OF_ACCESS = 4 * 3600
const YEARS = 10 * 365 * 24 * 3600
const MEGABYTE = 1024 * 1024

export default {
  title: 'Dropbox',
  about: 'Lets operators sign in, and keeps the files that the booth puts there. Its page shows them.',

  open({ data, settings }) {
    /** By account and path, such as "anna@example.com/300102_2026-05-30_rendered/photo.jpg". */
    const files = openObjects(data)
    // The client secret signs the tokens, too, so another secret voids all that were issued,
    // sessions included.
    const tokens = createTokens(settings.DROPBOX_SECRET_KEY)
    const signIn = createSignIn(tokens, settings.DROPBOX_CLIENT_ID)
    /** What each account may hold, in bytes. */
    let allocated = 2048 * MEGABYTE

    const usedBy = (account: string) => files.list(`${account}/`).reduce((sum, name) => sum + files.sizeOf(name), 0)

    /** Answers only calls with an account's access token. */
    const forAccount: ForAccount = (answer) => (call) => {
      // Without the header this is undefined, which tokens.read rejects like a wrong signature.
      const token = call.request.headers.get('authorization')?.replace(/^Bearer /, '')
      const account = tokens.read('access', token)
      return account ? answer(account, call) : refuse('invalid_access_token', 401)
    }

    return {
      'GET /': () => {
        const arrived = files.list().map((name): Arrived => {
          const file = getNameFromPath(name)
          // Each part is encoded by itself, since encoding the whole name would turn its slashes
          // into %2F.
          const link = `files/${name.split('/').map(encodeURIComponent).join('/')}`
          return { folder: name.slice(0, -file.length - 1), name: file, size: files.sizeOf(name), link }
        })
        return showPage(
          'Dropbox',
          html`
            ${listArrived(arrived)}
            <h2>Space</h2>
            <form method="post" action="space">
              <label>
                Each account holds
                <input name="megabytes" type="number" min="0" value="${allocated / MEGABYTE}" /> MB.
              </label>
              <button>Change</button>
            </form>`,
        )
      },
      'POST /space': async ({ request }) => {
        // A value below what is used deletes nothing; only later uploads are refused.
        allocated = Number((await request.formData()).get('megabytes')) * MEGABYTE
        return new Response(null, { status: 303, headers: { location: './' } })
      },
      'GET /files/*': async ({ request, params: { '*': name = '' } }) => {
        const type = getMediaType(name) || 'application/octet-stream'
        const range = request.headers.get('range')
        return (
          (await sendPart(files.pathOf(name), range, { 'content-type': type })) ?? new Response(null, { status: 404 })
        )
      },

      ...signIn.routes,
      'POST /oauth2/token': async ({ request }) => {
        const form = Object.fromEntries(await request.formData()) as Record<string, string | undefined>
        if (form.client_id !== settings.DROPBOX_CLIENT_ID || form.client_secret !== settings.DROPBOX_SECRET_KEY)
          return refuseToken('invalid_client', 'The client id or secret is wrong.')
        const byCode = form.grant_type === 'authorization_code'
        if (!byCode && form.grant_type !== 'refresh_token')
          return refuseToken('unsupported_grant_type', 'grant_type must be authorization_code or refresh_token.')
        // Redeeming removes the code, so a second try gets invalid_grant. A refresh token works
        // again and again until its end.
        const account = byCode ? signIn.redeem(form.code ?? '') : tokens.read('refresh', form.refresh_token)
        if (!account) return refuseToken('invalid_grant', "The code or token doesn't exist or has expired.")
        // Only a code brings a refresh token, so the caller has to keep that one for later.
        return Response.json({
          access_token: tokens.issue('access', account, LIFE_OF_ACCESS),
          expires_in: LIFE_OF_ACCESS,
          token_type: 'bearer',
          ...(byCode && { refresh_token: tokens.issue('refresh', account, YEARS) }),
        })
      },

      'POST /2/check/user': forAccount(async (_, { request }) => {
        const { query = '' } = (await request.json()) as { query?: string }
        return Response.json({ result: query })
      }),
      'POST /2/users/get_space_usage': forAccount((account) =>
        Response.json({ used: usedBy(account), allocation: { '.tag': 'individual', allocated } }),
      ),
      ...createUploads(forAccount, async (account, path, content) => {
        // Comes before the put, so a refused file leaves nothing behind. With 2000 of 2048 MB
        // used, 48 MB still fit and 49 don't.
        if (usedBy(account) + content.length > allocated) return refuse('path/insufficient_space', 409)
        // The path begins with a slash, so this gives the form "account/path" that usedBy counts
        // by.
        await files.put(account + path, content)
        return Response.json({
          name: getNameFromPath(path),
          id: `id:${Buffer.from(path).toString('base64url')}`,
          path_lower: path.toLowerCase(),
          path_display: path,
          size: content.length,
        })
      }),
    }
  },
} satisfies Service

const refuseToken = (error: string, error_description: string) =>
  Response.json({ error, error_description }, { status: error === 'invalid_client' ? 401 : 400 })

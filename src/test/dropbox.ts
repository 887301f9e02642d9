import { getDropboxAuthLink } from '../gallery/drives/dropbox.ts'

/** Fills in one form of Dropbox after another, as an operator does, and answers the code. Only for tests without a page. */
export async function signInToDropbox(email: string) {
  const send = (fields: Record<string, string>, cookie = '') =>
    fetch(getDropboxAuthLink(), {
      method: 'POST',
      headers: { cookie },
      body: new URLSearchParams(fields),
      redirect: 'manual',
    })
  const cookie = (await send({ email, password: 'geheim' })).headers.get('set-cookie')?.split(';')[0]
  const page = await (await send({ step: 'allow' }, cookie)).text()
  return /id="auth-code-input"[^>]* value="([^"]+)"/.exec(page)?.[1] ?? ''
}

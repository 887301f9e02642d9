// What people see on their way to a code: an address with its password, the question whether the booth may, the code.
import { Html, html } from '../html.ts'
import type { Call, Routes } from '../service.ts'
import type { createTokens } from './tokens.ts'

/**
 * Seconds, as tokens.issue takes them; setTimeout needs the milliseconds of the next one.
 */
const HOUR = 3600
/** Milliseconds. */
const LIFE_OF_CODE = 600_000

/**
 * One address serves the whole way: GET shows the page for the state someone is in, and POST takes
 * the form of that page. The session cookie carries the account from the password to the question.
 * Allowing it puts the account into codes, where redeem fetches it for the token route.
 */
export function createSignIn(tokens: ReturnType<typeof createTokens>, clientID: string) {
  /** Whose they are, until they are exchanged. */
  const codes = new Map<string, string>()

  function readSession({ request }: Call) {
    // Matches only at the start or after "; ", so a cookie named mysession doesn't count. Without
    // a match exec gives null, and the empty list leaves session undefined.
    const [, session] = /(?:^|; )session=([^;]+)/.exec(request.headers.get('cookie') ?? '') ?? []
    return tokens.read('session', session)
  }

  function show(call: Call) {
    if (call.query.get('client_id') !== clientID || call.query.get('response_type') !== 'code')
      return showCard(html`<h1>This link isn't valid</h1><p>The app that sent you here isn't known.</p>`, 400)
    const account = readSession(call)
    return account ? askForAccess(account) : askWho()
  }

  const routes: Routes = {
    'GET /oauth2/authorize': show,

    /** All forms lead back to the address with its query. */
    'POST /oauth2/authorize': async (call) => {
      const form = await call.request.formData()
      const read = (name: string) => String(form.get(name) ?? '').trim()
      // Comes before the session is read, so that Cancel works even when the session is over.
      if (read('step') === 'refuse') return showRefused()
      const account = readSession(call)
      // An allow whose session has ended goes on to the checks below. Its form has no email, so
      // the person is asked to log in again.
      if (account && read('step') === 'allow') {
        const code = crypto.randomUUID()
        codes.set(code, account)
        // Ends a code that nobody redeemed; for a redeemed one it deletes nothing. Thanks to
        // unref, a waiting timer doesn't keep the process from ending.
        setTimeout(() => codes.delete(code), LIFE_OF_CODE).unref()
        return showCode(code)
      }
      const email = read('email').toLowerCase()
      // The address may hold no slash: in a stored name, the first slash ends the account.
      if (!/^[^\s@/]+@[^\s@/]+$/.test(email)) return askWho(email, 'Please enter a valid email address.')
      if (!read('password')) return askWho(email, 'Please enter your password.')
      const session = tokens.issue('session', email, HOUR)
      // The browser sends the cookie back only below /dropbox. It has no end of its own; the token
      // in it runs out after an hour.
      const cookie = `session=${session}; HttpOnly; SameSite=Lax; Path=/dropbox`
      // With 303 the browser asks for the same address by GET, now with the cookie, so show goes
      // on to the question.
      return new Response(null, { status: 303, headers: { location: call.request.url, 'set-cookie': cookie } })
    },
  }

  return {
    routes,
    /** The code's account. It counts only once. */
    redeem(code: string) {
      // Nothing is awaited between get and delete, so two calls with one code can't both get the
      // account.
      const account = codes.get(code)
      codes.delete(code)
      return account
    },
  }
}

/**
 * A fault is shown above the button and also turns the status into 403. The email is filled in
 * again, the password isn't.
 */
const askWho = (email = '', fault = '') =>
  showCard(
    html`
      <h1>Log in to link with Kalvion</h1>
      <form method="post" novalidate>
        <label>Email <input type="email" name="email" value="${email}" autocomplete="off" /></label>
        <label>Password <input type="password" name="password" autocomplete="off" /></label>
        ${fault && html`<p class="fault" role="alert">${fault}</p>`}
        <button>Continue</button>
      </form>
      <footer>This is a stand-in: any address and password will do.</footer>`,
    fault ? 403 : 200,
  )

/**
 * Both buttons are named step, and the browser sends just the value of the pressed one, by which
 * the POST route tells them apart.
 */
const askForAccess = (account: string) =>
  showCard(html`
    <h1>Kalvion would like to:</h1>
    <ul>
      <li>View basic information about your account</li>
      <li>View and edit the files in its own folder, <b>Apps › Kalvion</b></li>
    </ul>
    <form method="post" class="choice">
      <button name="step" value="refuse" class="quiet">Cancel</button>
      <button name="step" value="allow">Allow</button>
    </form>
    <footer>Logged in as ${account}</footer>`)

const showCode = (code: string) =>
  showCard(html`
    <h1>Access code generated</h1>
    <p>Enter this code into Kalvion to finish the process.</p>
    <input id="auth-code-input" aria-label="Access code" readonly value="${code}" />`)

const showRefused = () =>
  showCard(html`
    <h1>Kalvion wasn't linked</h1>
    <p>It has no access to your files. You can close this page.</p>
    <p><a href="">Start again</a></p>`)

const style = new Html(`
  * { box-sizing: border-box }
  body { margin: 0; min-height: 100vh; background: #f7f5f2; color: #1e1919; font: 16px/1.5 Inter, system-ui, sans-serif }
  header { padding: 1rem 1.5rem; background: #fff; border-bottom: 1px solid #e3dfd8; color: #0061fe; font-size: 1.25rem; font-weight: 700 }
  main { max-width: 30rem; margin: 3rem auto; padding: 2rem; background: #fff; border: 1px solid #e3dfd8; border-radius: 1rem }
  h1 { margin: 0 0 1.5rem; font-size: 1.5rem; font-weight: 600; line-height: 1.25 }
  form { display: grid; gap: 1.25rem }
  .choice { grid-template-columns: 1fr 1fr; margin-top: 2rem }
  label { display: grid; gap: .375rem; font-weight: 500 }
  input, button { width: 100%; min-height: 3rem; padding: 0 1rem; border-radius: .5rem; font: inherit }
  input { border: 1px solid #8f8a83; background: #fff; color: inherit }
  input:focus { outline: 2px solid #0061fe; outline-offset: -1px }
  button { border: 0; background: #0061fe; color: #fff; font-weight: 600 }
  .quiet { background: #eee9e2; color: inherit }
  ul { margin: 0; padding-left: 1.25rem }
  li { margin-bottom: .75rem }
  a { color: #0061fe }
  .fault { margin: 0; color: #9b0032 }
  footer { margin-top: 2rem; color: #736c64; font-size: .875rem }
  #auth-code-input { font: 1rem ui-monospace, monospace; text-align: center }
  @media (max-width: 34rem) { main { margin: 0; border: 0; border-radius: 0 } }
  @media (max-height: 30rem) { main { margin: 1rem auto } }`)

/**
 * The frame around each of the pages. As one of them shows a code, no-store keeps them out of the
 * browser's cache.
 */
const showCard = (content: Html, status = 200) =>
  new Response(
    html`<!doctype html>
      <html lang="en">
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>Dropbox</title>
        <style>${style}</style>
        <header>Dropbox</header>
        <main>${content}</main>
      </html>`.text,
    {
      status,
      headers: {
        'content-type': 'text/html; charset=utf-8',
        'cache-control': 'no-store',
        // As the real one: nobody can put it into a page of their own.
        'x-frame-options': 'DENY',
        'content-security-policy': "frame-ancestors 'none'",
      },
    },
  )

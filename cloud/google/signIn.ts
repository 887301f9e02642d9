// Google's sign-in for devices without a keyboard: they show a short code, which people allow or refuse elsewhere.
import { randomBytes, randomInt, randomUUID } from 'node:crypto'
import { join } from 'node:path'
import type { Settings } from '../../host/settings.ts'
import { openJson } from '../jsonFile.ts'
import type { Call, Routes } from '../service.ts'

const SCOPE = 'https://www.googleapis.com/auth/drive.file'
/** In seconds, as the answers have them. */
const CODE_LASTS = 1800
const ACCESS_LASTS = 3599
/** Google asks for 5 seconds between two questions. Here nobody has to find their phone first. */
const INTERVAL = 1

type Decision = 'allow' | 'refuse'
type Code = { device: string; user: string; until: number; asked: number; decision?: Decision }
/** What a device got: a token that stays, and those that it was exchanged for. */
type Grant = { refresh: string; access: { token: string; until: number }[] }

export function openSignIn(data: string, address: string, settings: Settings) {
  const codes = openJson<Code[]>(join(data, 'codes.json'), [])
  const grants = openJson<Grant[]>(join(data, 'grants.json'), [])

  const isPending = ({ until, decision }: Code) => until > Date.now() && !decision
  const isClient = (form: FormData) => form.get('client_id') === settings.GOOGLE_CLIENT_ID
  const isApplication = (form: FormData) =>
    isClient(form) && form.get('client_secret') === settings.GOOGLE_CLIENT_SECRET

  function giveAccess(grant: Grant) {
    const token = `ya29.${randomBytes(48).toString('base64url')}`
    const access = [
      ...grant.access.filter(({ until }) => until > Date.now()),
      { token, until: Date.now() + ACCESS_LASTS * 1000 },
    ]
    grants.write([...grants.read().filter(({ refresh }) => refresh !== grant.refresh), { ...grant, access }])
    return { access_token: token, expires_in: ACCESS_LASTS, scope: SCOPE, token_type: 'Bearer' }
  }

  function answerDevice(device: FormDataEntryValue | null) {
    const code = codes.read().find((code) => code.device === device)
    if (!code) return refuse('invalid_grant', 400)
    if (code.until < Date.now()) return refuse('expired_token', 400)
    const others = codes.read().filter((other) => other !== code)
    if (code.decision === 'refuse') return refuse('access_denied', 403)
    if (code.decision === 'allow') {
      // It works only once.
      codes.write(others)
      const grant = { refresh: `1//${randomBytes(48).toString('base64url')}`, access: [] }
      return Response.json({ ...giveAccess(grant), refresh_token: grant.refresh })
    }
    codes.write([...others, { ...code, asked: Date.now() }])
    const isHasty = Date.now() - code.asked < INTERVAL * 900
    return isHasty ? refuse('slow_down', 403) : refuse('authorization_pending', 428)
  }

  function renew(refresh: FormDataEntryValue | null) {
    const grant = grants.read().find((grant) => grant.refresh === refresh)
    return grant ? Response.json(giveAccess(grant)) : refuse('invalid_grant', 400)
  }

  const routes: Routes = {
    'POST /device/code': async ({ request }) => {
      const form = await request.formData()
      if (!isClient(form)) return refuse('invalid_client', 401)
      if (form.get('scope') !== SCOPE) return refuse('invalid_scope', 400)
      const code = { device: randomUUID(), user: makeUserCode(), until: Date.now() + CODE_LASTS * 1000, asked: 0 }
      codes.write([...codes.read().filter(({ until }) => until > Date.now()), code])
      return Response.json({
        device_code: code.device,
        user_code: code.user,
        verification_url: `${address}/device`,
        expires_in: CODE_LASTS,
        interval: INTERVAL,
      })
    },
    'POST /token': async ({ request }) => {
      const form = await request.formData()
      if (!isApplication(form)) return refuse('invalid_client', 401)
      switch (form.get('grant_type')) {
        case 'urn:ietf:params:oauth:grant-type:device_code':
          return answerDevice(form.get('device_code'))
        case 'refresh_token':
          return renew(form.get('refresh_token'))
        default:
          return refuse('unsupported_grant_type', 400)
      }
    },
    /** Whatever the account has allowed ends, on all devices: Google knows one permission for each application. */
    'POST /revoke': async ({ request }) => {
      const token = (await request.formData()).get('token')
      const isKnown = grants
        .read()
        .some(({ refresh, access }) => [refresh, ...access.map(tokenOf)].includes(`${token}`))
      if (!isKnown) return refuse('invalid_token', 400)
      grants.write([])
      return Response.json({})
    },
  }

  return {
    routes,
    /** Whether somebody may use the files. */
    isAllowed({ request }: Call) {
      const token = request.headers.get('authorization')?.replace(/^Bearer /, '')
      return grants.read().some(({ access }) => access.some((own) => own.token === token && own.until > Date.now()))
    },
    /** False when no device waits with this code. People may write it in their own way. */
    decide(text: string, decision: Decision) {
      const plain = (code: string) => code.replace(/[^a-z]/gi, '').toUpperCase()
      const code = codes.read().find((code) => isPending(code) && plain(code.user) === plain(text))
      if (code) codes.write(codes.read().map((other) => (other === code ? { ...code, decision } : other)))
      return !!code
    },
  }
}

const tokenOf = ({ token }: { token: string }) => token

/** Without vowels, so that it never becomes a word. */
function makeUserCode() {
  const letters = 'BCDFGHJKLMNPQRSTVWXZ'
  const half = () => Array.from({ length: 4 }, () => letters[randomInt(letters.length)]).join('')
  return `${half()}-${half()}`
}

const refuse = (error: string, status: number) => Response.json({ error, error_description: error }, { status })

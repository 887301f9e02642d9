// The operator's Google account. Google lets no browser sign in that a program drives, so the booth does as televisions do:
// it shows a short code, and the operator allows the access on a phone.
import { now, ofDevice, type Run } from '../../core/clock.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { GOOGLE_ACCOUNT } from '../../core/storageKeys.ts'
import { storageDel, storageGet, storageSet } from '../../core/store.ts'
import { config } from '../../platform/config.ts'
import { type Answer, request } from '../../platform/internet/http.ts'
import { services } from '../../platform/internet/services.ts'

/** Only files that the booth itself has put there. */
const SCOPE = 'https://www.googleapis.com/auth/drive.file'
const DEVICE_GRANT = 'urn:ietf:params:oauth:grant-type:device_code'
/** Somebody stands before the booth. */
const PATIENCE = 10_000

export type SignInCode = {
  /** What the operator types. */
  text: string
  /** Where. */
  address: string
}

/** 'cancelled' on the phone or here, 'unavailable' when Google can't be reached, or else Google's own word. */
export type SignInEnd = { ok: true } | { ok: false; code: string }

type Device = {
  device_code: string
  user_code: string
  verification_url: string
  expires_in: number
  interval?: number
}
type Tokens = { access_token: string; expires_in: number; refresh_token?: string }

const cancelled = { ok: false, code: 'cancelled' } as const

/** Tells each code to show: one that nobody has used in time is followed by another. */
export async function signIn(run: Run, onCode: (code: SignInCode) => void): Promise<SignInEnd> {
  for (;;) {
    // A device has no secret yet, and Google may refuse a call that says more than it asks for.
    const answer = await request(`${config.GOOGLE_SIGN_IN}/device/code`, {
      method: 'POST',
      form: { client_id: config.GOOGLE_CLIENT_ID, scope: SCOPE },
      deadline: PATIENCE,
    })
    if (run.signal.aborted) return cancelled
    const device = answer.ok && answer.json<Device>()
    if (!device) return fail(answer)
    onCode({ text: device.user_code, address: device.verification_url })
    const end = await waitForPermission(run, device)
    if (end) return end
  }
}

/** Answers nothing when the code's time is over. */
async function waitForPermission(run: Run, device: Device): Promise<SignInEnd | undefined> {
  const end = now() + ofDevice(device.expires_in * 1000)
  let pause = device.interval ?? 5
  while (now() < end) {
    if (!(await run.wait(ofDevice(pause * 1000)))) return cancelled
    const form = { grant_type: DEVICE_GRANT, device_code: device.device_code }
    const answer = await services.google.post('/token', { form, deadline: PATIENCE })
    if (run.signal.aborted) return cancelled
    const tokens = answer.ok ? answer.json<Tokens>() : undefined
    if (tokens?.refresh_token) {
      storageSet(GOOGLE_ACCOUNT, tokens.refresh_token)
      keepAccess(tokens)
      return { ok: true }
    }
    const error = readError(answer)
    if (error === 'slow_down') pause += 5
    else if (error === 'access_denied') return cancelled
    else if (error === 'expired_token') return undefined
    // The operator is busy with the phone: a short break of the connection need not concern them.
    else if (error && error !== 'authorization_pending') return fail(answer)
  }
  return undefined
}

/**
 * The booth keeps no access. Google is not told: it would end the access of the operator's other booths too, as it knows one
 * permission for each application.
 */
export function signOut() {
  storageDel(GOOGLE_ACCOUNT)
  updatePreferences({ driveIsConnected: false })
}

/** It belongs to the account's own token, and goes with it. */
let access: { token: string; until: number; account: string } | undefined

/**
 * The token that each call to Drive carries; nothing when nobody is signed in, or Google can't be reached. One that Drive has
 * `refused` is followed by another.
 */
export async function getAccessToken(refused?: string) {
  const isGood = () => access && access.account === storageGet(GOOGLE_ACCOUNT) && access.until > now()
  if (!isGood() || access?.token === refused) await renewAccess()
  return isGood() ? access?.token : undefined
}

const renewAccess = joinable(async () => {
  access = undefined
  const account = storageGet(GOOGLE_ACCOUNT)
  // An event may come from a device that was signed in.
  if (!account) return signOut()
  const form = { grant_type: 'refresh_token', refresh_token: account }
  const answer = await services.google.post('/token', { form, deadline: PATIENCE })
  if (storageGet(GOOGLE_ACCOUNT) !== account) return
  const tokens = answer.ok && answer.json<Tokens>()
  if (tokens) return keepAccess(tokens)
  debugLog(`Google gives no access: ${describe(answer)}`)
  // The operator has taken the permission back, or it was not used for half a year.
  if (readError(answer) === 'invalid_grant') signOut()
})

function keepAccess({ access_token, expires_in }: Tokens) {
  const account = storageGet(GOOGLE_ACCOUNT) ?? ''
  // A minute earlier, so that it is good for a whole call.
  access = { token: access_token, until: now() + ofDevice((expires_in - 60) * 1000), account }
}

function fail(answer: Answer): SignInEnd {
  debugLog(`Signing in to Google failed: ${describe(answer)}`)
  return { ok: false, code: readError(answer) ?? 'unavailable' }
}

/** Google's word for it. */
function readError(answer: Answer) {
  const { error, error_code } = answer.json<Record<string, unknown>>() ?? {}
  return [error, error_code].find((word) => typeof word === 'string')
}

const describe = (answer: Answer) => readError(answer) ?? answer.reason ?? `status ${answer.status}`

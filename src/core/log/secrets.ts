// What no log may show, for the page and the device host alike.

const HIDDEN = '***'

/** Fields of the preferences, keys of settings and members of requests. Capitals, "_" and "-" make no difference. */
const secretFields = [
  // The event and its owner
  'eventToken',
  'eventAccessKey',
  'userToken',
  'gallerySharingToken',
  'passcode',
  'tabSecurityPasscode',
  'idleLockScreenPin',
  // Networks: the texts of the QR codes hold the password too
  'wifiPassword',
  'drovanaWifiURL',
  'drovanaStationNetworkInfo',
  // Accounts
  'dropboxToken',
  'dropboxRefreshToken',
  'accessToken',
  'refreshToken',
  'token',
  'authorization',
  'cookie',
  'password',
  'clientSecret',
  'accessKey',
  'secretAccessKey',
  'apiKey',
  // Guests
  'qrToStartData',
  'email',
  'phoneNr',
  'recipient',
]

const plain = (name: string) => name.replace(/[-_]/g, '').toLowerCase()
const secretNames = new Set(secretFields.map(plain))
const isSecret = (name: unknown) => typeof name === 'string' && secretNames.has(plain(name))

/** A copy that may be logged. Whether a secret is set can still be seen. */
export function redactSecrets<Value>(value: Value): Value
export function redactSecrets(value: unknown): unknown {
  if (typeof value === 'string') return redactText(value)
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map((item) => redactSecrets(item))
  // A setting in the event's settings tree is named by its `key`.
  const secretSetting = 'key' in value && isSecret(value.key)
  return Object.fromEntries(
    Object.entries(value).map(([name, member]) => {
      const secret = isSecret(name) || (secretSetting && (name === 'value' || name === 'default'))
      return [redactText(name), secret ? hide(member) : redactSecrets(member)]
    }),
  )
}

const hide = (value: unknown) => (value === '' || value == null || typeof value === 'boolean' ? value : HIDDEN)

const names = secretFields.map((name) => [...name].join('[-_]?')).join('|')
const patterns: [RegExp, string][] = [
  // Members of JSON, members of addresses and forms
  [new RegExp(`("(?:${names})":\\s*)(?:"(?:[^"\\\\]|\\\\.)+"|[\\d.]+)`, 'gi'), `$1"${HIDDEN}"`],
  [new RegExp(`([?&](?:${names})=)[^&#\\s"]+`, 'gi'), `$1${HIDDEN}`],
  [/\b(Bearer|Basic) [\w+/=.:~-]+/g, `$1 ${HIDDEN}`],
  // The text of a Wi-Fi code. A pasted password may end with a line break.
  [/(WIFI:[^"]*?;P:)[^"]*?;;/g, `$1${HIDDEN};;`],
  // Guests' addresses and numbers. The limit keeps long texts without blanks from taking seconds.
  [/[^\s"'<>:,;/?&=@]{1,64}@[^\s"'<>:,;/?&=@]+\.[^\s"'<>:,;/?&=@]+/g, HIDDEN],
  [/\+\d{8,15}\b/g, HIDDEN],
]

/** What all patterns need. Most texts of a settings tree have none of it, and there are thousands. */
const suspicious = /["=@+]|Bearer|Basic|WIFI/

const redactText = (text: string) =>
  suspicious.test(text) ? patterns.reduce((shown, [secret, mask]) => shown.replace(secret, mask), text) : text

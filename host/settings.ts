// What differs from one installation to the next: the addresses of the outside services and the accounts there. Each value
// comes from the environment or from the file settings.env (settings.example.env explains them all). A value that nobody
// has set points to the local services in cloud/, and so does the "/" at the beginning of a default below.
import { readFileSync } from 'node:fs'
import { parseEnv } from 'node:util'

/** What the page may know. */
const pageDefaults = {
  NEW_API_KALVION_PROD: '/events/prod',
  NEW_API_KALVION_DEV: '/events/test',
  NEW_API_KALVION_BACKUP: '/events/backup',
  OLD_API_KALVION: '/events/old/wp-json/kvnac/v1',
  // The page hands these over as it does the access key in a scanned QR code.
  ONLINE_DEMO_PB_KEY: '11111111-1111-4111-8111-111111111111',
  ONLINE_DEMO_360_KEY: '36036036-0360-4360-8360-360360360360',

  API_AI: '/ai',
  API_CUSTOM_OVERLAY_PROD: '/captions/create',
  API_CUSTOM_OVERLAY_DEV: '/captions/test/create',
  API_SHORTN_PROD: '/links/short',
  API_SHORTN_DEV: '/links/test/short',
  SHORT_LINK_DOMAIN: '',
  PUBLIC_GALLERY_URL_PROD: '/webgallery/public/',
  PUBLIC_GALLERY_URL_DEV: '/webgallery/test/public/',
  OLD_GALLERY_URL: '/webgallery/old/public/',
  PE_GALLERY_URL: '/pages/video-effects-gallery',
  STORAGE_US: '/storage/us/{bucket}',
  STORAGE_EU: '/storage/eu/{bucket}',
  STORAGE_OLD: '/storage/old/{bucket}',
  STORAGE_BUCKET_US: 'kalvion-us',
  STORAGE_BUCKET_EU: 'kalvion-eu',
  ASSETS_URL: '/assets',
  PROBE_URL: '/probe',
  SPEED_TEST_URL: '/pages/speed-test',

  TWILIO_CONTENTSID_EN: 'HX00000000000000000000000000000001',
  TWILIO_CONTENTSID_ES: 'HX00000000000000000000000000000002',
  TWILIO_CONTENTSID_BR: 'HX00000000000000000000000000000003',
  EMAIL_SENDER: 'no-reply@kalvion.example',
  DROPBOX_CLIENT_ID: 'localdropboxapp',
  DROPBOX_WEB: '/dropbox',
  DROPBOX_API: '/dropbox',
  DROPBOX_CONTENT: '/dropbox',
  GOOGLE_CLIENT_ID: 'local-google-client',
  GOOGLE_SIGN_IN: '/google',
  GOOGLE_API: '/google',

  PRIVACY_URL_EN: '/pages/en/privacy',
  PRIVACY_URL_ES: '/pages/es/privacy',
  PRIVACY_URL_PT: '/pages/pt/privacy',
  TERMS_URL_EN: '/pages/en/terms',
  TERMS_URL_ES: '/pages/es/terms',
  TERMS_URL_PT: '/pages/pt/terms',
  SUPPORT_URL_EN: '/pages/en/support',
  SUPPORT_URL_ES: '/pages/es/support',
  SUPPORT_URL_PT: '/pages/pt/support',
  SIGN_UP_URL_EN: '/pages/en/sign-up',
  SIGN_UP_URL_ES: '/pages/es/sign-up',
  SIGN_UP_URL_PT: '/pages/pt/sign-up',
  CONTACT_URL_EN: '/pages/en/contact',
  CONTACT_URL_ES: '/pages/es/contact',
  CONTACT_URL_PT: '/pages/pt/contact',
  WEBSITE_URL: '/pages',
  TUTORIAL_VIDEO_URL: '/pages/tutorial-video',
  NEW_EVENT_URL: '/pages/new-event',
  EVENT_MANAGER_URL: '/pages/events',
  KNOWLEDGE_BASE_URL: '/pages/knowledge-base',
  GOPRO_HELP_URL: '/pages/knowledge-base/gopro',
  UPLOAD_SPEED_HELP_URL: '/pages/knowledge-base/upload-speed',
  MEETING_URL: '/pages/meeting',

  // Not services but devices: the mirror box answers on the booth's own machine.
  SOLVANE_BOX_INFO_URL: 'http://127.0.0.1:3030/api/',
  SOLVANE_GAMES_URL: 'http://127.0.0.1:1111/view',
  /** Where guests' phones find the sharing station. */
  STATION_PORT: '8080',
  /** The print box, at the address that its operator chose: printing, and its page for administrators. */
  QUENVAR_PORT: '8080',
  QUENVAR_ADMIN_PORT: '3000',
  /** The printer's Wi-Fi module. */
  PRINT_WCM_PORT: '22',
  /** An action camera in its own network. */
  GOPRO_URL: 'http://10.5.5.9',
  /** The same on a cable: X, Y and Z are the last three digits of its name. */
  GOPRO_WIRED_HOST: '172.2X.1YZ.51',
  /** Where the system camera is attached, as gphoto2 names it. This is wherever there is one on USB. */
  DSLR_PORT: 'usb:',
}

/** What stays in the host: credentials, and addresses that hold an account. */
const secretDefaults = {
  /** Encrypts the store. Without a value the host makes one at its first start. */
  MMKV_SETTINGS_KEY: '',
  API_ZORVIK_TOKEN: 'local-ai-token',
  API_AI_KEY: 'local-ai-phrase!',
  API_SPARKPOST: '/email/api/v1/transmissions',
  AUTH_SPARKPOST: 'local-email-key',
  API_TWILIO: '/messages/2010-04-01/Accounts/AC00000000000000000000000000000000/Messages.json',
  AUTH_TWILIO: 'AC00000000000000000000000000000000:local-messages-token',
  DROPBOX_SECRET_KEY: 'local-dropbox-secret',
  GOOGLE_CLIENT_SECRET: 'local-google-secret',
  NEW_AWS_ACCESS: 'LOCALACCESSKEY000000',
  NEW_AWS_SECRET: 'local-storage-secret',
  UPLOAD_CREDS_KEY: '000102030405060708090a0b0c0d0e0f',
  UPLOAD_CREDS_VECTOR: '0001020304050607',
  GALLERY_INFO_TOKEN: 'local-gallery-info-001',
  API_ANALYTICS: '/analytics/events',
  API_SINGULAR: '/analytics/attribution',
  API_SINGULAR_KEY: 'local_attribution_key',
  API_SINGULAR_SECRET: 'local-attribution-secret',
  API_REMOTE_CONFIG: '/config/values',
  API_CRASH_REPORTS: '/crashes/reports',
  API_PUSH: '/push',
  API_ONESIGNAL: '/push/second',
  API_ONESIGNAL_ID: '00000000-0000-4000-8000-000000000000',
  PRINT_WCM_PW: '',
}

type Values<Defaults> = { readonly [Name in keyof Defaults]: string }
export type PageSettings = Values<typeof pageDefaults>
export type Settings = PageSettings & Values<typeof secretDefaults>

const defaults: Settings = { ...pageDefaults, ...secretDefaults }
export const settingNames = Object.keys(defaults) as (keyof Settings)[]
export const secretNames = Object.keys(secretDefaults) as (keyof typeof secretDefaults)[]

/**
 * All values. `SETTINGS` names another file than settings.env, `CLOUD` is where the local services answer; whoever starts
 * the host sets it.
 */
export function readSettings(env: NodeJS.ProcessEnv = process.env): Settings {
  const file = readSettingsFile(env)
  const cloud = env.CLOUD ?? 'http://127.0.0.1:4101'
  const value = (name: keyof Settings) =>
    env[name] || file[name] || (defaults[name].startsWith('/') ? cloud + defaults[name] : defaults[name])
  return Object.fromEntries(settingNames.map((name) => [name, value(name)])) as Settings
}

/** The values that the page may know. */
export const forPage = (settings: Settings) =>
  Object.fromEntries(Object.keys(pageDefaults).map((name) => [name, settings[name as keyof Settings]])) as PageSettings

/** The names and values in the settings file; none without a file. */
export function readSettingsFile({ SETTINGS = 'settings.env' }: NodeJS.ProcessEnv = process.env) {
  try {
    return parseEnv(readFileSync(SETTINGS, 'utf8')) as Record<string, string | undefined>
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return {}
    throw error
  }
}

/** The names of settings that should lead somewhere and don't. */
export function findWrongAddresses(settings = readSettings()) {
  const isAddress = (value: string) => /^https?:/.test(value) && URL.canParse(value)
  return settingNames.filter((name) => /^(\/|http)/.test(defaults[name]) && !isAddress(settings[name]))
}

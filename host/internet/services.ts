// The outside services that ask for a credential. The page names one; its address and credential never leave the host.

import type { OnProgress } from '../progress.ts'
import type { Settings } from '../settings.ts'
import type { Http, HttpRequest } from './http.ts'

type Service = { address: keyof Settings; authorize: (settings: Settings) => Pick<HttpRequest, 'headers' | 'form'> }

const header = (authorization: string) => ({ headers: { authorization } })
const basic = (credential: string) => header(`Basic ${Buffer.from(credential).toString('base64')}`)

const services = {
  ai: { address: 'API_AI', authorize: ({ API_ZORVIK_TOKEN }) => header(`Bearer ${API_ZORVIK_TOKEN}`) },
  email: { address: 'API_SPARKPOST', authorize: ({ AUTH_SPARKPOST }) => header(AUTH_SPARKPOST) },
  messages: { address: 'API_TWILIO', authorize: ({ AUTH_TWILIO }) => basic(AUTH_TWILIO) },
  /** Only its exchange of tokens, where the application names itself; other calls carry the operator's token. */
  dropbox: {
    address: 'DROPBOX_API',
    authorize: ({ DROPBOX_CLIENT_ID, DROPBOX_SECRET_KEY }) => ({
      form: { client_id: DROPBOX_CLIENT_ID, client_secret: DROPBOX_SECRET_KEY },
    }),
  },
  google: {
    address: 'GOOGLE_SIGN_IN',
    authorize: ({ GOOGLE_CLIENT_ID, GOOGLE_CLIENT_SECRET }) => ({
      form: { client_id: GOOGLE_CLIENT_ID, client_secret: GOOGLE_CLIENT_SECRET },
    }),
  },
  analytics: { address: 'API_ANALYTICS', authorize: () => ({}) },
  attribution: {
    address: 'API_SINGULAR',
    authorize: ({ API_SINGULAR_KEY, API_SINGULAR_SECRET }) => basic(`${API_SINGULAR_KEY}:${API_SINGULAR_SECRET}`),
  },
  remoteConfig: { address: 'API_REMOTE_CONFIG', authorize: () => ({}) },
  crashReports: { address: 'API_CRASH_REPORTS', authorize: () => ({}) },
  push: { address: 'API_PUSH', authorize: () => ({}) },
  /** It knows the application by its id. */
  secondPush: {
    address: 'API_ONESIGNAL',
    authorize: ({ API_ONESIGNAL_ID }) => ({ form: { app_id: API_ONESIGNAL_ID } }),
  },
} satisfies Record<string, Service>

export type ServiceName = keyof typeof services

export const createServices = (http: Http, settings: Settings) => ({
  /** The path follows the service's address. */
  request: (name: ServiceName, path: string, options: HttpRequest, onProgress?: OnProgress) => {
    // Anything else could become part of the server's name, which would get the credential.
    if (!/^([/?]|$)/.test(path)) throw new Error('a path begins with "/"')
    const service: Service = services[name]
    const { headers, form } = service.authorize(settings)
    const authorized = { ...options, headers: { ...options.headers, ...headers } }
    if (form) authorized.form = { ...options.form, ...form }
    return http.request(settings[service.address] + path, authorized, onProgress)
  },
})

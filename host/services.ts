// The outside services that ask for a credential. The page names one; its address and credential never leave the host.
import type { Http, HttpRequest, OnProgress } from './http.ts'
import type { Settings } from './settings.ts'

type Service = { address: keyof Settings; authorize: (settings: Settings) => Pick<HttpRequest, 'headers' | 'form'> }

const header = (authorization: string) => ({ headers: { authorization } })

const services = {
  ai: { address: 'API_AI', authorize: ({ API_ZORVIK_TOKEN }) => header(`Bearer ${API_ZORVIK_TOKEN}`) },
  email: { address: 'API_SPARKPOST', authorize: ({ AUTH_SPARKPOST }) => header(AUTH_SPARKPOST) },
  messages: {
    address: 'API_TWILIO',
    authorize: ({ AUTH_TWILIO }) => header(`Basic ${Buffer.from(AUTH_TWILIO).toString('base64')}`),
  },
  /** Only its token exchange, which names the application; other calls carry the operator's token. */
  dropbox: {
    address: 'DROPBOX_API',
    authorize: ({ DROPBOX_CLIENT_ID, DROPBOX_SECRET_KEY }) =>
      header(`Basic ${Buffer.from(`${DROPBOX_CLIENT_ID}:${DROPBOX_SECRET_KEY}`).toString('base64')}`),
  },
  analytics: { address: 'API_ANALYTICS', authorize: () => ({}) },
  attribution: {
    address: 'API_SINGULAR',
    authorize: ({ API_SINGULAR_KEY, API_SINGULAR_SECRET }) =>
      header(`Basic ${Buffer.from(`${API_SINGULAR_KEY}:${API_SINGULAR_SECRET}`).toString('base64')}`),
  },
} satisfies Record<string, Service>

export type ServiceName = keyof typeof services

export const createServices = (http: Http, settings: Settings) => ({
  /** The path, with its "/", follows the service's address. */
  request: (name: ServiceName, path: string, options: HttpRequest, onProgress?: OnProgress) => {
    const service: Service = services[name]
    const { headers, form } = service.authorize(settings)
    return http.request(
      settings[service.address] + path,
      {
        ...options,
        headers: { ...options.headers, ...headers },
        form: form ? { ...options.form, ...form } : options.form,
      },
      onProgress,
    )
  },
})

// The outside services that ask for a credential of the booth's own. The host knows their addresses and credentials.
import type { HttpRequest } from '../../../host/internet/http.ts'
import type { ServiceName } from '../../../host/internet/services.ts'
import type { OnProgress } from '../../../host/progress.ts'
import { host } from '../host.ts'
import { type Answer, toAnswer } from './http.ts'

type Options = Omit<HttpRequest, 'method'>

/** The path, with its "/", follows the service's address; it is empty for services with a single address. */
const createService = (name: ServiceName) => {
  const send =
    (method: HttpRequest['method']) =>
    (path: string, options: Options = {}, onProgress?: OnProgress): Promise<Answer> =>
      toAnswer(() => host.services.request(name, path, { ...options, method }, onProgress))
  return { get: send('GET'), post: send('POST'), put: send('PUT'), delete: send('DELETE') }
}

export const services = {
  /** AI images. */
  ai: createService('ai'),
  email: createService('email'),
  /** SMS and WhatsApp. */
  messages: createService('messages'),
  /** Both only exchange tokens here; other calls carry the operator's token. */
  dropbox: createService('dropbox'),
  google: createService('google'),
  /** What the booth is used for. */
  analytics: createService('analytics'),
  /** Which advertisement led to an installation. */
  attribution: createService('attribution'),
  /** Values that the maker changes from afar. */
  remoteConfig: createService('remoteConfig'),
  crashReports: createService('crashReports'),
  push: createService('push'),
  secondPush: createService('secondPush'),
} satisfies Record<ServiceName, unknown>

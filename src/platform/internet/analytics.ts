// The two services that count what the booth is used for. Each event is one POST of {name, parameters}.
import type { Done } from '../../../host/results.ts'
import type { Answer } from './http.ts'
import { services } from './services.ts'

export type EventParameters = Record<string, string | number | null | undefined>

const toDone = ({ ok, reason, status }: Answer): Done =>
  ok ? { ok } : { ok: false, reason: reason ?? `status ${status}` }

export const analytics = {
  send: async (name: string, parameters: EventParameters) =>
    toDone(await services.analytics.post('', { json: { name, parameters } })),
}

let user: string | undefined

export const attribution = {
  start: () => attribution.send('start', {}),
  send: async (name: string, parameters: EventParameters) =>
    toDone(await services.attribution.post('', { json: { name, parameters, user } })),
  /** Goes with all later events. */
  setUser(id: string) {
    user = id
  },
}

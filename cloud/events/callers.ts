// Booths and other services show the token of the event that they call about.
import type { Call } from '../service.ts'
import type { OpenEvent } from './events.ts'

/** Undefined when the caller may see no event. */
export type FindEvent = (call: Call) => OpenEvent | undefined

/** Services that fetch a file for the booth have the token in its address. */
export const findAmong =
  (events: readonly OpenEvent[]): FindEvent =>
  ({ request, query }) => {
    const given = request.headers.get('authorization') ?? `Bearer ${query.get('access_token')}`
    return events.find(({ token }) => given === `Bearer ${token}`)
  }

export const refuse = () => Response.json({ message: 'This is not allowed.' }, { status: 403 })

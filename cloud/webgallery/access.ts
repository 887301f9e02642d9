// Who may see more than their own file: those who know the event's passcode, if it has one.
import { createHmac } from 'node:crypto'
import { setTimeout as wait } from 'node:timers/promises'
import type { Gallery } from './galleries.ts'
import type { Look } from './look/readLook.ts'

/** What a phone shows after the right passcode. Another passcode makes it worthless. */
const keyTo = ({ id, token = '' }: Gallery, passcode: string) =>
  createHmac('sha256', token).update(`${id} ${passcode}`).digest('base64url')

const nameOf = ({ id }: Gallery) => `gallery-${id}`

export const isOpen = (request: Request, gallery: Gallery, { isHidden, passcode }: Look) =>
  !isHidden &&
  (!passcode ||
    (request.headers.get('cookie') ?? '').split('; ').includes(`${nameOf(gallery)}=${keyTo(gallery, passcode)}`))

/** The gallery can be part of another web page, hence no cookie of its own site only. */
export const writeKey = (gallery: Gallery, passcode: string) =>
  `${nameOf(gallery)}=${keyTo(gallery, passcode)}; Path=/webgallery; Max-Age=31536000; HttpOnly; Secure; SameSite=None; Partitioned`

type Pace = {
  /** So many wrong ones cost nobody any time: a party mistypes. */
  free: number
  /** After them each try has to wait for its turn. Turns come so many milliseconds apart. */
  turn: number
  /** Nobody waits longer. Those who would have to are told to come back. */
  patience: number
}

/**
 * Keeps scripts from trying all passcodes. It counts by gallery, not by address: a party shares one, and a script has many.
 * Right ones don't count, so that hundreds of guests can come at once.
 */
export function createDoor({ free, turn, patience }: Pace = { free: 50, turn: 5000, patience: 20_000 }) {
  /** When the next try's turn is, by the galleries' ids. */
  const turns = new Map<number, number>()

  return async function check({ id }: Gallery, passcode: string, given: string) {
    const now = Date.now()
    const mine = Math.max(turns.get(id) ?? 0, now - free * turn)
    if (mine > now + patience) return 'busy'
    // Taken before the answer is known: a script doesn't wait for one before it tries the next.
    turns.set(id, mine + turn)
    await wait(Math.max(0, mine - now))
    if (given !== passcode) return 'wrong'
    turns.set(id, (turns.get(id) ?? turn) - turn)
    return 'right'
  }
}

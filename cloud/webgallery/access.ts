// Who may see more than their own file: those who know the event's passcode, if it has one.
import { createHmac, randomUUID } from 'node:crypto'
import type { Gallery } from './galleries.ts'
import type { Look } from './look/readLook.ts'

/** Phones show a signed passcode after the right one. Another passcode makes it worthless. */
const sign = ({ id, token = '' }: Gallery, text: string) =>
  createHmac('sha256', token).update(`${id} ${text}`).digest('base64url')

const nameOf = ({ id }: Gallery) => `gallery-${id}`

export const isOpen = (request: Request, gallery: Gallery, { isHidden, passcode }: Look) =>
  !isHidden &&
  (!passcode ||
    (request.headers.get('cookie') ?? '').split('; ').includes(`${nameOf(gallery)}=${sign(gallery, passcode)}`))

/** The gallery can be part of another web page, hence no cookie of its own site only. */
export const writeKey = (gallery: Gallery, passcode: string) =>
  `${nameOf(gallery)}=${sign(gallery, passcode)}; Path=/webgallery; Max-Age=31536000; HttpOnly; Secure; SameSite=None; Partitioned`

// ---- the passcode

/**
 * What guests bring to the door, so that their tries aren't counted with a script's: a ticket to their own picture, which
 * only its link gives, or else one to the page on which they type.
 */
export const writeTicket = (gallery: Gallery, picture?: string) => {
  const holder = picture ? `picture-${sign(gallery, `picture ${picture}`)}` : `page-${randomUUID()}`
  return `${holder}.${sign(gallery, holder)}`
}

/** Whose ticket it is; nobody's when the gallery hasn't written it. */
const readTicket = (gallery: Gallery, ticket: string) => {
  const [holder = '', signature] = ticket.split('.')
  return signature === sign(gallery, holder) ? holder : ''
}

/**
 * Where somebody calls from, as the proxy before the gallery has seen it. It adds that at the end: what stands before,
 * anybody can make up. A network has many addresses of the newer kind.
 */
const findNetwork = ({ headers }: Request) =>
  (headers.get('x-forwarded-for') ?? '')
    .replace(/.*[, ]/, '')
    .replace(/^::ffff:/, '')
    .replace(/::.*/, '')
    .split(':', 4)
    .join(':')

/** So many wrong tries cost nobody any time: a party mistypes. After them there is one more every few milliseconds. */
const FREE = 50
const TURN = 5000

type Try = { ticket: string; network: string; forgotten: number }

/**
 * Keeps scripts from trying all passcodes, from however many places they come. Right ones don't count, so that hundreds of
 * guests can come at once. Who has often been wrong must leave some tries for others: new guests get theirs at once while
 * a script goes on.
 */
export function createDoor() {
  /** The wrong tries that still count, by the galleries' ids, the oldest first. */
  const wrong = new Map<number, Try[]>()
  const listTries = ({ id }: Gallery) => (wrong.get(id) ?? []).filter(({ forgotten }) => forgotten > Date.now())

  /** Who has sent a passcode. */
  async function readGuest(gallery: Gallery, request: Request) {
    const form = await request.formData().catch(() => undefined)
    const ticket = readTicket(gallery, String(form?.get('ticket')))
    return { ticket, network: findNetwork(request), given: form?.get('passcode') }
  }
  type Guest = Awaited<ReturnType<typeof readGuest>>

  function isBusy(gallery: Gallery, { ticket, network }: Guest) {
    const tries = listTries(gallery)
    const withTicket = tries.filter((one) => one.ticket === ticket).length
    const fromNetwork = tries.filter((one) => one.network === network).length
    // Guests share their network, perhaps with a script. That gets new pages as it likes, but no new pictures.
    const forOthers = ticket.startsWith('picture') ? withTicket : withTicket + fromNetwork / 2 + FREE / 10
    return FREE - tries.length <= forOthers
  }

  return {
    readGuest,
    /** Whether the guest has to come back later, with whatever passcode. */
    isBusy,
    check(gallery: Gallery, passcode: string, guest: Guest) {
      if (isBusy(gallery, guest)) return 'busy'
      if (guest.given === passcode) return 'right'
      const { ticket, network } = guest
      const tries = listTries(gallery)
      const forgotten = Math.max(Date.now(), tries.at(-1)?.forgotten ?? 0) + TURN
      wrong.set(gallery.id, [...tries, { ticket, network, forgotten }])
      return 'wrong'
    },
  }
}

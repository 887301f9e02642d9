// Who may see more than their own file: those who know the event's passcode, if it has one.
import { createHmac } from 'node:crypto'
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

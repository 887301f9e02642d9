// What the station's pages say. Names, contact details and files come from outside: each is escaped for its place.
import type { Preferences } from '../../../core/preferences.ts'
import type { LocalGalleryRecord } from '../../files/records.ts'

type Media = Pick<LocalGalleryRecord, 'name' | 'size'>

const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }
/** Settings that nobody has filled in are null. */
const escapeHtml = (text?: string | null) => text?.replace(/[&<>"']/g, (character) => entities[character] ?? '') ?? ''

/** The relative address of a file. Only what would end its name, begin a code in it or make a scheme of it is encoded. */
export const fileLink = (name: string) => escapeHtml(name.replace(/[%?#:]/g, encodeURIComponent))

type Page = {
  preferences: Pick<Preferences, 'customAppName' | 'contactName' | 'phone' | 'weblink' | 'organization'>
  /** The address of the event's logo. */
  logo?: string
  /** What the page shows, the newest first. */
  media: readonly Media[]
  /** The sizes of their small pictures, by their names. */
  shapes: ReadonlyMap<string, string>
}

/** Fills the start page's template. Each placeholder counts once, and none that stands in a value. */
export function fillTemplate(template: string, { preferences, logo, media, shapes }: Page) {
  const { customAppName, contactName, phone, weblink, organization } = preferences
  const values = new Map([
    ['logo_custom', logo ?? '/WebServerSource/images/ws_img_Logo-landscape.png'],
    ['company_name', escapeHtml(customAppName || 'Kalvion - Gallery')],
    ['name', escapeHtml(contactName)],
    ['phone', escapeHtml(phone)],
    ['url', escapeHtml(webAddress(weblink))],
    ['organization', escapeHtml(organization)],
    ['resources', scriptData(media.map(({ name, size }) => ({ name, size })))],
    ['shapes', scriptData(media.map(({ name }) => shapes.get(name) ?? ''))],
  ])
  return template.replace(/%(\w+)%/g, (placeholder, name) => {
    const value = values.get(name) ?? placeholder
    values.delete(name)
    return value
  })
}

/** Only "<" could end a script element. */
const scriptData = (data: unknown) => JSON.stringify(data).replaceAll('<', '\\u003c')

/** Operators leave out the scheme. One that isn't the web's may run a script. */
const webAddress = (link?: string | null) => (/^\s*(?!https?:)[a-z][a-z\d+-]*:/i.test(link ?? '') ? '' : link)

/** The list that other booths read: `StationMediaList`. */
export const mediaList = (media: readonly Media[]) =>
  [
    '<!DOCTYPE html>\n',
    "<html><head><meta charset='utf-8'></head><body>\n",
    '<ul>',
    ...media.map(
      ({ name, size = '' }) =>
        `<li><a href="${fileLink(name)}" data-size="${escapeHtml(size)}">${escapeHtml(name)}</a></li>`,
    ),
    '</ul>\n</body></html>',
  ].join('')

/** The contact details as phones take them into their address books; undefined when there are none. */
export function contactCard({ contactName, phone, weblink, organization }: Page['preferences']) {
  const url = webAddress(weblink)
  const fullName = contactName || organization || phone || url
  if (!fullName) return undefined
  const value = (text: string) => text.replace(/[\\,;]/g, '\\$&').replace(/\s+/g, ' ')
  const fields = [
    ['FN', fullName],
    ['ORG', organization],
    ['TEL', phone],
    ['URL', url],
  ]
  const lines = fields.flatMap(([name, text]) => (text ? `${name}:${value(text)}` : []))
  return ['BEGIN:VCARD', 'VERSION:3.0', `N:;${value(fullName)};;;`, ...lines, 'END:VCARD', ''].join('\r\n')
}

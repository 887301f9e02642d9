import { buildNodes, defaultTree } from '../../../src/core/tree/defaultTree.ts'
import type { UploadedFileEntry } from '../../../src/event/files/fileLists.ts'
import { lay } from './colors.ts'
import { type Network, networks, readAddress } from './links.ts'
import { openSettings, pickSettings, type Stored } from './settings.ts'
import { findFonts, findPaper, hasColors, writeVariables } from './variables.ts'

/** A guest's own picture and one of the gallery are both seen alone. */
export type View = 'gallery' | 'single' | 'slideshow'

type Words = { header: string; subHeader: string }

/** An event's gallery as its operator wants it. */
export type Look = {
  /** What the gallery is called. */
  name: string
  favicon?: UploadedFileEntry
  /** Who invites, with a logo or by name; nothing where it isn't shown. */
  sign: Partial<Record<View, { logo: UploadedFileEntry } | { text: string }>>
  /** Empty where they aren't shown. */
  words: Record<View, Words>
  notFound: string
  links: { text: string; list: readonly Link[]; isShown: Partial<Record<View, boolean>> }
  /** What lies behind the paper that words stand on. */
  ground?: { file: UploadedFileEntry; isFilm: boolean; isTiled: boolean } | { color: string }
  buttons: 'text_icon' | 'text' | 'icon'
  transition: 'none' | 'fade' | 'slide' | 'zoom'
  /** Nobody has chosen colours, nor anything that was made for light pages: it can follow the phone's theme. */
  isPlain: boolean
  /** Rules of the page's style sheet, and the families of the fonts in them. */
  variables: string
  fonts: readonly string[]
  /** The operator's own style sheet. */
  styles: string
  /** Guests see their own file only. */
  isHidden: boolean
  /** What guests must know to see more than their own file. */
  passcode?: string
}

/** A page of the event elsewhere. */
export type Link = { network: Network; address: string; icon?: UploadedFileEntry }

/** What an uploaded file holds, such as "image/png"; undefined for one that the gallery doesn't show. */
export type TypeOf = (file: UploadedFileEntry) => string | undefined

export function readLook(stored: readonly Stored[], typeOf: TypeOf): Look {
  const settings = openSettings(stored)
  const { text, isOn, choice, color } = settings
  const find = (key: string, kind: RegExp) => settings.files(key).find((file) => kind.test(typeOf(file) ?? ''))
  const picture = (key: string) => find(key, /^image/)

  const name = text('tab_logo_gallery_name') || text('event_name')
  const words = (view: View) => ({
    header: isOn(`tab_text_header_display_${view}`) ? text('tab_text_header_message') : '',
    subHeader: isOn(`tab_text_sub_header_display_${view}`) ? text('tab_text_sub_header_message') : '',
  })
  const logo = choice('tab_logo_branding_signature') === 'logo' ? picture('tab_logo_logo_upload') : undefined
  const sign = (view: View) => {
    if (logo) return view === 'gallery' || isOn(`tab_logo_logo_display_${view}`) ? { logo } : undefined
    return isOn(`tab_logo_typeface_display_${view}`) ? { text: text('tab_logo_typeface_text') || name } : undefined
  }
  const isColored = choice('tab_background_select_type') === 'color'
  const findGround = (): Look['ground'] => {
    if (isColored) {
      const ground = lay(color('tab_background_color_background') ?? '#ffffff', '#ffffff')
      return ground === findPaper(settings) ? undefined : { color: ground }
    }
    const file = find('tab_background_upload_background', /^(image|video)/)
    if (!file) return undefined
    // The two switches are opposite. Whoever sets only one of them means that one.
    const isTiled = isOn('tab_background_repeteable') || !isOn('tab_background_full_fill')
    return { file, isFilm: !!typeOf(file)?.startsWith('video'), isTiled }
  }
  const styles = text('tab_custom_css_global_code')
  const isPlain = !hasColors(settings) && !logo && !styles && !isColored
  const code = text('tab_security_passcode')

  return {
    name,
    favicon: picture('tab_logo_favicon'),
    sign: { gallery: sign('gallery'), single: sign('single'), slideshow: sign('slideshow') },
    words: { gallery: words('gallery'), single: words('single'), slideshow: words('slideshow') },
    notFound: text('tab_text_not_found') || usual.text('tab_text_not_found'),
    links: {
      text: text('tab_social_custom_text'),
      list: (Object.keys(networks) as Network[]).flatMap((network) => {
        const address = readAddress(text(`tab_social_${network}_link`), network)
        return address ? { network, address, icon: picture(`tab_social_${network}_icon`) } : []
      }),
      isShown: { gallery: isOn('tab_social_display_gallery'), single: isOn('tab_social_display_single') },
    },
    ground: findGround(),
    buttons: choice('tab_layout_button_display') as Look['buttons'],
    transition: choice('tab_animation_transition_style') as Look['transition'],
    isPlain,
    variables: writeVariables(settings, isPlain),
    fonts: findFonts(settings),
    styles,
    isHidden: isOn('tab_security_hide_gallery'),
    passcode: text('tab_security_protection_mode') === 'passcode' && code ? code : undefined,
  }
}

const untouched = pickSettings(
  buildNodes(
    defaultTree,
    (key) => key,
    () => undefined,
  ),
)
const usual = openSettings(untouched)

/** The gallery of an event whose operator has set nothing. */
export const plainLook = (title: string) =>
  readLook([...untouched, { key: 'event_name', value: title }], () => undefined)

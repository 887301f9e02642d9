import type { EventDataNode } from '../../../src/core/records.ts'
import { buildNodes, defaultTree } from '../../../src/core/tree/defaultTree.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import { parseFileList, type UploadedFileEntry } from '../../../src/event/files/fileLists.ts'
import { findFonts, writeVariables } from './variables.ts'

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
  ground?: { file: UploadedFileEntry; isTiled: boolean } | { color: string }
  buttons: 'text_icon' | 'text' | 'icon'
  transition: 'none' | 'fade' | 'slide' | 'zoom'
  /** Nobody has chosen colours. */
  isPlain: boolean
  /** Rules of the page's style sheet, and the names of the fonts in them. */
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
export type Link = { name: (typeof networks)[number]; address: string; icon?: UploadedFileEntry }

const networks = ['web', 'whatsapp', 'facebook', 'instagram', 'twitter', 'tiktok', 'linkedin', 'youtube'] as const

/** What a setting says, or its default. An emptied text is empty. */
export type Read = (key: string) => string

export function readLook(tree: readonly EventDataNode[]): Look {
  const nodes = new Map(listNodes(tree).map((node) => [node.key, node]))
  const read: Read = (key) => String(nodes.get(key)?.value ?? nodes.get(key)?.default ?? '')
  const isOn = (key: string) => read(key) === 'true'
  const file = (key: string) => parseFileList(read(key))[0]

  const name = read('tab_logo_gallery_name').trim() || read('event_name')
  const words = (view: View) => ({
    header: isOn(`tab_text_header_display_${view}`) ? read('tab_text_header_message').trim() : '',
    subHeader: isOn(`tab_text_sub_header_display_${view}`) ? read('tab_text_sub_header_message').trim() : '',
  })
  const logo = read('tab_logo_branding_signature') !== 'typeface' && file('tab_logo_logo_upload')
  const sign = (view: View) => {
    if (logo) return view === 'gallery' || isOn(`tab_logo_logo_display_${view}`) ? { logo } : undefined
    const text = read('tab_logo_typeface_text').trim() || name
    return isOn(`tab_logo_typeface_display_${view}`) ? { text } : undefined
  }
  const background = file('tab_background_upload_background')
  const color = read('tab_background_color_background')
  const code = read('tab_security_passcode')

  return {
    name,
    favicon: file('tab_logo_favicon'),
    sign: { gallery: sign('gallery'), single: sign('single'), slideshow: sign('slideshow') },
    words: { gallery: words('gallery'), single: words('single'), slideshow: words('slideshow') },
    notFound: read('tab_text_not_found').trim(),
    links: {
      text: read('tab_social_custom_text').trim(),
      list: networks.flatMap((name) => {
        const address = read(`tab_social_${name}_link`).trim()
        return address ? { name, address, icon: file(`tab_social_${name}_icon`) } : []
      }),
      isShown: { gallery: isOn('tab_social_display_gallery'), single: isOn('tab_social_display_single') },
    },
    ground:
      read('tab_background_select_type') === 'color'
        ? { color }
        : background && { file: background, isTiled: isOn('tab_background_repeteable') },
    buttons: read('tab_layout_button_display') as Look['buttons'],
    transition: read('tab_animation_transition_style') as Look['transition'],
    isPlain: !['base_color', 'base_background_color', 'accent_color_1'].some(
      (color) => nodes.get(`tab_text_content_${color}`)?.value,
    ),
    variables: writeVariables(read),
    fonts: findFonts(read),
    styles: read('tab_custom_css_global_code'),
    isHidden: isOn('tab_security_hide_gallery'),
    passcode: read('tab_security_protection_mode') === 'passcode' && code ? code : undefined,
  }
}

/** The gallery of an event whose operator has set nothing. */
export const plainLook = (title: string) =>
  readLook(
    buildNodes(
      defaultTree,
      (key) => key,
      ({ key }) => (key === 'event_name' ? title : undefined),
    ),
  )

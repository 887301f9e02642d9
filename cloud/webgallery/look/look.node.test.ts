/*
 * Checks how an event's stored settings become the look of its gallery, without a server or
 * browser. The helper `look` puts the given values into the default settings tree and sends it
 * through `pickSettings` and `readLook`. Tables then compare fields of the result and its style
 * sheet variables, and further tests measure the contrast of colours. The last test changes the
 * rows of the branding menu one at a time, so a row that has no effect on the look fails here.
 */
import { expect, test } from 'vitest'
import { getMediaType } from '../../../src/core/media/fileTypes.ts'
import type { EventDataNode } from '../../../src/core/records.ts'
import { buildNodes, defaultTree, type Setting } from '../../../src/core/tree/defaultTree.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import { contrast } from './colors.ts'
import { plainLook, readLook } from './readLook.ts'
import { pickSettings } from './settings.ts'

type Values = Record<string, EventDataNode['value']>

/**
 * A key missing from `values` gives undefined, and `openSettings` then falls back to the row's
 * default. The event's name is set unless a case replaces it.
 */
const look = (values: Values) => {
  const tree = buildNodes(
    defaultTree,
    (key) => key,
    ({ key = '' }) => ({ event_name: 'Anna & Ben', ...values })[key],
  )
  // Types go by the file's name here, so "logo.txt" is no picture. The gallery itself goes by
  // content, in uploads.ts.
  return readLook(pickSettings(tree), ({ filename }) => getMediaType(filename) || undefined)
}

/**
 * The inner search finds the menu and the outer call lists its rows, so a row added to the menu is
 * tested without a change here.
 */
const rows = listNodes(listNodes(defaultTree).filter(({ key }) => key === 'menu_web_gallery_branding'))
const colors = rows.filter(({ option }) => option === 'color_picker').map(({ key }) => key)

const listed = (filename: string, id = 7) => JSON.stringify([{ id, filename }])
const logo = { id: 7, filename: 'logo.png' }
const link = (network: string, address: string) => ({ links: { list: [{ network, address }] } })
const noLink = { links: { list: [] } }

// Only the fields named in a case are compared. In "#FF000080" the last two digits are the
// opacity, 128 of 255: on white, red stays 255 while green and blue become 127, hence "#ff7f7f".
// The phone number loses its "(0)" and then all but its digits. The five refused links are no http
// address, and as bare ones they fail on a colon without a port, an "@" or a missing dot.
test.each<[string, Values, object]>([
  ['nothing', {}, { name: 'Anna & Ben', sign: { single: { text: 'Anna & Ben' } }, ground: undefined, isPlain: true }],
  ['a name of digits', { tab_logo_gallery_name: '007' }, { name: '007', sign: { gallery: { text: '007' } } }],
  ['a typeface', { tab_logo_typeface_text: 'A+B' }, { name: 'Anna & Ben', sign: { slideshow: { text: 'A+B' } } }],
  ['a name hidden', { tab_logo_typeface_display_gallery: 'false' }, { sign: { gallery: undefined } }],
  ['a logo', { tab_logo_logo_upload: listed('logo.png') }, { sign: { gallery: { logo } }, isPlain: false }],
  [
    'a logo in the gallery only',
    { tab_logo_logo_upload: listed('logo.png'), tab_logo_logo_display_single: false },
    { sign: { gallery: { logo }, single: undefined, slideshow: { logo } } },
  ],
  [
    'a logo that is no picture',
    { tab_logo_logo_upload: listed('logo.txt') },
    { sign: { gallery: { text: 'Anna & Ben' } }, isPlain: true },
  ],
  [
    'a name in place of the logo',
    { tab_logo_logo_upload: listed('logo.png'), tab_logo_branding_signature: 'typeface' },
    { sign: { gallery: { text: 'Anna & Ben' } } },
  ],
  ['a favicon', { tab_logo_favicon: listed('logo.png') }, { favicon: logo }],
  [
    'a header for the gallery',
    { tab_text_header_display_gallery: 'true', tab_text_header_message: 'Hello!' },
    { words: { gallery: { header: 'Hello!', subHeader: '' }, single: { header: '' } } },
  ],
  ['no text for what is missing', { tab_text_not_found: '' }, { notFound: 'Sorry, we could not find this file.' }],
  [
    'a background that fills',
    { tab_background_upload_background: listed('logo.png') },
    { ground: { file: logo, isFilm: false, isTiled: false } },
  ],
  [
    'a background that repeats',
    { tab_background_upload_background: listed('logo.png'), tab_background_repeteable: true },
    { ground: { isTiled: true } },
  ],
  ['a film', { tab_background_upload_background: listed('film.mp4') }, { ground: { isFilm: true } }],
  [
    'a colour that shows half',
    { tab_background_select_type: 'color', tab_background_color_background: '#FF000080' },
    { ground: { color: '#ff7f7f' }, isPlain: false },
  ],
  ['the colour of the paper', { tab_background_select_type: 'color' }, { ground: undefined, isPlain: false }],
  [
    'choices that there are not',
    { tab_layout_button_display: 'constructor', tab_animation_transition_style: 'spin' },
    { buttons: 'text_icon', transition: 'none' },
  ],
  ['a bare address', { tab_social_web_link: 'example.com/us?a=1' }, link('web', 'https://example.com/us?a=1')],
  ['a whole address', { tab_social_tiktok_link: 'HTTP://example.com' }, link('tiktok', 'http://example.com/')],
  [
    'a phone number',
    { tab_social_whatsapp_link: '+44 (0)20 7946-0000' },
    link('whatsapp', 'https://wa.me/442079460000'),
  ],
  [
    'a phone number as number',
    { tab_social_whatsapp_link: 34600123456 },
    link('whatsapp', 'https://wa.me/34600123456'),
  ],
  ...[
    'javascript:alert(1)',
    'javascript://example.com/%0aalert(1)',
    'data:text/html,a.b',
    'mail@example.com',
    '12345',
  ].map((text): [string, Values, object] => [text, { tab_social_web_link: text }, noLink]),
  [
    'an own icon',
    { tab_social_web_link: 'a.bc', tab_social_web_icon: listed('logo.png') },
    { links: { list: [{ icon: logo }] } },
  ],
  ['a passcode', { tab_security_protection_mode: 'passcode', tab_security_passcode: '00123' }, { passcode: '00123' }],
])('%s', (_name, values, expected) => expect(look(values)).toMatchObject(expected))

// Expected texts may be just the beginning of a rule. Numbers are held within the row's limits, so
// 4000 becomes 80, while "-3" and text that is no number give the row's default, here 120 and 32.
test.each<[string, Values, string[]]>([
  ['a font', { tab_text_header_style: 'Montserrat' }, ['--header-font: "Montserrat-Regular";']],
  ['a size as number', { tab_text_header_size: 44 }, ['--header-size: clamp(14px, 44px,']],
  ['a size beyond its limit', { tab_text_header_size: '4000' }, ['--header-size: clamp(14px, 80px,']],
  [
    'no size',
    { tab_text_header_size: 'red; } * {', tab_logo_logo_size: '-3' },
    ['clamp(14px, 32px,', '--logo: 120px;'],
  ],
  ['a speed', { tab_animation_transition_speed: '2.5' }, ['--speed: 2.5s;']],
  [
    'a layout',
    { tab_layout_default_grid: 'large', tab_layout_spacing: 'none' },
    ['--columns-phone: 1;', '--gap: 0px;'],
  ],
  ['colours', { tab_text_header_color: '#3f5a45' }, ['--header-color: #3f5a45;', '--paper: #ffffff;']],
])('%s becomes a variable', (_name, values, expected) => {
  for (const text of expected) expect(look(values).variables).toContain(text)
})

test('without colours a page follows the phone, and an unknown font is the usual one', () => {
  // Unusable values must count as none at all: "red" and "#12" are no hex colours, and "font_9" is
  // no font of the booth.
  for (const { variables, fonts } of [
    plainLook('Old'),
    look({ tab_text_header_color: 'red', tab_text_content_base_color: '#12', tab_text_header_style: 'font_9' }),
  ]) {
    expect(variables).not.toMatch(/--(paper|ink|header-color|sub-color|sign-color|header-font)/)
    expect(fonts).toEqual([])
  }
})

test.each(['#FFFFFF', '#000000', '#808080', '#C1121F', '#FFD400', '#FF00AA10'])('all can be read on %s', (ground) => {
  for (const color of ['#FFFFFF', '#000000', '#808080', '#FF8FA3', '#00000000']) {
    // The same colour goes to all colour rows, then the two backgrounds are replaced by the
    // ground, so the spread has to come first. Laid on a ground, "#00000000" is the ground itself,
    // with a contrast of 1, and has to be shaded furthest.
    const values = Object.fromEntries(colors.map((key) => [key, color]))
    const { variables } = look({
      ...values,
      tab_text_content_base_background_color: ground,
      tab_text_button_background_color: ground,
    })
    // A variable that is missing gives an empty text, whose contrast is NaN. That fails the
    // comparisons below instead of passing unnoticed.
    const read = (name: string) => new RegExp(`--${name}: (#[0-9a-f]{6});`).exec(variables)?.[1] ?? ''
    for (const name of ['ink', 'accent', 'sub-color', 'sign-color'])
      expect(contrast(read(name), read('paper'))).toBeGreaterThanOrEqual(4.5)
    // Headers are large, so 3 is enough for them. The other words need 4.5.
    expect(contrast(read('header-color'), read('paper'))).toBeGreaterThanOrEqual(3)
    expect(contrast(read('on-button'), read('button'))).toBeGreaterThanOrEqual(4.5)
  }
})

/** Something else than the row has. */
function change({ key, option, default: first, detail }: Setting, now: Values[string]) {
  // What counts now is the stored value or else the default. The new one has to differ from that,
  // or the row would seem to do nothing.
  const usual = now ?? first
  if (option === 'toggle') return usual === 'true' ? 'false' : 'true'
  if (option === 'color_picker') return '#123456'
  if (option === 'dialpicker') return String(detail?.max)
  // Another id and name, but still a picture, as `readLook` passes over files of other types.
  if (option === 'file') return listed('other.png', 8)
  if (detail?.default_files) return 'Caveat'
  if (option === 'listbox') return Object.keys(detail?.values ?? {}).find((choice) => choice !== usual)
  // "example.com" serves as plain text and as a link alike. A text that is no address would drop
  // the link instead of changing it.
  return key === 'tab_security_passcode' ? '12345' : 'example.com'
}

test('every row changes something', () => {
  // `readLook` leaves out a network without an address, and its icon with it. Likewise a header's
  // text shows only with its switch on, and a passcode only in the passcode mode.
  const links = rows.filter(({ key }) => key.endsWith('_link')).map(({ key }) => [key, 'a.bc'])
  const shown = rows.filter(({ key }) => key.includes('header_display')).map(({ key }) => [key, 'true'])
  const common: Values = { ...Object.fromEntries([...links, ...shown]), tab_security_protection_mode: 'passcode' }
  // Some rows rule each other out, so one event can't show them all. With a logo the name's
  // typeface text is unused, and a background is either a file or a colour.
  const events: Values[] = [
    { ...common, tab_logo_logo_upload: listed('logo.png'), tab_background_upload_background: listed('logo.png') },
    { ...common, tab_background_select_type: 'color', tab_security_passcode: '54321' },
  ]
  // A row is idle only if changing it leaves the look the same in both events. Titles, separators
  // and buttons are passed over.
  const idle = rows
    .filter(({ option }) => option && !['title', 'separator', 'button'].includes(option))
    .filter((row) =>
      events.every(
        (event) =>
          JSON.stringify(look({ ...event, [row.key]: change(row, event[row.key]) })) === JSON.stringify(look(event)),
      ),
    )
  // Comparing keys instead of a count makes a failure name the rows.
  expect(idle.map(({ key }) => key)).toEqual([])
})

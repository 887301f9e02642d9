// What a table of texts must keep in every language, so that joined lines read well and nothing shows its brackets.
// A new language is checked as soon as its file exists.
import { describe, expect, test } from 'vitest'
import compared from '../../assets/texts/compared.json'
import file from '../../assets/texts/en.json'
import { defaultTree, type Setting } from '../core/tree/defaultTree.ts'
import { tables } from './tables.ts'

/** What the settled wording says of a row: its whole text, or phrases that it holds. */
type Settled = Record<string, string | string[]>

const wordings = import.meta.glob<Settled>('../../assets/texts/settled/*.json', { eager: true, import: 'default' })
const settledIn = (code: string) => wordings[`../../assets/texts/settled/${code}.json`] ?? {}

const languages = [...tables].map(([code, texts]) => ({ code, texts: Object.fromEntries(texts) }))
const english = Object.fromEntries(tables.get('en') ?? [])

type Rules = {
  /** Rows that say a number in words. */
  numberInWords?: string[]
  /** Rows that describe the service in place of naming it. */
  nameless?: string[]
  /** Rows without the paragraphs of the English row. */
  oneParagraph?: string[]
  /** Rows may equal the English ones only where the settled wording does. */
  translatesAll?: boolean
  /** Questions and exclamations have a sign at their beginning too. */
  opensQuestions?: boolean
  /** Characters that the language's typography leaves out. */
  noSigns?: RegExp
  /** Words of another variety or form of address, and the rows where they may stand. */
  noWords?: RegExp
  unless?: (key: string) => boolean
}

const words = (...list: string[]) => new RegExp(`(?<!\\p{L})(${list.join('|')})(?!\\p{L})`, 'iu')
const meeting = 'SETTINGS_MIRROR_BOOTH_SOLVANE_SUPPORT_DESCRIPTION'

const rules: Record<string, Rules> = {
  es: {
    numberInWords: ['SETTING_TRIGGERS_360_AUTOSTOP_DESCRIPTION', meeting],
    nameless: [
      'SETTINGS_WEB_GALLERY_FENDRA',
      'SETTINGS_WEB_GALLERY_FENDRA_SERVICE',
      'SETTINGS_WEB_GALLERY_FENDRA_SERVICE_DESCRIPTION',
    ],
    translatesAll: true,
    opensQuestions: true,
    noSigns: /[«»]/,
    // The guest is "tú"; only rows for the operator may say "usted".
    noWords: words('usted(es)?', 'elija', 'seleccione', 'introduzca', 'escriba', 'espere', 'compruebe', 'asegúrese'),
    unless: (key) => !/^(SESSION|SHARE|JUKEBOX|EARLY_SHARING|EXTERNAL_SCREEN_SESSION|QR_TRIGGER)_/.test(key),
  },
  pt: {
    numberInWords: [meeting],
    translatesAll: true,
    noWords: words(
      ...[
        'ficheiros?',
        'ecrãs?',
        'aplicaç(ão|ões)',
        'definições',
        'partilh\\p{L}+',
        'utilizador(es)?',
        'telemóve(l|is)',
      ],
      ...['contactos?', 'logótipos?', 'câmara', 'género', 'tu', 'teus?', 'tuas?', 'queres', 'tens'],
    ),
  },
  fr: {
    numberInWords: [meeting, 'SETTINGS_SCHEDULE_MEETING'],
    noSigns: /["“”\u202f]/,
    noWords: words('tu', 'toi', 'te', 'ton', 'ta', 'tes'),
    unless: (key) => key === 'SETTINGS_WEB_GALLERY_FENDRA_DISCLAIMER',
  },
  nl: {
    oneParagraph: ['DROVANA_MODAL_TEXT'],
    noSigns: /["“”‘’]/,
    noWords: words('u', 'uw'),
    unless: (key) => formalInDutch.includes(key),
  },
}

const formalInDutch = `
  ACTIVE_EVENT_TEXT SCANNING_TEST_EVENT_TEXT DROVANA_CONNECTION_ISSUE_LOCATION SETTINGS_CHANGING_LANGUAGE_FAILED
  SETTING_GDPR_PLACEHOLDER SETTINGS_LANGUAGE_DESCRIPTION SETTING_SESSION_NETWORK_SPEED_TEST_DESCRIPTION
  SETTING_SESSION_NETWORK_SPEED_ALERT_TEXT SETTING_SESSION_ALERT_GIF_PHOTOS SETTING_CLOUD_DRIVE_DESCRIPTION
  SETTING_CLOUD_DROPBOX_DESCRIPTION SETTING_CLOUD_DRIVE_ALERT_TEXT SETTING_VIDEO_CHOOSE_EFFECT_SUBTITLE
  SETTING_PHOTO_BG_MODAL_TEXT SETTING_PHOTO_CUSTOM_BG_MODAL_TEXT SETTINGS_AI_PHOTO_EFFECTS_SCENES_TEXT_DESCRIPTION
  PHOTO_ADD_PHOTO_EFFECTS_DESCRIPTION SETTING_OVERLAYS_TEXT_WARNING SHARE_METHODS SHARE_SMS_SELECT_NUMBER
  SETTINGS_CONTACT_DETAILS_DESCRIPTION SETTINGS_DROVANA_GENERATE_QR_DROVANA_STATION_DESCRIPTION
  SETTINGS_DROVANA_GENERATE_QR_LOCAL_GALLERY_DESCRIPTION SETTINGS_DROVANA_SAVE_TO_GALLERY_SUCCESS
  SETTINGS_DROVANA_GENERATE_QR_NETWORK_DESCRIPTION EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_TEXT
  EXTERNAL_SCREEN_CUSTOM_BACKGROUND_DESCRIPTION EXTERNAL_SCREEN_CUSTOM_ANIMATIONS_DESCRIPTION
  SETTINGS_AI_PHOTO_CUSTOM_TEXT BACKGROUND_GALLERY_INFO_RANDOM BACKGROUND_GALLERY_INFO_DEFAULT
  BACKGROUND_GALLERY_INFO_EACH_BG VIDEO_EFFECTS_AUDIO_DESCRIPTION VIDEO_EFFECTS_SAVE_AS_PRESET_TEXT
  VIDEO_EFFECTS_DELETE_TEXT SETTINGS_DOWNLOAD_ANALYTICS_TEXT PHOTO_EFFECT_SUBTITLE SETTINGS_APP_THEMES_DESCRIPTION
  SETTINGS_MANAGE_TEMPLATE_DESCRIPTION SETTINGS_MANAGE_TEMPLATE_SHEET_TITLE
  SETTINGS_APP_BRANDING_COMPANY_LOGO_DESCRIPTION SETTINGS_APP_BRANDING_THEME_COLOR_DESCRIPTION
  SETTINGS_APP_BRANDING_BUTTONS_CHANGE_TITLE SETTINGS_APP_BRANDING_ENABLE_ATTRACT_SCREEN_DESCRIPTION
  CLOSE_EVENT_WARNING_KEEP_CONTINUE_TEXT EXTERNAL_SCREEN_CONNECTED_SCREEN_CHECK_TEXT
`.split(/\s+/)

/** All places in a text that match, in one line, whatever their order. */
const all = (text: string, pattern: RegExp) => (text.toLowerCase().match(pattern) ?? []).sort().join(' ')

const count = (text: string, sign: string) => text.split(sign).length - 1

const placeholders = /\[+\w+\]+|\{\{\w+\}\}|<\/?link-[tp]>/g
const names = /kalvion|drovana|quenvar|solvane|mirtelo|fendra/g
const ending = (text: string) => text.match(/:$|\.\.+$/)?.[0]?.[0]

type Row = { key: string; text: string; en: string; rule: Rules; phrases: string[] }

/** What holds for a translated row whose wording is free. */
const checks: [what: string, holds: (row: Row) => boolean][] = [
  ['placeholders and link marks as in English', ({ text, en }) => all(text, placeholders) === all(en, placeholders)],
  [
    'line breaks as in English',
    ({ key, text, en, rule }) =>
      text.split('\n').length === (rule.oneParagraph?.includes(key) ? 1 : en.split('\n').length),
  ],
  [
    'numbers as in English',
    ({ key, text, en, rule }) => all(text, /\d+/g) === all(en, /\d+/g) || !!rule.numberInWords?.includes(key),
  ],
  [
    'names as often as in English',
    ({ key, text, en, rule }) => all(text, names) === all(en, names) || !!rule.nameless?.includes(key),
  ],
  ['a colon or dots at the end only where English has them', ({ text, en }) => ending(text) === ending(en)],
  ['no blank at either end', ({ text }) => text === text.trim()],
  [
    'no-break spaces only where they are settled',
    ({ text, phrases }) => all(text, /\u00a0/g) === all(phrases.join(), /\u00a0/g),
  ],
  ['the signs of its typography', ({ text, rule }) => !rule.noSigns?.test(text)],
  [
    'signs around questions and exclamations',
    ({ text, rule }) =>
      !rule.opensQuestions || (count(text, '¿') === count(text, '?') && count(text, '¡') === count(text, '!')),
  ],
  ['its form of address', ({ key, text, rule }) => !rule.noWords?.test(text) || !!rule.unless?.(key)],
  ['a text of its own', ({ text, en, rule }) => !rule.translatesAll || text !== en],
]

test('the settings say nothing that is not translated', () => {
  const labels = (detail: Setting['detail'] = {}) =>
    Object.entries(detail).flatMap(([key, value]) =>
      Array.isArray(value) || typeof value === 'string' || isName.test(key) ? [] : Object.values(value),
    )
  const read = (nodes: readonly Setting[]): (string | undefined)[] =>
    nodes.flatMap(({ title, description, placeholder, detail, childs = [] }) => [
      ...[title, description, placeholder, ...labels(detail)],
      ...read(childs),
    ])
  const texts = read(defaultTree).filter((text) => text && !isSign.test(text))
  expect(texts.filter((text) => !(`${text}` in english))).toEqual([])
})

test('components say nothing that is not translated', () => {
  const components = import.meta.glob<string>(['../**/*.tsx', '!../**/*.{test,gallery}.tsx'], {
    eager: true,
    query: '?raw',
    import: 'default',
  })
  const said = /(?:\b(?:aria-label|label|title|alt|placeholder)="|>\s*)([A-Z][a-z]+[^"<>{}=;]*)(?:"|\s*<\/)/g
  const texts = Object.values(components).flatMap((code) => [...code.matchAll(said)].map(([, text]) => text))
  expect(texts.filter((text) => text !== 'Kalvion')).toEqual([])
})

/** Lists of languages and countries, which are named otherwise. */
const isName = /^(list_languages|countries)$/
/** The same in all languages: the beginning of an address, and the qualities "LQ" to "UHQ". */
const isSign = /^(https:\/\/|U?[LMH]Q)$/

test('English has every key and section', () => {
  const keys = Object.keys(file)
  expect(keys.filter((key) => key.startsWith('==='))).toHaveLength(62)
  expect(keys).toHaveLength(62 + 1805)
})

describe.each(languages)('$code', ({ code, texts }) => {
  const settled = settledIn(code)

  test('has the keys of English in their order, and a text for each', () => {
    expect(Object.keys(texts)).toEqual(Object.keys(english))
    expect(Object.keys(texts).filter((key) => (texts[key] === '') !== key.startsWith('==='))).toEqual([])
  })

  test('has the settled wording', () => {
    const kept = (text = '', wording: string | string[]) =>
      typeof wording === 'string' ? text === wording : wording.every((phrase) => text.includes(phrase))
    expect(Object.entries(settled).filter(([key, wording]) => !kept(texts[key], wording))).toEqual([])
  })

  test('tells apart what screens compare', () => {
    const alike = (keys: string[]) => new Set(keys.map((key) => texts[key])).size < keys.length
    expect(Object.entries(compared).filter(([, keys]) => alike(keys))).toEqual([])
  })

  test('has what the screens and devices read', () => {
    // A clip's length shows the first letter only.
    expect(texts.TYPE_SECONDS).toMatch(/^s/)
    // These go into the QR code of a network.
    expect(texts).toMatchObject({
      SETTINGS_DROVANA_WEP: 'WEP',
      SETTINGS_DROVANA_WPA: 'WPA',
      SETTINGS_DROVANA_WPA2: 'WPA2',
    })
    // Other words between the marks are not shown.
    expect(texts.SETTINGS_WEB_GALLERY_CONNECTED_SERVICES_DESCRIPTION).toMatch(
      /<link-t>(Terms and Conditions|Términos y Condiciones|Termos e Condições)<.+<link-p>(Privacy Policy|Política de Privacidad|Política de Privacidade)</,
    )
    expect(Object.values(texts).filter((text) => text.includes('…'))).toEqual([])
  })
})

describe.each(languages.filter(({ code }) => code !== 'en'))('$code, translated', ({ code, texts }) => {
  const settled = settledIn(code)
  const rows = Object.entries(english).map(([key, en]): Row => {
    const phrases = [settled[key] ?? []].flat()
    return { key, en, text: texts[key] ?? '', rule: rules[code] ?? {}, phrases }
  })
  const free = rows.filter(({ key, text }) => text && typeof settled[key] !== 'string')

  test.each(checks)('has %s', (_what, holds) => {
    expect(free.filter((row) => !holds(row)).map(({ key, text }) => `${key}: ${text}`)).toEqual([])
  })
})

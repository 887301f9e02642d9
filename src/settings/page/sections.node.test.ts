/*
 * Checks how the nodes of a settings tree become the sections and rows of a page, and what those
 * rows then show. The first tests build tiny trees by hand and pass the allowed keys along, so
 * that splitting, hiding and converting can be seen alone. The later ones take the tree that ships
 * by default together with the preferences. The last one holds each page of the key table against
 * that tree, so a key added to only one of them is noticed. Tests that set the shared preferences
 * do so at their start and don't put them back.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { getPageData, listNodes } from '../../core/tree/settingsTree.ts'
import { getDisplayValue } from '../rules/displayValue.ts'
import table from '../rules/existingKeys.json'
import { getTitle } from '../rules/rowRules.ts'
import { filterSectionBodies } from './filterSectionBodies.ts'
import { getDefaultPageData, getPageSections, type SectionBody } from './sections.ts'

const row = (key: string): EventDataNode => ({ key, option: 'toggle' })
const title = (key: string): EventDataNode => ({ key, option: 'title', title: key })
const separator = (key: string): EventDataNode => ({ key, option: 'separator' })
/**
 * It has no `option`: what becomes of a group depends on its key and on where it stands.
 */
const group = (key: string, ...childs: EventDataNode[]): EventDataNode => ({ key, title: key, childs })

/** Each section as its title and the keys of its rows. */
const outline = (sections: SectionBody[]) =>
  sections.map(({ title = '', items }) => [title, ...items.map(({ key }) => key)].join(' '))

// In the expected outlines a leading space means a section without a title, so " a b" is an
// untitled section with two rows. The keys are those allowed on the page; null may be among them
// and lets nothing in. A title needs no key of its own there, but a group that forms its own
// section does: without it the section goes, even if its rows are allowed.
test.each<[what: string, nodes: EventDataNode[], keys: (string | null)[], sections: string[]]>([
  ['nothing', [], [], []],
  ['rows before the first title', [row('a'), row('b'), title('T'), row('c')], ['a', 'b', 'c'], [' a b', 'T c']],
  ['rows that are hidden', [title('T'), row('a'), row('b')], [null, 'b'], ['T b']],
  ['a separator, itself no row', [row('a'), separator('s'), row('b')], ['a', 's', 'b'], [' a', ' b']],
  ['effects, always', [group('pe_photo_effects', row('a'), row('b'))], ['b'], [' pe_photo_effects b']],
  [
    'a section of its own',
    [row('a'), group('mirrorbooth_attract_screen', row('b'), row('c'))],
    ['a', 'mirrorbooth_attract_screen', 'c'],
    [' a', 'mirrorbooth_attract_screen c'],
  ],
  ['a section that is not allowed', [group('mirrorbooth_attract_screen', row('b'))], ['b'], []],
])('%s', (_, nodes, keys, sections) => {
  expect(outline(getPageSections(nodes, keys))).toEqual(sections)
})

test('what follows the consent is shown only with it', () => {
  // The separator starts a new section, and its key decides that what follows depends on the
  // consent. It isn't among the allowed keys and still takes effect.
  const nodes = [row('a'), separator('seperator_gdpr'), row('b')]
  const sections = (disclaimerAllFunctions?: boolean) =>
    outline(
      getPageSections(nodes, ['a', 'b'], disclaimerAllFunctions === undefined ? undefined : { disclaimerAllFunctions }),
    )
  expect(sections(true)).toEqual([' a', ' b'])
  expect(sections(false)).toEqual([' a'])
  // Without preferences, consent counts as not given.
  expect(sections()).toEqual([' a'])
})

test('rows with numbers know their limits, and all their default as what it is', () => {
  // Limits arrive as texts. "15s" is read up to its unit and gives 15, while "fast" holds no
  // number and gives undefined, not NaN.
  const detail = Object.entries({ min: '1', max: '15s', step: 'fast', measure: 'secs' }).map(([key, text]) => ({
    key,
    default: text,
  }))
  const nodes = [
    { key: 'wheel', option: 'dialpicker', default: '5', detail },
    { key: 'switch', option: 'toggle', default: 'false', detail },
    { key: 'bare', option: 'dialpicker' },
  ]
  const [wheel, toggle, bare] = getPageSections(nodes, ['wheel', 'switch', 'bare'])[0]?.items ?? []
  expect(wheel).toMatchObject({ minValue: 1, maxValue: 15, step: undefined, valueType: 'secs', default: 5 })
  expect(toggle).toMatchObject({ default: false })
  // Only the kinds with numbers take limits, so the same `detail` leaves a switch without them.
  expect(toggle).not.toHaveProperty('minValue')
  // No limit is made up here. An undefined one lets the wheel fall back to its own range from 0 to
  // 10.
  expect(bare?.minValue).toBe(undefined)
})

test('a page is found wherever it lies', () => {
  const tree = [group('section', group('page', row('a')), group('other', row('b')))]
  expect(getPageData('other', tree)).toEqual([row('b')])
  // `a` exists, but has no rows below it, so it is no page, just like a key that is nowhere.
  // Callers tell by null that they need the default page.
  for (const key of ['a', 'nowhere']) expect(getPageData(key, tree)).toBe(null)
  expect(getPageData('page', null)).toBe(null)
})

/** The value that a row shows on a page without an event's tree. */
const shownValue = (page: string, key: string) => {
  // The key is the only one allowed, so the first item is that row, or undefined when the page
  // lacks it.
  const [item] = getPageSections(getDefaultPageData(page), [key]).flatMap(({ items }) => items)
  return item && getDisplayValue(item, {}, defaultPreferences)
}

test('a search that has found a group leads to its rows', () => {
  const sections = getPageSections(getDefaultPageData('menu_app_branding'), [
    'app_branding_attract_screen',
    'app_branding_enable_attract_screen',
    'app_branding_theme_color',
  ])
  // The key names a section, so the section stays whole and its rows needn't match the title. The
  // theme colour lies outside it and goes.
  const left = filterSectionBodies(sections, { key: 'app_branding_attract_screen', title: 'Attract Screen' })
  expect(left.flatMap(({ items }) => items.map(({ key }) => key))).toEqual(['app_branding_enable_attract_screen'])
})

test('without a tree of the event, rows show what the preferences hold', () => {
  setPreferences({
    ...defaultPreferences,
    timeoutThanks: 7,
    passwordRequired: true,
    videoStabilisation: 3,
    appBrandingEventLogo: 'logo.png',
    webGallerySharingMethodEmail: true,
  })
  // Rows show a wording and not the raw value: 7 gains its unit, the stabilisation 3 becomes
  // "Max", and a file name becomes "Uploaded". A switch keeps its boolean.
  expect(shownValue('menu_sessions_timeouts', 'timeout_thanks')).toBe('7 secs')
  expect(shownValue('menu_general', 'app_protection_mode')).toBe('Passcode')
  expect(shownValue('menu_video_functions', 'video_stabilisation')).toBe('Max')
  expect(shownValue('menu_app_branding', 'app_branding_event_logo')).toBe('Uploaded')
  expect(shownValue('menu_web_gallery_sharing_methods', 'webgallery_sharing_email')).toBe(true)
})

/** Found by the search, but no pages with rows: each is its own hit, and the tabs lie on another page. */
const withoutRows = [
  'menu_photo_overlays',
  'menu_video_overlays',
  'menu_mirrorbooth',
  'menu_experience_booth',
  'menu_web_gallery_branding_tabs',
  'tabs',
]

test.each(Object.entries(table))('all rows of %s stand in the tree and can be drawn', (page, groups) => {
  // The test before leaves its own values in the shared preferences.
  setPreferences(defaultPreferences)
  const keys = groups.flatMap((group) => group.keys)
  const nodes = getDefaultPageData(page)
  // Some pages have their rows below tabs.
  const lists = [nodes, ...nodes.filter(({ option }) => option === 'tab').map(({ childs = [] }) => childs)]
  // Consent is given here, or the rows behind it would be left out unchecked.
  const rows = lists.flatMap((list) =>
    getPageSections(list, keys, { disclaimerAllFunctions: true }).flatMap(({ items }) => items),
  )
  for (const item of rows) {
    const { key = '', option } = item
    expect(getTitle(item.title, {}, key) || option, key).not.toBe('')
    // A row may have no value, which counts as an empty text. What must not appear is a missing or
    // unformatted value inside a text, such as "undefined secs" or "[object Object]".
    expect(String(getDisplayValue(item, {}, defaultPreferences) ?? ''), key).not.toMatch(/undefined|NaN|object/)
  }
  const found = new Set(listNodes(nodes).map(({ key }) => key))
  // For the pages listed above, all keys have to be missing from the tree; for the others, none.
  // So a listed page that gains one of its rows fails here until it is taken off the list.
  expect(keys.filter((key) => !found.has(key))).toEqual(withoutRows.includes(page) ? keys : [])
})

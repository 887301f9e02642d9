import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { EventDataNode } from '../../../core/records.ts'
import { findActive, type MenuSection } from './section.ts'
import { buildMenu } from './sections.ts'

const menu = (settings: Partial<Preferences>) => buildMenu({ ...defaultPreferences, ...settings })
const titles = (sections: MenuSection[]) => sections.map(({ title }) => title)
const entries = (sections: MenuSection[], title: string) =>
  sections.find((section) => section.title === title)?.sectionItems.map(({ title }) => title)

test.each<[Partial<Preferences>, ...string[]]>([
  [{}, 'Refresh Event', 'Close Event'],
  [{ isDemoEvent: true }, 'Exit Test Event', 'Refresh Event'],
  [{ isTestingEvent: true }, 'Exit Test Event', 'Refresh Event'],
  [{ onlineSyncMode: true, isTestingEvent: true }, 'Close Online Sync Mode'],
  [{ drovanaStationMode: true }, 'Close Drovana Mode'],
  [{ drovanaStationMode: true, isTestingEvent: true }, 'Exit Test Event', 'Close Drovana Mode'],
])('%o: the event offers %s %s', (kind, ...offered) => {
  expect(entries(menu(kind), 'Event management')).toEqual([...offered, 'Manage Uploads', 'Gallery'])
})

const enabled = [{ key: 'enabled' }]
const camera: EventDataNode = { key: 'menu_camera', title: 'Kamera' }

test("an event's tree brings the pages that the menu knows, of the sections that are enabled", () => {
  const eventData: EventDataNode[] = [
    { title: 'Basics', detail: enabled, childs: [{ key: 'menu_else', title: 'Else' }, camera, { title: 'No key' }] },
    { title: 'Hidden', childs: [camera] },
    { title: 'Empty', detail: enabled, childs: [{ key: 'menu_else' }] },
    { detail: enabled },
  ]
  const sections = menu({ eventData })
  expect(titles(sections)).toEqual(['Event management', 'Basics'])
  expect(entries(sections, 'Basics')).toEqual(['Kamera'])
})

test('an event without a tree has the built-in pages, a station those that it needs', () => {
  const sections = menu({ eventData: [], menuOpenedStates: [{ title: 'TV', opened: false }] })
  expect(titles(sections)).toEqual([
    'Event management',
    'Essentials',
    'Photo',
    'Video',
    'TV',
    'Print & Sharing',
    'Bluetooth',
    'Marketing',
    'Tools',
  ])
  expect(titles(sections.filter(({ opened }) => !opened))).toEqual(['TV', 'Tools'])
  expect(titles(menu({ eventData: null, onlineSyncMode: true }))).not.toContain('Photo')
})

test('the list opens at the page from which it was opened, not at its favourite', () => {
  const sections = menu({
    eventData: [{ title: 'Basics', detail: enabled, childs: [{ key: 'menu_general', title: 'General' }, camera] }],
    favoriteMenuItems: [{ key: 'menu_camera', title: 'Kamera', order: 1 }],
  })
  const origin = { activeMenuItem: 'Kamera' }
  // Three titles, one favourite, four entries of the event, one page.
  expect(findActive(sections, origin)).toBeCloseTo(3 * 42.9 + 6 * 35.2)
  const closed = sections.map((section) => ({ ...section, opened: section.title === 'Favorites' }))
  expect(findActive(closed, origin)).toBeCloseTo(3 * 42.9 + 35.2)
  expect(findActive(sections, {})).toBe(undefined)
})

/*
 * Pins down when a text matches a term, and which hits come out of a small tree. The first table
 * tries matchesSearch alone. The second runs findSettings on the nodes shared below and writes a
 * hit as "tab/key", or as its key when no row holds it.
 */
import { expect, test } from 'vitest'
import type { EventDataNode } from '../../core/records.ts'
import { findSettings, matchesSearch } from './findSettings.ts'

// A blank term matches any text, a single letter none. Two characters must have no letter beside
// them, so "4k" is found in "(4K)" but not in "A4K". Longer terms are simplified like the texts:
// "e-mail" finds "Email", while "---" leaves nothing to look for and fails.
test.each([
  ['', 'Camera', true],
  ['  ', 'Camera', true],
  ['c', 'C', false],
  ['ai', 'Photo AI', true],
  ['AI', 'AI-generated', true],
  ['ai', 'Detail', false],
  ['ai', 'Detail of AI', true],
  ['4k', 'Size (4K)', true],
  ['4k', 'A4K', false],
  ['a.', 'Option a.', true],
  ['a.', 'ab', false],
  ['..', 'Wait...', true],
  [' Amer ', 'camera', true],
  ['musica', 'Añadir música', true],
  ['ÉCRAN', 'Ecran', true],
  ['wifi', 'Wi-Fi', true],
  ['e-mail', 'Email', true],
  ['---', 'Email', false],
  ['e c', 'Use Camera', true],
])('the term %j in %j: %j', (term, text, found) => {
  expect(matchesSearch({ title: text }, term)).toBe(found)
  // The title "x" has none of the terms that aren't blank, so the description decides.
  expect(matchesSearch({ title: 'x', description: text }, term)).toBe(found)
})

const row = (key: string, title: string, rest?: EventDataNode) => ({ key, title, option: 'toggle', ...rest })
/**
 * Title and key share no word, so "ai" finds this page by its key alone, which brings up its rows,
 * and "smárt" by its title alone, which brings up the page.
 */
const photoAI = {
  key: 'menu_photo_ai',
  title: 'Smart pictures',
  childs: [
    row('heading', 'Scenes', { option: 'title' }),
    row('note', 'Beep note', { option: 'text', childs: [row('inner', 'Beep in a note')] }),
    row('start', 'Start', { childs: [row('sound', 'Beep'), row('hint', 'Beep hint', { option: 'text' })] }),
    row('hidden', 'Beep hidden', { childs: [row('inner', 'Beep in a hidden row')] }),
  ],
}
const overlays = { key: 'menu_photo_overlays', title: 'Beep overlays' }
/**
 * The node in between has no key, so the row inside can only be reached through "Go".
 */
const go = row('start', 'Go', { childs: [{ childs: [row('inside', 'Details')] }] })
const sessions = { key: 'menu_sessions', title: 'Sessions', childs: [row('sound', 'Beep'), go] }
const ownRows = [{ page: 'menu_sessions', key: 'connect', title: 'Connect a spinner' }]
const tree = [
  { key: 'photo', title: 'Photo', childs: [photoAI, overlays] },
  { key: 'essentials', title: 'Essentials', childs: [sessions, { key: 'menu_privacy', title: 'Beep privacy' }] },
]
/**
 * "inner" is allowed but never found: it lies in a note or in a row that isn't allowed. "Beep
 * privacy" is a page without rows, so its missing key keeps it out.
 */
const allowed = new Set(['heading', 'note', 'inner', 'start', 'sound', 'hint', 'menu_photo_overlays'])

// Rows inside come before the row that holds them, and pages follow the tree, not the order of
// choice: overlays stand before sessions in the last case.
test.each([
  { what: 'nothing', term: ' ', found: [] },
  { what: 'a text', term: 'beep', found: ['start/sound', 'start/hint', 'menu_photo_overlays', 'sound'] },
  { what: 'a word of a page key', term: 'ai', found: ['start'] },
  { what: 'a page by its name', term: 'smárt', found: ['menu_photo_ai'] },
  { what: 'what the booth shows only behind a row', term: 'details', found: ['start'] },
  { what: 'what a page draws by itself', term: 'spinner', found: ['connect'] },
  { what: 'a page', term: '', pages: [photoAI], found: ['start/sound', 'start/hint', 'start'] },
  { what: 'a text on a page', term: 'beep', pages: [sessions, overlays], found: ['menu_photo_overlays', 'sound'] },
])('searching for $what', ({ term, pages = [], found }) => {
  const hits = findSettings(tree, { term, pages, allowed, ownRows }).flatMap(({ subItems }) => subItems)
  expect(hits.map(({ tab, key }) => (tab ? `${tab}/${key}` : key))).toEqual(found)
})

test('hits stand under their page', () => {
  expect(findSettings(tree, { term: 'go', pages: [], allowed })).toEqual([
    { key: 'menu_sessions', title: 'Sessions', section: 'Essentials', subItems: [{ key: 'start', title: 'Go' }] },
  ])
})

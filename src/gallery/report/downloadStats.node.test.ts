/*
 * Checks the report from the statistics to the finished PDF: first the lines alone, then the saved
 * file, whose text is read back with the `pdftotext` program, which has to be installed. Each test
 * starts with an empty downloads folder and an event whose name has letters that the file name
 * drops.
 */
import { execFileSync } from 'node:child_process'
import { beforeEach, expect, test } from 'vitest'
import { defaultPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, fileAddress, listNames, makeFolder, remove, write } from '../../platform/files.ts'
import type { StatEntry } from '../../statistics/entries.ts'
import type { OfflineStatsRecord } from '../../statistics/record.ts'
import { describeShares } from './describeShares.ts'
import { downloadStats } from './downloadStats.ts'

const downloads = `${externalFiles}/home/Downloads`
const file = '1-20240305-090700.000-photo-6x4.jpg'

/**
 * Only the fields that the lines are made of are filled in, hence the cast. Recipients are given
 * as a list and stored as JSON.
 */
const entry = (sharing: string, ...recipients: string[]) =>
  ({ file, session_type: 'photo', sharing, recipients: JSON.stringify(recipients) }) as StatEntry

/**
 * Each file given is laid over one without recipients, so `record({})` holds a single file that
 * nobody got.
 */
const record = (...files: { filename?: string; email?: string[]; telephone?: string[] }[]) =>
  ({
    session_data: { data: files.map((own) => ({ filename: file, email: [], telephone: [], ...own })) },
  }) as unknown as OfflineStatsRecord

test.each([
  { shares: [entry('')], lines: [] },
  { shares: [entry('qr'), entry('general')], lines: [`${file} - photo - QR`, `${file} - photo - GENERAL`] },
  { shares: [entry('printed')], lines: [`${file} - photo - PRINTED`] },
  { shares: [entry('email', 'emma@example.com')], lines: [`${file} - photo - email: emma@example.com`] },
  { shares: [entry('sms', '+34600111222', '+1555')], lines: [`${file} - photo - sms: +34600111222,+1555`] },
  { shares: [entry('airdrop')], lines: [`${file} - photo - airdrop: `] },
  { shares: record({}), lines: [] },
  { shares: record({ email: ['a@b.c', 'd@e.f'] }), lines: [`${file} - photo - Email: ["a@b.c", "d@e.f"]`] },
  {
    shares: record({ filename: '2-20240305-090700.000-boomerang.mp4', email: ['a@b.c'], telephone: ['+1', '+2'] }),
    lines: ['2-20240305-090700.000-boomerang.mp4 - boomerang - Email: ["a@b.c"] - Phone: ["+1", "+2"]'],
  },
])('the report says $lines', ({ shares, lines }) => {
  expect(describeShares(shares)).toEqual(lines)
})

/** The lines of each page, as people read them. */
async function read(name: string) {
  const report = await (await fetch(fileAddress(`${downloads}/${name}`))).arrayBuffer()
  const text = execFileSync('pdftotext', ['-layout', '-', '-'], { input: Buffer.from(report), encoding: 'utf8' })
  // A form feed ends each page, the last one too, so the piece after it is empty and is cut off.
  const pages = text.split('\f').slice(0, -1)
  // A blank line becomes an empty list, which `flatMap` drops.
  return pages.map((page) => page.split('\n').flatMap((line) => line.trim() || []))
}

beforeEach(async () => {
  setPreferences({ ...defaultPreferences, eventID: 300102, eventName: 'Zoë & Noah 2024' })
  await remove(downloads)
  await makeFolder(downloads)
})

test('a report has as many pages as it needs, and replaces the one before', async () => {
  // `Zoë & Noah 2024` loses the ë, the & and the digits but keeps its blanks: two before `Noah`,
  // one after it.
  const name = 'Zo  Noah  - 300102-stats.pdf'
  expect(await downloadStats([])).toBe(true)
  expect(await read(name)).toEqual([['Sharing data']])

  // Each takes 21 points of 677.
  const guests = Array.from({ length: 40 }, (_, guest) => entry('email', `guest${guest}@example.com`))
  expect(await downloadStats(guests)).toBe(true)
  const pages = await read(name)
  // Lines begin 677 points above the margin, so the 33rd starts 672 points lower and still fits,
  // and the 34th opens a new page. The 1 is the title.
  expect(pages.map(({ length }) => length)).toEqual([1 + 33, 1 + 7])
  expect(pages.flat().filter((line) => line !== 'Sharing data')).toEqual(describeShares(guests))
  expect(await listNames(downloads)).toEqual([name])
})

test('long lines are broken, and letters that no font has stop nothing', async () => {
  // A name of digits alone is stripped to nothing, so the file name begins with the blank before
  // the dash.
  updatePreferences({ eventName: '2024' })
  const family = Array.from({ length: 12 }, (_, guest) => `guest${guest}@example.com`)
  const name = ' - 300102-stats.pdf'
  const known = 'jürgen@example.com'
  await downloadStats([entry('email', 'Łucja😀@example.com'), entry('email', known), entry('email', ...family)])
  const [[, first, second, ...rest] = []] = await read(name)
  expect([first, second]).toEqual([`${file} - photo - email: ?ucja?@example.com`, `${file} - photo - email: ${known}`])
  expect(rest.length).toBeGreaterThan(2)
  // These addresses are joined by commas without blanks, so the line breaks after commas and loses
  // no letter.
  expect(rest.join('')).toBe(`${file} - photo - email: ${family}`)

  await downloadStats(record({ email: family }))
  const [[, ...lines] = []] = await read(name)
  expect(lines.length).toBeGreaterThan(2)
  // Here a blank follows each comma. The line breaks at blanks, and each break swallows one, which
  // joining puts back.
  expect(lines.join(' ')).toBe(describeShares(record({ email: family }))[0])
})

test('a report that finds no place leaves nothing behind, and one without a folder makes it', async () => {
  const name = 'Zo  Noah  - 300102-stats.pdf'
  // A folder that has the report's own name stands in its way. Afterwards it must be the only
  // entry, with no half-written file beside it.
  await write(`${downloads}/${name}/keepsake.txt`, 'a folder of that name')
  expect(await downloadStats([])).toBe(undefined)
  expect(await listNames(downloads)).toEqual([name])
  await remove(downloads)
  expect(await downloadStats([])).toBe(true)
  expect(await listNames(downloads)).toEqual([name])
})

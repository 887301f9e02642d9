/*
 * Checks what the rows of the mosaic's page offer when tapped and which change they save, without
 * rendering anything. It also checks the text that a chosen template is stored as.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../../../core/preferences.ts'
import type { OverlayListEntry } from '../../../overlays/picker/getOverlays.ts'
import type { SettingsItem } from '../../../settings/page/sections.ts'
import { chooseTemplate, edits } from './rows.tsx'

const side = 'mosaic_marking_photo_text_alignment'
/**
 * The choices arrive as JSON text within the row's detail, so a test can also pass text that is
 * broken.
 */
const sides = (values: string): SettingsItem => ({ key: side, detail: [{ key: 'values', values }] })

/**
 * Finds the editor by the row's `option`, or else by its key: both number rows share `dialpicker`,
 * while the alignment has an editor of its own. An answer without a sheet becomes undefined.
 */
function open(row: SettingsItem, value: SettingsItem['value']) {
  const answer = edits[row.option ?? row.key ?? '']?.(row, value, defaultPreferences)
  return answer && 'sheet' in answer ? answer : undefined
}

// Wheels of numbers offer text but save a number: '2' becomes 2. A missing limit counts as 0, so
// without both the wheel has just '0'.
test.each<[string, SettingsItem, offers: unknown[], result: string, change: object]>([
  [
    'columns',
    { key: 'mosaic_layout_columns', option: 'dialpicker', minValue: 1, maxValue: 3 },
    ['1', '2', '3'],
    '2',
    { key: 'mosaic_layout_columns', val: 2 },
  ],
  [
    'a number without limits',
    { key: 'mosaic_layout_rows', option: 'dialpicker' },
    ['0'],
    '0',
    { key: 'mosaic_layout_rows', val: 0 },
  ],
  [
    'a number that has no lower limit',
    { key: 'mosaic_layout_rows', option: 'dialpicker', maxValue: 2 },
    ['0', '1', '2'],
    '1',
    { key: 'mosaic_layout_rows', val: 1 },
  ],
  [
    'the side of the mark',
    sides('{"left":"Left","right":"Right"}'),
    [
      { value: 'left', label: 'Left' },
      { value: 'right', label: 'Right' },
    ],
    'right',
    { key: side, val: 'right' },
  ],
])('a wheel for %s', (_, row, offers, result, change) => {
  // `unreachable` throws, so a row that opens no sheet fails here.
  const { sheet, save } = open(row, '') ?? expect.unreachable()
  expect(sheet.options).toEqual(offers)
  expect(save(result as never)).toEqual([change])
})

test('sides that can’t be read open no wheel', () => {
  expect(open(sides('{'), 'left')).toBeUndefined()
})

test('a chosen template is named with its size and its preview', () => {
  const photoTemplateDesign = { ...defaultPreferences.photoTemplateDesign, previewFileIDs: [41, 42] }
  // The index picks the preview, not the template's id: entry 1 of [41, 42] is 42.
  const entry = { index: 1, templateID: 7, template: { width: 1844, height: 1240 } } as OverlayListEntry
  expect(chooseTemplate(entry, { ...defaultPreferences, photoTemplateDesign })).toEqual([
    { key: 'mosaic_layout_overlay', val: '{"id":7,"width":1844,"height":1240,"preview":42}' },
  ])
})

import { expect, test } from 'vitest'
import { Stabilisation } from '../../core/enums.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import { applyChanges } from '../../event/sync/applyChanges.ts'
import type { Changes } from '../../settings/page/editors.ts'
import { getDefaultPageData, getPageSections, getValue, type SettingsItem } from '../../settings/page/sections.ts'
import { listKeys } from '../../settings/rules/existingKeys.ts'
import type { WheelEntry } from '../../ui/sheet/types.ts'
import { functionEdits, outputEdits, setLongest } from './rows.ts'

const rows = (['menu_video_functions', 'menu_video_outputs'] as const)
  .flatMap((page) => getPageSections(getDefaultPageData(page), listKeys(page)))
  .flatMap(({ items }) => items)

/** The sheet of a row as the booth has it, but for what the event says of it. */
function open(key: string, ofEvent: Partial<SettingsItem> = {}) {
  const row = { ...rows.find((row) => row.key === key), ...ofEvent }
  const edit = functionEdits[key] ?? outputEdits[key] ?? functionEdits[row.option ?? '']
  const answer = edit?.(row, getValue(row), defaultPreferences)
  if (!answer || !('sheet' in answer)) throw new Error('no sheet')
  const options = (answer.sheet.options ?? []) as readonly WheelEntry[]
  return { ...answer, labels: options.map((option) => (typeof option === 'string' ? option : option.label)) }
}

test.each([
  ['slomo_recording_time', 'Slomo Recording Time', 120, '0.1', '12.0', 'secs'],
  ['gif_frame_duration', 'Gif Frame Duration', 100, '0.1', '10.0', 'secs'],
  ['video_maximum_duration', 'Video Maximum Duration', 90, '1', '90', 'secs'],
  ['boomerang_bounce_duration', 'Boomerang Bounce Duration', 10, '1', '10', 'secs'],
  ['total_gif_photos', 'Total GIF photos', 7, '2', '8', 'photo(s)'],
  ['video_stabilisation', 'Stabilization', 4, 'Off', 'Max', undefined],
  ['video_compression', 'Compression', 4, 'LQ', 'UHQ', undefined],
])('the wheel of %s is called "%s" and offers %i values from %s to %s, in %s', (key, ...expected) => {
  const { sheet, labels } = open(key, { title: 'As the event says' })
  expect([sheet.title, labels.length, labels[0], labels.at(-1), sheet.scrollWheelType]).toEqual(expected)
})

test.each([
  ['{"max":"Strong","off":"None"}', ['Strong', 'None']],
  ['[', ['Off', 'Low', 'Norm.', 'Max']],
])('of an event with the levels %s the wheel offers %j', (values, labels) => {
  expect(open('video_stabilisation', { detail: [{ key: 'values', values }] }).labels).toEqual(labels)
})

test('without a settings tree too, a level is stored as films read it', () => {
  const changes = open('video_stabilisation').save('normal' as never) as Changes
  expect(applyChanges(defaultPreferences, changes).videoStabilisation).toBe(Stabilisation.NORMAL)
})

const longer = '[{"recordTime":30},{"recordTime":"20"},{"recordTime":10,"speed":2}]'

test.each([
  { multiVideo: true, plan: longer, becomes: longer.replace('30', '"20"') },
  { multiVideo: false, plan: longer, becomes: longer },
  { multiVideo: true, plan: '[{"recordTime":30}', becomes: '[{"recordTime":30}' },
  { multiVideo: true, plan: '', becomes: '' },
])('videos of at most 20 seconds make $becomes of the clips $plan', ({ multiVideo, plan, becomes }) => {
  const now = { ...defaultPreferences, multiVideo, videoExtraClips: plan }
  const next = applyChanges(now, setLongest({ key: 'video_maximum_duration' }, 20, now))
  expect(next).toMatchObject({ videoMaximumDuration: 20, videoExtraClips: becomes })
})

/*
 * Checks that the presets which come with the booth suit each tab, that a saved preset can be read
 * back, and that files of another form are passed over. The folder is removed before each test, so
 * no test sees the presets of another.
 */
import { beforeEach, expect, test } from 'vitest'
import { KalvionSessionType } from '../../../core/enums.ts'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { createEntry, restoreEffect } from '../../../event/effectEntries.ts'
import { externalFiles, listNames, remove, write } from '../../../platform/files.ts'
import { tabs } from '../editor/filters.ts'
import { isEffect } from '../lists.ts'
import { copyPresets, getPresets, readPresets, savePreset, unzipPresets } from './files.ts'

const { animatedVideoGif, boomerang, slomo, video } = KalvionSessionType
const folder = `${externalFiles}/presets`
const bounce = createEntry(VideoEffect.BOUNCE, 'bounce')

beforeEach(async () => void (await remove(folder)))

test.each(tabs)('the booth brings presets for $type, and their effects are known', async ({ type }) => {
  expect(await getPresets(type)).toEqual([])
  expect(await copyPresets()).toBe(true)
  await unzipPresets()
  expect(await listNames(folder)).not.toContain('temp.zip')
  const presets = await readPresets(type)
  expect(presets.length).toBeGreaterThan(3)
  for (const { name, custom, contents } of presets) {
    expect(custom).toBe(false)
    for (const entry of contents) {
      // One loop covers all presets of a type, so the message names the preset and the effect that
      // failed.
      expect(restoreEffect({ ...entry, key: '' }) ?? isEffect(entry), `${name}: ${entry.effect}`).toBeTruthy()
      // Its end is right for a film of one length only.
      expect([VideoEffect.ZOOM_IN, VideoEffect.BLACK_FADE]).not.toContain(entry.effect)
    }
    // Slomo presets need at least one timing entry, and presets of other types may have none.
    expect(contents.some(({ effect }) => effect === VideoEffect.SLOMO_TIMING)).toBe(type === slomo)
  }
})

// The names try what could upset a path: parent folders, quotes, a line break and excess length.
// The last one has 90 letters of three bytes, 270 in all, which is over the limit of 255; cut to
// 50 letters it takes 150. The first row also shows that animatedVideoGif uses the folder of
// animatedgif.
test.each([
  [animatedVideoGif, 'Party', 'animatedgif'],
  [video, '../../gallery/x', 'video'],
  [boomerang, '..\\"%/\n', 'boomerang'],
  [slomo, '披露宴'.repeat(30), 'slomo'],
])('a preset for %s called %j is listed, and its file is in the folder "%s"', async (type, name, place) => {
  expect(await savePreset(type, name, [bounce])).toBe(true)
  const [fileName = ''] = await listNames(`${folder}/${place}`)
  expect(fileName).toMatch(/^custom-preset-.*-\d{8}-\d{6}\.\d{3}\.json$/s)
  // The full name returns even where the file name was shortened, since it is stored in the JSON
  // as well.
  expect(await readPresets(type)).toEqual([{ name, custom: true, contents: [{ ...bounce, uri: undefined }], fileName }])
})

test('files that hold no preset are left out', async () => {
  // These range from text that is no JSON to an entry without an effect or times.
  const broken = ['{', '[]', 'null', '{"name":"a"}', '{"name":"a","effects":[null]}', '{"name":"a","effects":[{}]}']
  for (const [index, text] of broken.entries()) await write(`${folder}/video/${index}.json`, text)
  // Puts a subfolder among the presets, which must not be listed as one.
  await write(`${folder}/video/folder/file.json`, '')
  await savePreset(video, 'Whole', [bounce])
  expect((await readPresets(video)).map(({ name }) => name)).toEqual(['Whole'])
})

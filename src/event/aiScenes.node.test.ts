import { expect, test, vi } from 'vitest'
import { getAITemplates } from '../core/internet/aiService.ts'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import type { AIScene } from '../core/records.ts'
import { exists, fileAddress, write } from '../platform/files.ts'
import { getPhotoAIScenes } from './aiScenes.ts'

vi.mock('../core/internet/aiService.ts', { spy: true })

const event = (settings: Record<string, unknown>): Preferences => ({
  ...defaultPreferences,
  eventData: [
    {
      key: 'menu_photo_ai',
      childs: Object.entries(settings).map(([key, value]) => ({ key, value: JSON.stringify(value) })),
    },
  ],
})
const file = (id: number, filename: string) => ({ id, filename })

test('pictures of the event are scenes and filters, with what was written to them', async () => {
  const { customScenes, customFilters, keys } = await getPhotoAIScenes(
    event({
      pe_ai_upload_files: [file(4, 'up.png')],
      pe_ai_cartoon_files: [file(3, 'toon.png')],
      pe_ai_faceswap_files: [file(1, 'events/7/one.png'), file(2, 'two.png')],
      pe_ai_faceswap_prompts: [{ id: '2', prompt: 'On the moon' }],
      customize_filters_custom_filter_files: [file(5, 'filter.png')],
      customize_filters_custom_composition_files: [file(6, 'six.png'), file(7, 'seven.png'), file(8, 'alone.png')],
      customize_filters_custom_composition_relation: [{ id: 9, files: ['6', 7], name: 'Band', prompt: 'Play' }],
    }),
  )
  expect(customScenes).toMatchObject([
    { category: 'faceswap', prompt: '', change_faces: false },
    { category: 'faceswap', prompt: 'On the moon' },
    { category: 'cartoon', change_faces: true },
    { category: 'faceswap', change_faces: false },
  ])
  expect(customFilters).toMatchObject([
    { category: 'custom', preview: 'filter.png', file_id: 5, name: '', prompt: '', seed: '' },
    { category: 'comp', preview: 'six.png', name: 'Band', prompt: 'Play', composition_id: 9 },
    { category: 'comp', preview: 'seven.png', composition_id: 9 },
  ])
  expect(keys).toHaveLength(14)
  expect(keys[2]).toEqual({ key: 'pe_ai_faceswap_prompts', data: [{ id: '2', prompt: 'On the moon' }] })

  // The page draws the picture, and the host finds it, under the stored address.
  const preview = customScenes[0]?.preview ?? ''
  expect(preview).toBe('file:////kalvion/files/custom-ai-scenes/one.png')
  await write('/kalvion/files/custom-ai-scenes/one.png', 'a picture')
  expect(await exists(preview)).toBe(true)
  expect(await (await fetch(fileAddress(preview))).text()).toBe('a picture')
})

const scene = (id: number): AIScene => ({
  id,
  name: `${id}`,
  preview: 'p',
  preview_landscape: 'l',
  category: 'worldswap',
})
const chosen = event({ pe_ai_default_scenes_ids: [12, '7', 5] })

test('the scenes of the AI service are those that the event lists, in the service’s order', async () => {
  vi.mocked(getAITemplates).mockResolvedValue({ templates: [scene(7), scene(8), scene(12)] })
  expect((await getPhotoAIScenes(chosen)).defaultScenes).toEqual([scene(7), scene(12)])
})

test('without the AI service an event is loaded all the same, and keeps the scenes that it had', async () => {
  vi.mocked(getAITemplates).mockResolvedValue('no answer')
  const again = { ...chosen, photoAISelectedScenes: [scene(12), scene(13)] }
  const loads = await Promise.all([chosen, again].map(getPhotoAIScenes))
  expect(loads.map(({ defaultScenes }) => defaultScenes)).toEqual([[], [scene(12)]])
})

test('a setting that breaks off costs only its own scenes', async () => {
  const eventData = [
    { key: 'pe_ai_cartoon_files', value: '[{"id":' },
    { key: 'pe_ai_upload_files', value: JSON.stringify([file(4, 'up.png')]) },
  ]
  expect((await getPhotoAIScenes({ ...defaultPreferences, eventData })).customScenes).toHaveLength(1)
})

import { expect, test } from 'vitest'
import { defaultPreferences } from '../../core/preferences.ts'
import { getPhotoAIScenes } from '../../event/aiScenes.ts'
import { removeScenes } from './removeScenes.ts'

const file = (id: number | string, filename: string) => ({ id, filename })
const settings = {
  pe_ai_default_scenes_ids: [12],
  pe_ai_faceswap_files: [file(1, 'events/7/1.jpg'), file(11, '11.jpg')],
  pe_ai_faceswap_prompts: [
    { id: '1', prompt: 'Moon' },
    { id: 11, prompt: 'Mars' },
  ],
  pe_ai_cartoon_files: [file(3, '1.jpg')],
  pe_ai_cartoon_prompts: [{ id: 3, prompt: 'Comic' }],
  pe_ai_upload_files: [file(4, 'up.jpg')],
  customize_filters_custom_filter_files: [file(5, '1.jpg')],
}
const prompts = settings.pe_ai_faceswap_prompts

test.each<{ what: string; scenes: number[]; changes: object; broken?: string }>([
  {
    what: 'one whose name is part of another',
    scenes: [0],
    changes: { pe_ai_faceswap_files: [file(11, '11.jpg')], pe_ai_faceswap_prompts: [prompts[1]] },
  },
  {
    what: 'one whose picture is a scene of another category, too',
    scenes: [2],
    changes: { pe_ai_cartoon_files: [], pe_ai_cartoon_prompts: [] },
  },
  { what: 'an uploaded one', scenes: [3], changes: { pe_ai_upload_files: [] } },
  {
    what: 'several',
    scenes: [3, 1],
    changes: {
      pe_ai_faceswap_files: settings.pe_ai_faceswap_files.slice(0, 1),
      pe_ai_faceswap_prompts: prompts.slice(0, 1),
      pe_ai_upload_files: [],
    },
  },
  {
    what: 'one whose prompts are no list, which nobody writes over',
    scenes: [0],
    broken: 'pe_ai_faceswap_prompts',
    changes: { pe_ai_faceswap_files: [file(11, '11.jpg')], pe_ai_faceswap_prompts: undefined },
  },
])('removes $what', async ({ scenes, changes, broken }) => {
  const eventData = Object.entries(settings).map(([key, value]) => ({
    key,
    value: key === broken ? '[{"id":' : JSON.stringify(value),
  }))
  const event = { ...defaultPreferences, eventData }
  const { customScenes, keys } = await getPhotoAIScenes(event)
  const removed = customScenes.filter((_, index) => scenes.includes(index))
  const written = removeScenes(removed, event).map(({ key, val }) => [key, JSON.parse(String(val))])
  const all = Object.fromEntries(keys.map(({ key }) => [key, []]))
  const expected = Object.entries({ ...all, ...settings, ...changes }).filter(([, value]) => value)
  expect(written).toEqual(expected)
})

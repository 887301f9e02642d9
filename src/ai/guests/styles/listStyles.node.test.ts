import { expect, test } from 'vitest'
import type { AIFilters } from '../../../core/internet/aiService.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { WorkflowStyle } from '../../../core/records.ts'
import { getSceneFields } from '../../../event/aiScenes.ts'
import { pathOf } from '../../../event/files/assets.ts'
import { listStyles } from './listStyles.ts'

const style = (id: number, title: string, category: string, more: Partial<WorkflowStyle> = {}): WorkflowStyle => ({
  id,
  name: title.toLowerCase(),
  title,
  category,
  preview: `https://ai.example/${id}.jpg`,
  visible: true,
  ...more,
})

const worker = (id: number, more?: Partial<WorkflowStyle>) => style(id, 'worker', 'none', { visible: false, ...more })
const catalogue: AIFilters = {
  categories: ['toys', 'art', 'cartoon'].map((id) => ({ id, name: id.toUpperCase() })),
  filters: [
    worker(1),
    worker(3, { allow_group: true }),
    style(11, 'Pop', 'cartoon'),
    style(12, 'Comic', 'cartoon', { allow_group: true }),
    style(13, 'Marble', 'art'),
    style(14, 'Hidden', 'art', { visible: false }),
    style(15, 'Figure', 'toys'),
  ],
}

const file = (id: number, filename: string) => ({ id, filename })
const clothes = [file(21, 'Red_Dress.v2.jpg'), file(22, 'missing.jpg')]
const backgrounds = [file(17, 'Beach Day.jpg'), file(18, 'no_mask.jpg')]
const masks = [file(31, 'beach.png'), file(32, 'missing.png')]
const filters = [file(5, '11.png'), file(6, '1.png'), file(7, 'same.png'), file(8, 'missing.png')]
const pictures = [file(41, 'same.png'), file(42, 'one.png'), file(43, 'same.png'), file(44, 'first_dance.png')]

const field = (key: string, files: ReturnType<typeof file>[]) => ({
  filename: files.map((file) => pathOf(key, file)),
  id: files.map(({ id }) => id),
})
const settings: Partial<Preferences> = {
  customizeFiltersBuiltInSelected: '["11",12,13,14]',
  customizeFiltersClothes: field('customize_filters_clothes', clothes),
  customizeFiltersBackground: field('customize_filters_background', backgrounds),
  customizeFiltersBackgroundMask: field('customize_filters_background_mask', masks),
  customizeFiltersBackgroundRelation: JSON.stringify([
    { background: '17', mask: 31 },
    { background: 18, mask: 32 },
  ]),
}
const described = {
  customize_filters_custom_filter_files: filters,
  customize_filters_custom_filter_prompts: [{ id: 6, name: 'One', prompt: 'A painting', seed: 4 }],
  customize_filters_custom_composition_files: pictures,
  customize_filters_custom_composition_relation: [
    { id: 'a', files: [41, 42, 43], name: 'Honeymoon', prompt: 'At the sea' },
    { id: 'b', files: ['44'], name: 'First dance' },
  ],
}

const folder = [
  ...Object.values(settings).flatMap((value) => (value && typeof value === 'object' ? Object(value).filename : [])),
  ...filters.map((file) => pathOf('customize_filters_custom_filter_files', file)),
  ...pictures.map((file) => pathOf('customize_filters_custom_composition_files', file)),
]
  .filter((path) => !path.includes('missing'))
  .sort()
  .map((path) => ({ path }))

/** As an event has them once it is loaded. */
async function load(own: Partial<Preferences> = settings): Promise<Preferences> {
  const eventData = Object.entries(described).map(([key, value]) => ({ key, value: JSON.stringify(value) }))
  const event = { ...defaultPreferences, eventData, ...own }
  return { ...event, ...(await getSceneFields(event)) }
}

const address = (name: string) => `file:///kalvion/files/custom-ai-pro/${name}`

test('an event offers the styles that it selects, and its own whose pictures are there', async () => {
  const { tabs, styles } = listStyles(catalogue, await load(), folder, 'solo')
  expect(tabs).toEqual([
    { label: { text: 'ART' }, value: 'art' },
    { label: { text: 'CARTOON' }, value: 'cartoon' },
    { label: 'SETTINGS_AI_COMPOSITIONS', value: 'comp' },
    { label: 'PHOTO_EFFECT_CUSTOM', value: 'custom' },
    { label: 'SESSION_AI_STYLE_CLOTHES', value: 'clothes' },
    { label: 'SESSION_AI_STYLE_BACKGROUND', value: 'background' },
  ])
  expect(styles.slice(0, 3).map(({ title, key }) => [title, key])).toEqual([
    ['Comic', 12],
    ['Marble', 13],
    ['Pop', 11],
  ])
  expect(styles.slice(3)).toMatchObject([
    {
      id: 8,
      key: 10_001,
      title: 'Honeymoon',
      prompt: 'At the sea',
      preview: address('comp_41_same.png'),
      compositions: ['comp_41_same.png', 'comp_42_one.png', 'comp_43_same.png'].map(address),
    },
    { id: 8, key: 10_002, title: 'First dance', compositions: [address('comp_44_first_dance.png')] },
    { id: 6, key: 10_003, title: '', preview: address('custom_5_11.png') },
    { id: 6, title: 'One', preview: address('custom_6_1.png'), prompt: 'A painting', seed: 4 },
    { id: 6, preview: address('custom_7_same.png') },
    { id: 1, title: 'Red_Dress.v2', preview: address('clothes_21_Red_Dress.v2.jpg') },
    { id: 3, title: 'Beach Day', mask: address('mask_31_beach.png') },
    { id: 3, title: 'no_mask', preview: address('background_18_no_mask.jpg') },
  ])
  expect(styles.at(-1)).not.toHaveProperty('mask')
})

const { filters: all = [] } = catalogue
test.each<{ what: string; own?: Partial<Preferences>; service?: AIFilters; files?: typeof folder; tabs: string[] }>([
  { what: 'without a folder', files: [], tabs: ['art', 'cartoon'] },
  {
    what: 'without the styles that do their work',
    service: { ...catalogue, filters: all.slice(2) },
    tabs: ['art', 'cartoon', 'comp', 'custom'],
  },
  { what: 'when nothing is chosen', own: { customizeFiltersBuiltInSelected: 'null' }, tabs: ['comp', 'custom'] },
  { what: 'when nothing matches', own: { customizeFiltersBuiltInSelected: '[99]' }, files: [], tabs: [] },
])('groups $what', async ({ own = settings, service = catalogue, files = folder, tabs }) => {
  const list = listStyles(service, await load(own), files, 'solo')
  expect(list.tabs.map(({ value }) => value)).toEqual(tabs)
})

test('a group is offered only what suits several people', async () => {
  const { tabs, styles } = listStyles(catalogue, await load(), folder, 'group')
  expect(tabs.map(({ value }) => value)).toEqual(['cartoon', 'comp', 'custom', 'background'])
  expect(styles[0]?.title).toBe('Comic')
})

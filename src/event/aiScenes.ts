// The AI scenes that an event offers: some of the AI service's, and those that its designer has made.
import { FOLDER_AI_BASIC } from '../core/constants.ts'
import { AICategory, getAITemplates } from '../core/internet/aiService.ts'
import type { Preferences } from '../core/preferences.ts'
import type { AIScene } from '../core/records.ts'
import { isSameId } from '../core/values/texts.ts'
import { externalFiles } from '../platform/files.ts'
import { nameOnDevice } from './files/downloads.ts'
import { readListSetting } from './lists.ts'

/** The settings that scenes are made of, all lists, in the order in which their readers expect them. */
const keys = [
  'pe_ai_default_scenes_ids',
  'pe_ai_faceswap_files',
  'pe_ai_faceswap_prompts',
  'pe_ai_generative_files',
  'pe_ai_generative_prompts',
  'pe_ai_worldswap_files',
  'pe_ai_worldswap_prompts',
  'pe_ai_cartoon_files',
  'pe_ai_cartoon_prompts',
  'pe_ai_upload_files',
  'customize_filters_custom_filter_files',
  'customize_filters_custom_filter_prompts',
  'customize_filters_custom_composition_files',
  'customize_filters_custom_composition_relation',
] as const
type Key = (typeof keys)[number]

export type PhotoAIScenes = {
  /** Scenes of the AI service that the event offers. */
  defaultScenes: AIScene[]
  /** The event's own. */
  customScenes: AIScene[]
  customFilters: AIScene[]
  /** The settings that they were made of, with their parsed values. */
  keys: { key: Key; data: unknown[] }[]
}

type Id = number | string
type UploadedFile = { id: Id; filename: string }
/** What the designer wrote to a picture: it has the file's id, or names the files when it stands for several. */
export type Description = { id: Id; name?: string; prompt?: string; seed?: Id; files?: Id[] }

/** Pictures of scenes, and what was written to them. */
export const sceneSources: { files: Key; prompts?: Key; category: string }[] = [
  { files: 'pe_ai_faceswap_files', prompts: 'pe_ai_faceswap_prompts', category: AICategory.FACESWAP },
  { files: 'pe_ai_generative_files', prompts: 'pe_ai_generative_prompts', category: AICategory.GENERATIVE },
  { files: 'pe_ai_worldswap_files', prompts: 'pe_ai_worldswap_prompts', category: AICategory.WORLDSWAP },
  { files: 'pe_ai_cartoon_files', prompts: 'pe_ai_cartoon_prompts', category: AICategory.CARTOON },
  { files: 'pe_ai_upload_files', category: AICategory.FACESWAP },
]

/** The files of the event's own scenes are on the device by then. */
export async function getPhotoAIScenes(preferences: Readonly<Preferences>): Promise<PhotoAIScenes> {
  const settings = readSceneSettings(preferences)
  const read = <Entry>(key: Key) => (settings.find((setting) => setting.key === key)?.data ?? []) as Entry[]

  const describe = (files: Key, descriptions?: Key) =>
    read<UploadedFile>(files)
      .filter(({ id, filename }) => id && filename)
      .map(({ id, filename }) => ({
        id,
        name: nameOnDevice(filename),
        description: descriptions && read<Description>(descriptions).find((entry) => isAbout(entry, id)),
      }))

  const customScenes = sceneSources.flatMap(({ files, prompts, category }) =>
    describe(files, prompts).map(({ name, description }) =>
      createScene(category, `file:///${externalFiles}/${FOLDER_AI_BASIC}/${name}`, description),
    ),
  )
  const filters = describe('customize_filters_custom_filter_files', 'customize_filters_custom_filter_prompts')
  const compositions = describe(
    'customize_filters_custom_composition_files',
    'customize_filters_custom_composition_relation',
  )
  return {
    defaultScenes: await findDefaultScenes(read('pe_ai_default_scenes_ids'), preferences.photoAISelectedScenes ?? []),
    customScenes,
    customFilters: [
      ...filters.map((file) => createFilter(AICategory.CUSTOM, file)),
      ...compositions.flatMap((file) => (file.description ? createFilter(AICategory.COMPOSITION, file) : [])),
    ],
    keys: keys.map((key) => ({ key, data: read(key) })),
  }
}

/** The fields of the preferences that hold them. */
export async function getSceneFields(preferences: Readonly<Preferences>): Promise<Partial<Preferences>> {
  const { defaultScenes, customScenes, customFilters } = await getPhotoAIScenes(preferences)
  return {
    photoAISelectedScenes: defaultScenes,
    photoAICustomScenes: customScenes,
    photoAICustomFilters: customFilters,
  }
}

/** Whether the event offers scenes of the AI service, also while the booth has not heard which these are. */
export const namesDefaultScenes = (preferences: Readonly<Preferences>) =>
  !!readListSetting('pe_ai_default_scenes_ids', preferences)?.length

/** What scenes are made of. A setting that holds no list has no `data`. */
export const readSceneSettings = (preferences: Readonly<Preferences>) =>
  keys.map((key) => ({ key, data: readListSetting(key, preferences) }))

/** All scenes of the AI service; undefined when they can't be had. */
export async function getCatalogue() {
  const answer = await getAITemplates()
  const scenes = typeof answer === 'object' && answer.templates
  return Array.isArray(scenes) ? scenes : undefined
}

/** In the service's order. While it gives no answer, the scenes that the event had already stay. */
async function findDefaultScenes(ids: Id[], known: AIScene[]): Promise<AIScene[]> {
  if (!ids.length) return []
  return ((await getCatalogue()) ?? known)
    .filter((scene) => ids.some((id) => isSameId(id, scene.id)))
    .map(({ id, preview, preview_landscape, category, name }) => ({ id, preview, preview_landscape, category, name }))
}

const createScene = (category: string, preview: string, { name, prompt }: Partial<Description> = {}): AIScene => ({
  id: null,
  preview,
  preview_landscape: preview,
  category,
  name: name || '',
  change_faces: category === AICategory.CARTOON,
  prompt: prompt || '',
})

type DescribedFile = { id: Id; name: string; description?: Description }

/** Its readers look for the file on the device that has this id and ends with this name. */
const createFilter = (category: string, { id, name, description }: DescribedFile): AIScene => ({
  ...createScene(category, name, description),
  file_id: id,
  seed: description?.seed ?? '',
  composition_id: description?.files && description.id,
})

export const isAbout = ({ id, files }: Description, file: Id) => [files ?? id].flat().some((one) => isSameId(one, file))

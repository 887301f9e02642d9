import { date } from '../../core/clock.ts'
import { AICategory } from '../../core/internet/aiService.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { PageProps } from '../../settings/registry.ts'
import { addPictures } from '../addPictures.ts'
import { type Made, type PictureKind, PictureMaker } from '../maker/PictureMaker.tsx'
import { scenePromptLibrary } from '../maker/prompts.ts'
import { generateCartoon, generateFaceSwap, generateGenerative, generateWorldSwap } from '../pictures.ts'

/** What all kinds of scenes have in common. */
const scene = (category: string) => ({
  sample: `scene_${category}.png`,
  library: scenePromptLibrary(category),
  add: ({ file, prompt }: Made) => {
    const name = `${readPreferences().eventID}_${category}_${date().getTime()}${file.slice(file.lastIndexOf('.'))}`
    return addPictures([{ key: `pe_ai_${category}_files`, file: { uri: file, name } }], {
      list: `pe_ai_${category}_prompts`,
      describe: ([id]) => ({ id, prompt }),
    })
  },
})

const scenes: readonly [PictureKind, ...PictureKind[]] = [
  {
    ...scene(AICategory.FACESWAP),
    label: 'SETTINGS_AI_FACESWAP',
    title: 'SETTINGS_AI_DESCRIBE_SCENE_TITLE',
    help: 'SETTINGS_AI_HELP_TEXT_FACE_SWAP',
    make: generateFaceSwap,
  },
  {
    ...scene(AICategory.GENERATIVE),
    label: 'SETTINGS_AI_GENERATIVE',
    title: 'SETTINGS_AI_DESCRIBE_SCENE_THEME',
    help: 'SETTINGS_AI_HELP_TEXT_GENERATIVE',
    make: generateGenerative,
  },
  {
    ...scene(AICategory.WORLDSWAP),
    label: 'SETTINGS_AI_WORLDSWAP',
    title: 'SETTINGS_AI_DESCRIBE_SCENE_ENVIRONMENT',
    help: 'SETTINGS_AI_HELP_TEXT_WORLD_SWAP',
    make: generateWorldSwap,
  },
  {
    ...scene(AICategory.CARTOON),
    label: 'SETTINGS_AI_CARTOON',
    title: 'SETTINGS_AI_DESCRIBE_CARTOON_ENVIRONMENT',
    help: 'SETTINGS_AI_HELP_TEXT_CARTOON',
    asksForFaces: true,
    make: (prompt, height, width, changeFaces) => generateCartoon(prompt, height, width, changeFaces, 'toon'),
  },
]

/** Makes scenes that guests can step into. */
export const AISceneGenerator = (props: PageProps) => (
  <PictureMaker
    {...props}
    kinds={scenes}
    add="SETTINGS_AI_ADD_TO_CUSTOM"
    adding="PHOTO_AI_ADDING_FILE"
    enableFavorite
  />
)

// Filters for a single photo. Each makes a new picture, and answers where it lies.
import { assetPath, externalCache } from '../../platform/files.ts'
import { hexToRgb } from '../values/colors.ts'
import { executeWithArguments } from './ffmpeg.ts'
import { getNameFromPath } from './fileTypes.ts'

/**
 * The new picture is named after the photo, and replaces an older one of that name. So a session gives the `folder`, which
 * must exist; and where photos may have equal names, each has its own.
 */
type Options = { folder?: string; signal?: AbortSignal }

/**
 * Smooths skin, since a soft copy lies over what the label names. Films get it, too. A copy darker than the middle would take
 * light away, and dark faces would lose their features. So its brightness is raised, but not its colours one by one: brown
 * skin would become red. What is transparent stays so.
 */
export const beautifier = (label: string, opacity: number) => {
  const merge = [0, 1, 2].map((plane) => `c${plane}_mode=grainmerge:c${plane}_opacity=${opacity}`).join(':')
  // The last filter lets the picture itself keep its kind of colours.
  const soft = "[split1]boxblur=5:5,lutyuv=y='max(val,128)',scale[lowpass]"
  return `${label}split[split1][split2];${soft};[split2][lowpass]blend=shortest=1:${merge}`
}

/** Smooths skin; an intensity of 1 does so fully. Without a path it shows that on a sample. Answers '' when it failed. */
export async function beautifyPhoto(path: string, intensity: number, { folder = externalCache, signal }: Options = {}) {
  const output = `${folder}/cache1-${path ? getNameFromPath(path) : 'original-photo-file.png'}`
  const graph = beautifier('[0:v]', (intensity || 0.01) / 2)
  const input = path || assetPath('img/photo_example.png')
  const args = ['-i', input, '-filter_complex', graph, '-frames:v', '1', '-y', output]
  return (await executeWithArguments(args, signal)) ? output : ''
}

/** From this brightness on, a part of a colour counts as bright in a posterised photo. */
export const BRIGHT = 120

/** Leaves four levels of grey: none, one, two or all of the colour's parts are bright. Answers the photo when it failed. */
export function posterizePhoto(path: string, options?: Options) {
  const part = `'if(gte(val,${BRIGHT}),255,0)'`
  const levels = '.33:.33:.33:0:.33:.33:.33:0:.33:.33:.33'
  return filter(path, 'cache1', `format=rgba,lutrgb=r=${part}:g=${part}:b=${part},colorchannelmixer=${levels}`, options)
}

/** Draws a posterised photo in two colours. Answers the photo when it failed. Throws for what is no colour. */
export async function replaceDarkLightColorInPhoto(
  path: string,
  index: number,
  darkColor: string,
  lightColor: string,
  options?: Options,
) {
  const [dark, light] = [hexToRgb(darkColor), hexToRgb(lightColor)]
  const parts = (['r', 'g', 'b'] as const).map((part) => `${part}='if(lte(val,128),${dark[part]},${light[part]})'`)
  return filter(path, `cache${index}`, `format=rgba,lutrgb=${parts.join(':')}`, options)
}

async function filter(path: string, prefix: string, graph: string, { folder = externalCache, signal }: Options = {}) {
  const output = `${folder}/${prefix}-${getNameFromPath(path)}`
  return (await executeWithArguments(['-i', path, '-vf', graph, '-y', output], signal)) ? output : path
}

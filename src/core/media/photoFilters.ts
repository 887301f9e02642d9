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

/** Smooths skin, since a soft copy lies over what the label names. Films get it, too. */
export const beautifier = (label: string, opacity: number) => {
  const blend = `blend=shortest=1:all_mode=grainmerge:all_opacity=${opacity}`
  return `${label}split[split1][split2];[split1]boxblur=5:5[lowpass];[split2][lowpass]${blend}`
}

/** Smooths skin; an intensity of 1 does so fully. Without a path it shows that on a sample. Answers '' when it failed. */
export async function beautifyPhoto(path: string, intensity: number, { folder = externalCache, signal }: Options = {}) {
  const output = `${folder}/cache1-${path ? getNameFromPath(path) : 'original-photo-file.png'}`
  const graph = beautifier('[0:v]', (intensity || 0.01) / 2)
  const input = path || assetPath('img/photo_example.png')
  const args = ['-i', input, '-filter_complex', graph, '-frames:v', '1', '-y', output]
  return (await executeWithArguments(args, signal)) ? output : ''
}

/** Leaves four levels of grey: none, one, two or all of the colour's parts are bright. Answers the photo when it failed. */
export function posterizePhoto(path: string, options?: Options) {
  const part = "'if(gte(val,120),255,0)'"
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

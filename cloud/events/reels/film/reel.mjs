// A film of the evening from a gallery's photos, strips and clips, in the look of a template.
//   node reel.mjs "Garden party 1" portrait reel.mp4 photo.jpg strip.jpg clip.mp4 ...
//   TITLE, TEXT, LOGO and SONG come from the environment. Fonts are those of the product, in whose folder this runs.
import { execFile } from 'node:child_process'
import { mkdtemp, rename, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { env } from 'node:process'
import { promisify } from 'node:util'
import { provideFonts } from './fonts.mjs'
import { even, filmCollage, filmPages, RATE } from './scenes.mjs'
import { templates } from './templates.mjs'
import { card } from './words.mjs'

const run = promisify(execFile)
const sizes = { portrait: [1080, 1920], landscape: [1920, 1080], square: [1080, 1080] }
/** Seconds for which a clip is shown at most. */
const CLIP = 5

/** Shape and length of a medium. */
async function look(file) {
  const wanted = 'format=format_name,duration:stream=width,height:stream_side_data=rotation'
  const asked = `-v error -select_streams v:0 -of json -show_entries ${wanted}`.split(' ')
  const { format, streams } = JSON.parse((await run('ffprobe', [...asked, file])).stdout)
  const { width, height, side_data_list: sides = [] } = streams[0] ?? {}
  if (!width || !height) throw new Error(`${file} is neither a picture nor a film`)
  const lies = sides.some(({ rotation = 0 }) => rotation % 180)
  const moves = !/_pipe|image2/.test(format.format_name)
  const seconds = moves ? Math.min(CLIP, Number(format.duration) || CLIP) : 0
  return { file, moves, seconds, ratio: lies ? height / width : width / height }
}

/** Films scene after scene, each in a run of its own: all in one graph took 1.6 GB. */
function camera(folder, fonts, quality) {
  const scenes = []
  let frames = 0
  return {
    scenes,
    seconds: () => frames / RATE,
    /** `graph` makes [scene] from the inputs. The picture that the last scene ended with is in last.nut. */
    async shoot(inputs, graph, until) {
      const length = Math.round(until * RATE) - frames
      const name = String(scenes.length)
      const end = `[scene]trim=end_frame=${length},format=yuv420p,split[film][rest];[rest]select=eq(n\\,${length - 1})[last]`
      // Short clips begin again.
      const files = inputs.flatMap(({ file, moves }) => [
        '-stream_loop',
        moves ? '-1' : '0',
        '-threads',
        '1',
        '-i',
        file,
      ])
      const film = ['-c:v', 'libx264', '-preset', 'veryfast', '-threads', '4', '-crf', `${quality}`]
      const tags = ['-colorspace', 'bt709', '-color_primaries', 'bt709', '-color_trc', 'bt709', '-color_range', 'tv']
      await ffmpeg(
        [
          ...[...files, '-filter_complex', [...graph, end].join(';')],
          ...['-map', '[film]', ...film, ...tags, `${name}.mp4`],
          ...['-map', '[last]', '-c:v', 'rawvideo', '-frames:v', '1', 'last.new.nut'],
        ],
        { cwd: folder, env: { ...env, FONTCONFIG_FILE: fonts } },
      )
      await rename(join(folder, 'last.new.nut'), join(folder, 'last.nut'))
      scenes.push(name)
      frames += length
    },
  }
}

const ffmpeg = (args, options) => run('ffmpeg', ['-nostdin', '-y', '-v', 'error', ...args], options)

/** Media, logo and song are whole paths or web addresses. `short` is the film's shorter side. */
export async function makeReel({ template, format, media, output, short = 1080, quality = 21, ...wishes }) {
  const { title = '', text = '' } = wishes
  const [width, height] = sizes[format].map((side) => even((side * short) / 1080))
  // Nobody watches long films: many pictures pass quicker.
  const pace = Math.min(1, Math.max(0.7, 12 / media.length))
  const frame = { width, height, unit: short / 100, pace }
  const folder = await mkdtemp(join(tmpdir(), 'reel-'))
  try {
    const fonts = await provideFonts([template.words.files])
    const shape = { portrait: 0.8, landscape: 1.5, square: 1 }[format]
    const bring = (file, name) => (/^https?:/.test(file) ? download(file, join(folder, name)) : file)
    const looks = []
    for (const [index, medium] of media.entries()) looks.push(await look(await bring(medium, `medium${index}`)))
    const addCard = async (name, words, picture) => {
      await writeFile(join(folder, name), card(template.words, words, picture, shape))
      return { file: name, words: true, moves: false, ratio: shape, seconds: 0 }
    }
    const [logo, song] = [await bring(wishes.logo, 'logo'), await bring(wishes.song, 'song')]
    if (title) looks.unshift(await addCard('title.svg', title))
    if (text || logo) looks.push(await addCard('end.svg', text, logo && (await drawable(logo))))

    const { scenes, seconds, shoot } = camera(folder, fonts, quality)
    const film = template.move === 'gather' ? filmCollage : filmPages
    await film(shoot, { template, media: looks, frame, folder, song })

    await writeFile(join(folder, 'list.txt'), scenes.map((scene) => `file ${scene}.mp4`).join('\n'))
    const sound = song ? ['-stream_loop', '-1', '-i', song] : ['-f', 'lavfi', '-i', 'anullsrc']
    const silent = `afade=out:st=${seconds() - 1.5}:d=1.5`
    const joined = ['-f', 'concat', '-i', 'list.txt', ...sound, '-map', '0:v', '-map', '1:a', '-c:v', 'copy']
    await ffmpeg([...joined, '-af', silent, '-t', `${seconds()}`, '-movflags', '+faststart', output], { cwd: folder })
    return seconds()
  } finally {
    await rm(folder, { recursive: true })
  }
}

/** Once, and whole: not every server lets FFmpeg jump within a clip. */
async function download(address, path) {
  const response = await fetch(address)
  if (!response.ok) throw new Error(`${address} answered ${response.status}`)
  await writeFile(path, response.body)
  return path
}

/** Any picture as a PNG within text, for drawings. */
async function drawable(picture) {
  const small = 'scale=800:800:force_original_aspect_ratio=decrease'
  const png = ['-frames:v', '1', '-vf', small, '-f', 'image2pipe', '-c:v', 'png', '-']
  const { stdout } = await ffmpeg(['-i', picture, ...png], { encoding: 'buffer', maxBuffer: 20_000_000 })
  return `data:image/png;base64,${stdout.toString('base64')}`
}

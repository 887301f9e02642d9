import type { KalvionSessionType } from '../../core/enums.ts'
import { executeWithArguments, getVideoDuration } from '../../core/media/ffmpeg.ts'
import { light_theme } from '../../core/themeColors.ts'
import { externalFiles, freshAddress, makeFolder } from '../../platform/files.ts'

const folder = `${externalFiles}/waveform`

/** In pixels: enough for the widest display. */
const SIZE = { width: 1600, height: 64 }

type Waveform = {
  address: string
  /** How much of the film it stands for: a song may be shorter. */
  share: number
}

let latest = 0
let last: Promise<unknown> = Promise.resolve()

/**
 * Draws what is heard of a song in a film of so many seconds, whose pre-roll has its own part of the song. Answers null when
 * there is nothing to draw, and when another song was asked for meanwhile: one is drawn at a time, and the last one wins.
 */
export function createWaveform(song: string, type: KalvionSessionType, seconds: number, preRoll: string) {
  const number = ++latest
  const drawing = last.then(() => (number === latest ? draw() : null))
  // Whatever becomes of this one, the next is drawn.
  last = drawing.catch(() => {})
  return drawing

  async function draw(): Promise<Waveform | null> {
    const [length, start] = await Promise.all([readSeconds(song), preRoll ? readSeconds(preRoll) : 0])
    const share = Math.min(1, (length - Math.floor(start)) / seconds)
    if (!(share > 0)) return null
    const picture = `${folder}/waveform-${type}.png`
    // FFmpeg makes none.
    await makeFolder(folder)
    const isDrawn = await executeWithArguments([
      ...['-ss', String(Math.floor(start)), '-to', String(Math.floor(start) + seconds), '-i', song],
      ...['-filter_complex', drawSound(share), '-update', 'true', '-frames:v', '1', '-y', picture],
    ])
    return isDrawn ? { address: freshAddress(picture, number), share } : null
  }
}

/** 0 for a file that is gone, or is no film or song. */
const readSeconds = async (path: string) => Number(await getVideoDuration(path)) || 0

/** In one colour: a stereo song would have grey spots. Without its peaks a wave would hardly be seen. */
const drawSound = (share: number) =>
  `aformat=channel_layouts=mono,compand,showwavespic=s=${Math.ceil(SIZE.width * share)}x${SIZE.height}` +
  `:filter=peak:colors=${light_theme.video_effects_timeline_audiowave_color}`

// Films that show page after page.
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { type Card, type Look, type Pages, svg } from '../looks/drawing.ts'
import type { Beats } from './beats.ts'
import {
  type Camera,
  colours,
  eased,
  even,
  type Frame,
  lastPicture,
  type Medium,
  RATE,
  repeated,
  within,
} from './camera.ts'
import { paginate } from './layout.ts'

type Laid = Medium & Card

/** Filters that lay media on a page's drawing, which is the first input of its scene. The result is [new]. */
function compose(page: number, media: readonly Laid[]) {
  const graph = [`[${page}:v]scale=${colours},format=yuv420p[page]`]
  let last = '[page]'
  const lay = (wanted: boolean) => {
    for (const [index, { isClip, x, y, width, height, angle }] of media.entries()) {
      if (isClip !== wanted) continue
      const input = page + 1 + index
      const size = `scale=${width}:${height}`
      const shown = isClip ? `${size},setsar=1,fps=${RATE},setpts=PTS-STARTPTS` : `${size}:${colours},setsar=1`
      const turn = (angle * Math.PI) / 180
      // Two more points of paper around it keep turned edges smooth.
      const turned = `,format=rgba,pad=iw+4:ih+4:2:2:white,rotate=${turn}:c=none:ow=rotw(${turn}):oh=roth(${turn})`
      graph.push(
        `[${input}:v]${shown}${angle ? turned : ''}[medium${input}]`,
        `${last}[medium${input}]overlay=${x + width / 2}-w/2:${y + height / 2}-h/2[laid${input}]`,
      )
      last = `[laid${input}]`
    }
  }
  // Photos are laid once, and the page with them is repeated below the clips.
  lay(false)
  graph.push(`${last}${repeated}[film]`)
  last = '[film]'
  lay(true)
  return [...graph, `${last}null[new]`]
}

const pan = ({ width, height }: Frame) =>
  `[old][new]hstack,crop=${width}:${height}:'${width}*${eased(0, 0.9)}':0[scene]`

/** How a page follows the one before: filters from [old] and [new] to [scene]. */
const moves = {
  pan,
  roll: (frame: Frame) =>
    frame.height > frame.width
      ? `[old][new]vstack,crop=${frame.width}:${frame.height}:0:'${frame.height}*${eased(0, 0.9)}'[scene]`
      : pan(frame),
  turn: ({ width, height }: Frame) =>
    `[old]scale='max(2,2*round(${width / 2}*cos(PI/2*${eased(0, 1)})))':${height}:eval=frame[leaf];[new][leaf]overlay=0:0:enable='lt(t,1)'[scene]`,
}

/** Pages come at once and a little too large, as if the beat had pushed them. */
function push({ width, height }: Frame) {
  const size = `(1+0.07*pow(1-clip(t/0.3,0,1),2))`
  const grown = `scale='2*round(${width / 2}*${size})':'2*round(${height / 2}*${size})':eval=frame`
  return `[new]split[under][over];[over]${grown}[grown];[under][grown]overlay=(W-w)/2:(H-h)/2[scene]`
}

export async function filmPages(
  { shoot }: Camera,
  look: Look & Pages,
  media: readonly Medium[],
  frame: Frame,
  folder: string,
  beats: Beats,
) {
  const { width, height, unit, pace } = frame
  const { move, tilt = 0, border } = look
  // Turned corners reach further.
  const gap = (1.5 + 0.45 * tilt) * unit
  const [side, foot] = [border[0] * unit, border[1] * unit]
  const pages = paginate(media, look.most, within(look.area, frame), { side: side + gap, foot: foot + gap })
  let until = 0
  for (const [number, { shown, pictures }] of pages.entries()) {
    const laid = pictures.flatMap((box, index): Laid[] => {
      const medium = shown[index]
      if (!medium) return []
      const [x, y, width, height] = [even(box.x), even(box.y), even(box.width), even(box.height)]
      // Clips hang straight: each of their pictures would have to be turned.
      const angle = medium.isClip ? 0 : tilt * ((number + index) % 2 ? 1 : -1)
      return [{ ...medium, x, y, width, height, angle }]
    })
    const cards = laid.map(({ x, y, width, height, angle }) => ({
      x: x - side,
      y: y - side,
      width: width + 2 * side,
      height: height + side + foot,
      angle,
    }))
    const drawing = { file: 'page.svg', isClip: false }
    await writeFile(join(folder, drawing.file), svg(width, height, look.drawPage({ ...frame, number, cards })))

    until += pace * Math.max(look.seconds, ...shown.map(({ seconds }) => seconds))
    if (move === 'beat') {
      until = beats.first + Math.max(1, Math.round((until - beats.first) / beats.every)) * beats.every
      await shoot([drawing, ...laid], [...compose(0, laid), push(frame)], until)
    } else if (number === 0) await shoot([drawing, ...laid], [...compose(0, laid), '[new]null[scene]'], until)
    else {
      const graph = [`[0:v]${repeated}[old]`, ...compose(1, laid), moves[move](frame)]
      await shoot([lastPicture, drawing, ...laid], graph, until)
    }
  }
}

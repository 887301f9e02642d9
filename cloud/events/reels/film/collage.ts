// Films in which each medium is shown large and then flies to its place, until all are there.
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { type Collage, type Look, svg } from '../looks/drawing.ts'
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
import { arrange, type Box, fit } from './layout.ts'

/** Seconds for which the collage stays when it is full. */
const REST = 3.5

const middle = ({ x, y, width, height }: Box) => ({ x: x + width / 2, y: y + height / 2 })

export async function filmCollage(
  { shoot }: Camera,
  look: Look & Collage,
  media: readonly Medium[],
  frame: Frame,
  folder: string,
) {
  const { width, height, unit, pace } = frame
  const edge = even(look.border[0] * unit)
  const around = edge + 0.4 * unit
  const { pictures } = arrange(media, within(look.area, frame), { side: around, foot: around })
  const drawing = { file: 'page.svg', isClip: false }
  await writeFile(join(folder, drawing.file), svg(width, height, look.drawPage(frame)))
  let until = 0
  for (const [index, place] of pictures.entries()) {
    const medium = media[index]
    if (!medium) continue
    const { ratio, seconds, isClip } = medium
    const room = fit(ratio, within([0.06, 0.06, 0.94, 0.94], frame))
    // Of just the size that it has anyway, it needs no scaling while it rests.
    const large = { ...room, width: even(room.width), height: even(room.height) }
    const stay = pace * Math.max(look.seconds, seconds)
    const way = eased(stay - 0.6, 0.5)
    const between = (from: number, to: number) => `(${from}+(${to - from})*${way})`
    const grown = index ? '(1-0.25*pow(1-clip((t+0.03)/0.2,0,1),2))' : '1'
    const sizeBetween = (from: number, to: number) => `'2*round(${grown}*${between(from + 2 * edge, to + 2 * edge)}/2)'`
    const size = `${sizeBetween(large.width, place.width)}:${sizeBetween(large.height, place.height)}`
    const [from, to] = [middle(large), middle(place)]
    const picture = [
      `scale=${large.width}:${large.height}${isClip ? '' : `:${colours}`},setsar=1`,
      `pad=iw+${2 * edge}:ih+${2 * edge}:${edge}:${edge}:white,format=yuv420p`,
    ].join()
    until += stay + (index === media.length - 1 ? REST : 0)
    await shoot(
      [index ? lastPicture : drawing, medium],
      [
        // While a picture is large, the others step back.
        `[0:v]${index ? '' : `scale=${colours},format=yuv420p,`}split=3[a][b][c];[a]${repeated}[before];[b]${repeated}[after]`,
        `[c]drawbox=color=${look.veil}:t=fill,${repeated}[veiled];[before][veiled]xfade=fade:duration=0.25:offset=0[quiet]`,
        `[quiet][after]xfade=fade:duration=0.5:offset=${stay - 0.6}[old]`,
        `[1:v]${isClip ? `fps=${RATE},setpts=PTS-STARTPTS,${picture}` : `${picture},${repeated}`},scale=${size}:eval=frame[new]`,
        `[old][new]overlay='${between(from.x, to.x)}-w/2':'${between(from.y, to.y)}-h/2'[scene]`,
      ],
      until,
    )
  }
}

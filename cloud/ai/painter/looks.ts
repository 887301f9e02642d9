// How guests' photos look in each style. Filters that only reduce colours show little on drawn guests.
import * as frames from './frames.ts'
import type { Size } from './paint.ts'
import type { Window } from './svg.ts'

export type Look = {
  /** What FFmpeg makes of the photo. */
  filter?: (size: Size) => string
  /** What is drawn over it. */
  frame?: (width: number, height: number) => string
  /** Where the photo shows, if it doesn't fill the picture. */
  window?: Window | ((size: Size) => Window)
}

const chain = (...filters: string[]) => filters.join(',')
const graph = (...chains: string[]) => chains.join(';')

/** Thick lines where colours meet, white on black. */
const lines = (low: number, high: number) =>
  `format=gray,gblur=1.4,edgedetect=low=${low}:high=${high},lutyuv=y='if(gt(val,6),255,0)',dilation,gblur=0.7`

/** Maps brightness to colours, the darkest first. */
function tones(...colors: [string, string, string, string]) {
  const channel = (at: number) => {
    const [a, b, c, d] = colors.map((color) => Number.parseInt(color.slice(at, at + 2), 16))
    return `'if(lt(val,58),${a},if(lt(val,112),${b},if(lt(val,178),${c},${d})))'`
  }
  return `lutrgb=r=${channel(0)}:g=${channel(2)}:b=${channel(4)}`
}

function squares({ width, height }: Size, count: number) {
  const { across, down } = frames.grid(width, height, count)
  return `scale=${across}:${down}:flags=area,scale=${width}:${height}:flags=neighbor`
}

export const looks = {
  comic: {
    filter: () =>
      graph(
        'split[plain][copy]',
        `[copy]${lines(0.06, 0.14)},negate,format=gbrp[ink]`,
        // Steps of brightness alone: those of each colour would turn skin green.
        "[plain]bilateral=sigmaS=5:sigmaR=0.12,hue=s=1.7,eq=contrast=1.15:gamma=1.15,format=yuv444p,lutyuv=y='round(val/36)*36+8',format=gbrp[flat]",
        '[flat][ink]blend=all_mode=multiply',
      ),
    frame: frames.comic,
  },
  knitted: {
    filter: (size) => chain('hue=s=1.5', 'eq=contrast=1.15:gamma=1.1', squares(size, frames.STITCHES)),
    frame: frames.knitted,
  },
  marble: {
    filter: () =>
      chain(
        'format=gray,eq=contrast=1.15,gblur=0.8',
        "convolution='-4 -2 0 -2 1 2 0 2 4'",
        "lutyuv=y='108+val*0.55'",
        'format=gbrp,colorbalance=rm=-0.03:bm=0.06',
      ),
    frame: frames.marble,
    window: { x: 0.12, y: 0.07, width: 0.76, height: 0.82 },
  },
  neon: {
    filter: ({ width, height }) =>
      graph(
        `${lines(0.05, 0.12)},format=gbrp[lines]`,
        `gradients=s=${width}x${height}:n=3:c0=0xFF7AC6:c1=0xFFC34D:c2=0x6FE7F2:x0=0:y0=0:x1=${width - 1}:y1=${height - 1}:duration=1,format=gbrp[colors]`,
        '[lines][colors]blend=all_mode=multiply,split[tubes][copy]',
        "[copy]gblur=12,lutrgb='min(val*1.7,255)':'min(val*1.7,255)':'min(val*1.7,255)'[glow]",
        "[tubes][glow]blend=all_mode=screen,lutrgb='max(val,30)':'max(val,23)':'max(val,68)'",
      ),
    frame: frames.neon,
  },
  pencil: {
    filter: () =>
      graph(
        'format=gray,split=3[light][copy][edges]',
        '[copy]negate,gblur=10[soft]',
        '[soft][light]blend=all_mode=dodge[sketch]',
        `[edges]${lines(0.08, 0.18)},lutyuv=y='255-val*0.7'[ink]`,
        "[sketch][ink]blend=all_mode=multiply,lutyuv=y='val*val/255',format=gbrp,lutrgb='58+val*0.77':'60+val*0.74':'80+val*0.6'",
      ),
    frame: frames.pencil,
  },
  pixels: {
    filter: (size) => chain('hue=s=1.6', 'eq=contrast=1.2', squares(size, 64)),
    frame: frames.pixels,
  },
  card: {
    filter: () => graph('hue=s=1.2,split[one][two]', '[two]hflip,vflip[other]', '[one][other]vstack'),
    frame: frames.card,
    window: frames.inCard,
  },
  pop: {
    filter: () =>
      graph(
        // Blue tells light skins from light walls.
        'scale=iw/2:ih/2,split[plain][copy]',
        `[copy]${lines(0.1, 0.22)},negate,format=gbrp,split=4[i][j][k][l]`,
        '[plain]colorchannelmixer=.2:.3:.5:0:.2:.3:.5:0:.2:.3:.5:0,split=4[a][b][c][d]',
        `[a]${tones('212969', 'F05941', 'F9B233', 'FFF3DC')}[aa];[aa][i]blend=all_mode=multiply[e]`,
        `[b]${tones('6D2B6A', '2E9E9A', '8FD3E8', 'FFFFFF')}[bb];[bb][j]blend=all_mode=multiply[f]`,
        `[c]${tones('174634', '7752FE', 'F98370', 'FFE7B0')}[cc];[cc][k]blend=all_mode=multiply[g]`,
        `[d]${tones('2A2058', 'F05941', '54B385', 'FFF3DC')}[dd];[dd][l]blend=all_mode=multiply[h]`,
        '[e][f]hstack[top]',
        '[g][h]hstack[bottom]',
        '[top][bottom]vstack',
      ),
  },
  stamp: {
    // One ink, as engraved.
    filter: () =>
      graph(
        'format=gray,eq=contrast=1.1,split[plain][copy]',
        `[copy]${lines(0.1, 0.2)},lutyuv=y='255-val*0.6'[ink]`,
        "[plain][ink]blend=all_mode=multiply,format=gbrp,lutrgb='42+val*0.8':'32+val*0.8':'88+val*0.55'",
      ),
    frame: frames.stamp,
    window: { x: 0.13, y: 0.1, width: 0.74, height: 0.8 },
  },
  wreath: {
    filter: () => 'eq=gamma=1.3,colorchannelmixer=.34:.5:.14:0:.3:.46:.12:0:.24:.38:.1:0',
    frame: frames.wreath,
    window: frames.inWreath,
  },
} satisfies Record<string, Look>
export type LookName = keyof typeof looks

export const toyBox = (box: { title: string; color: string }): Look => ({
  filter: () => 'hue=s=1.25,eq=contrast=1.08',
  frame: frames.toyBox(box),
  window: frames.inBox,
})

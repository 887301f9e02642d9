// How guests' photos look in each style. Filters that only reduce colours show little on drawn guests.
import type { Size } from '../paint.ts'
import * as frames from './frames.ts'
import type { Window } from './svg.ts'

export type Look = {
  /** What FFmpeg makes of the photo. */
  filter: (size: Size) => string
  /** What is drawn over it. */
  frame?: (width: number, height: number) => string
  /** Where the photo shows, if it doesn't fill the picture. */
  window?: Window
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
        "[plain]bilateral=sigmaS=5:sigmaR=0.12,hue=s=1.6,eq=contrast=1.2:gamma=1.15,format=gbrp,lutrgb='round(val/42)*42':'round(val/42)*42':'round(val/42)*42'[flat]",
        '[flat][ink]blend=all_mode=multiply',
      ),
    frame: frames.comic,
  },
  knitted: {
    filter: (size) => chain('hue=s=1.4', 'eq=contrast=1.15', squares(size, frames.STITCHES)),
    frame: frames.knitted,
  },
  marble: {
    filter: () =>
      chain(
        'format=gray,eq=contrast=1.15,gblur=0.8',
        "convolution='-3 -1 0 -1 1 1 0 1 3'",
        "lutyuv=y='92+val*0.62'",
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
    filter: () =>
      graph('crop=iw:ih/2:0:ih*0.03,hue=s=1.2,split[one][two]', '[two]hflip,vflip[other]', '[one][other]vstack'),
    frame: frames.card,
    window: { x: 0.17, y: 0.12, width: 0.66, height: 0.76 },
  },
  pop: {
    filter: () =>
      graph(
        // Blue tells light skins from light walls.
        'scale=iw/2:ih/2,colorchannelmixer=.2:.3:.5:0:.2:.3:.5:0:.2:.3:.5:0,split=4[a][b][c][d]',
        `[a]${tones('212969', 'F05941', 'F9B233', 'FFF3DC')}[e]`,
        `[b]${tones('6D2B6A', '2E9E9A', '8FD3E8', 'FFFFFF')}[f]`,
        `[c]${tones('174634', '7752FE', 'F98370', 'FFE7B0')}[g]`,
        `[d]${tones('2A2058', 'F05941', '54B385', 'FFF3DC')}[h]`,
        '[e][f]hstack[top]',
        '[g][h]hstack[bottom]',
        '[top][bottom]vstack',
      ),
  },
  stamp: {
    filter: () => 'hue=s=0.5,eq=contrast=1.15,colorbalance=rm=-0.1:gm=0.05:bm=0.08',
    frame: frames.stamp,
    window: { x: 0.13, y: 0.1, width: 0.74, height: 0.8 },
  },
  wreath: {
    filter: () => 'colorchannelmixer=.34:.5:.14:0:.3:.46:.12:0:.24:.38:.1:0',
    frame: frames.wreath,
    window: { x: 0.13, y: 0.13, width: 0.74, height: 0.74 },
  },
  sunset: { filter: () => 'format=gray,format=gbrp,pseudocolor=preset=magma' },
} satisfies Record<string, Look>

export const toyBox = (box: { title: string; color: string }): Look => ({
  filter: () => 'hue=s=1.25,eq=contrast=1.08',
  frame: frames.toyBox(box),
  window: frames.inBox,
})

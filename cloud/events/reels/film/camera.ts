import { rename } from 'node:fs/promises'
import { join } from 'node:path'
import type { FFmpeg } from './ffmpeg.ts'
import type { Box, Shape } from './layout.ts'

/** Pictures a second. */
export const RATE = 30

/** A photo, a clip or a card with words, as a film shows it. */
export type Medium = Shape & {
  file: string
  isClip: boolean
  /** For which a clip is shown; 0 of what stands still. */
  seconds: number
}

export type Frame = {
  width: number
  height: number
  /** A hundredth of the shorter side. */
  unit: number
  /** By which all times are multiplied. */
  pace: number
}

export type Camera = ReturnType<typeof openCamera>

/** What the last scene ended with, for the next one. */
export const lastPicture = { file: 'last.nut', isClip: false }

/** Films scene after scene in a folder, each in a run of its own: all in one graph took 1.6 GB. */
export function openCamera(ffmpeg: FFmpeg, folder: string, quality: number) {
  const scenes: string[] = []
  let frames = 0
  return {
    scenes,
    seconds: () => frames / RATE,

    /** `graph` makes [scene] from the inputs. The scene lasts until the film has so many seconds. */
    async shoot(inputs: readonly Pick<Medium, 'file' | 'isClip'>[], graph: readonly string[], until: number) {
      const length = Math.round(until * RATE) - frames
      const name = `scene${scenes.length}.mp4`
      const end = `[scene]trim=end_frame=${length},format=yuv420p,split[film][rest];[rest]select=eq(n\\,${length - 1})[last]`
      // Short clips begin again.
      const files = inputs.flatMap(({ file, isClip }) => [
        ...(isClip ? ['-stream_loop', '-1'] : []),
        ...['-threads', '1', '-i', file],
      ])
      const film = ['-c:v', 'libx264', '-preset', 'veryfast', '-threads', '4', '-crf', `${quality}`]
      const tags = ['-colorspace', 'bt709', '-color_primaries', 'bt709', '-color_trc', 'bt709', '-color_range', 'tv']
      await ffmpeg(
        [
          ...[...files, '-filter_complex', [...graph, end].join(';')],
          ...['-map', '[film]', ...film, ...tags, name],
          ...['-map', '[last]', '-c:v', 'rawvideo', '-frames:v', '1', 'next.nut'],
        ],
        folder,
      )
      await rename(join(folder, 'next.nut'), join(folder, lastPicture.file))
      scenes.push(name)
      frames += length
    },
  }
}

/** Part of a move that is done, from 0 to 1, as FFmpeg calculates it for every picture: slow, fast, slow. */
export function eased(begin: number, length: number) {
  const part = `clip((t-${begin})/${length},0,1)`
  return `(${part}*${part}*(3-2*${part}))`
}

export const even = (size: number) => 2 * Math.round(size / 2)

/** Options of "scale" for pictures, whose colours are not those of films. */
export const colours = 'out_color_matrix=bt709:out_range=tv'

/** Filters that make a film of one picture. */
export const repeated = `loop=-1:1:0,settb=1/${RATE},setpts=N,fps=${RATE}`

/** A part of the frame: left, top, right and bottom, from 0 to 1. */
export type Area = readonly [left: number, top: number, right: number, bottom: number]

export const within = ([left, top, right, bottom]: Area, { width, height }: Frame): Box => ({
  x: left * width,
  y: top * height,
  width: (right - left) * width,
  height: (bottom - top) * height,
})

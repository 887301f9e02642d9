import { execFile } from 'node:child_process'
import { copyFile, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'

/** An entry of a template. What isn't said about its place and look, the service chooses. */
export type Caption = {
  type: string
  options?: {
    text?: string
    centerX?: number
    centerY?: number
    /** Longer texts get smaller letters. */
    width?: number
    fontSize?: number
    /** Such as "#3F5743". */
    color?: string
  }
}

// Machines differ in the fonts that they have.
const font = createRequire(import.meta.url).resolve('@fontsource/caveat/files/caveat-latin-400-normal.woff')
/** How wide its letters are, for their height. */
const LETTER = 0.42

/** Writes texts on a PNG, and answers the new one. */
export async function writeOn(picture: Buffer, captions: readonly Caption[]) {
  const folder = await mkdtemp(join(tmpdir(), 'captions-'))
  try {
    await copyFile(font, join(folder, 'font'))
    await writeFile(join(folder, 'picture'), picture)
    const filters = ['format=rgba']
    for (const { type, options = {} } of captions) {
      if (type !== 'text' || !options.text?.trim()) continue
      // From a file, no character can have a meaning for FFmpeg.
      const file = `text${filters.length}`
      await writeFile(join(folder, file), options.text)
      filters.push(`drawtext=fontfile=font:textfile=${file}:expansion=none:${describe(options)}`)
    }
    const args = ['-v', 'error', '-f', 'png_pipe', '-i', 'picture', '-vf', filters.join(), '-f', 'image2pipe']
    const { stdout } = await promisify(execFile)('ffmpeg', [...args, '-c:v', 'png', '-'], {
      cwd: folder,
      encoding: 'buffer',
      maxBuffer: 100_000_000,
    })
    return stdout
  } finally {
    await rm(folder, { recursive: true })
  }
}

function describe({ text = '', centerX, centerY, width, fontSize, color = '' }: NonNullable<Caption['options']>) {
  const size = Math.min(Number(fontSize) || 80, (Number(width) || 1000) / (LETTER * text.length))
  const x = Number(centerX) || 'w/2'
  const y = Number(centerY) || 'h*0.9'
  const fontcolor = /^#[0-9a-f]{6}$/i.test(color) ? color : 'black'
  return `fontsize=${size}:fontcolor=${fontcolor}:x=${x}-text_w/2:y=${y}-text_h/2`
}

// Films a preview of each look of show reels in each format, with drawn guests: node assets/reels/make.mjs
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'

const at = (name) => fileURLToPath(new URL(name, import.meta.url))
const load = async (path) => (await runnerImport(at(`../../cloud/events/reels/${path}`))).module
const { looks } = await load('looks.ts')
const { formats, makeReel } = await load('film/makeReel.ts')
const { openFFmpeg } = await load('film/ffmpeg.ts')

const folder = mkdtempSync(join(tmpdir(), 'previews-'))
const ffmpeg = openFFmpeg(join(folder, 'fonts'), new AbortController().signal)

/** Photos of several shapes, and a strip. */
async function drawGuests() {
  const draw = async (name, guests, filter) => {
    const files = guests.flatMap((guest) => ['-i', at(`../art/guests/${guest}.png`)])
    await ffmpeg([...files, '-filter_complex', filter, name], folder)
    return name
  }
  const frames = [0, 1, 2].map(
    (input) => `[${input}]crop=1440:1080,scale=720:540,pad=780:570:30:30:white[frame${input}]`,
  )
  const strip = `${frames.join(';')};[frame0][frame1][frame2]vstack=3,pad=780:2000:0:0:white`
  return [
    at('../art/guests/friends.png'),
    await draw('couple.png', ['couple'], 'crop=810:1080'),
    await draw('strip.png', ['friends', 'kids', 'family'], strip),
    await draw('kids.png', ['kids'], 'crop=1440:1080'),
    at('../art/guests/family.png'),
  ]
}

const media = await drawGuests()
const coding = [
  ...['-c:v', 'libx264', '-preset', 'veryslow', '-tune', 'animation', '-crf', '29'],
  // Pages move further from picture to picture than is usually looked for, which made some films five times as large.
  ...['-me_range', '64', '-movflags', '+faststart'],
]
for (const format of formats) {
  rmSync(at(format), { recursive: true, force: true })
  mkdirSync(at(format))
  for (const look of looks) {
    const film = await makeReel(ffmpeg, folder, { ...look.sample, look, format, media, size: 480, quality: 12 })
    // They play without sound.
    await ffmpeg(['-i', film, '-an', ...coding, at(`${format}/${look.name}.mp4`)], folder)
  }
}
rmSync(folder, { recursive: true })

// What an operator sends with an order. It is looked at right away, so that the booth can tell them when it is of no use.
import { execFile } from 'node:child_process'
import { writeFile } from 'node:fs/promises'
import { promisify } from 'node:util'
import { runFFmpeg } from '../../ffmpeg.ts'

/** Playlists are no sound: they could name any file of this machine. */
const sounds = 'mp3,mov,wav,ogg,flac,aac,asf,amr,aiff,matroska'

/** Keeps a picture as a PNG. False when it is none. */
export async function keepPicture(file: File, path: string) {
  const content = file.type.includes('svg') ? await file.text() : new Uint8Array(await file.arrayBuffer())
  const picture = await runFFmpeg('scale=800:800:force_original_aspect_ratio=decrease', 'png', content)
  if (picture) await writeFile(path, picture)
  return Boolean(picture)
}

/** Keeps a song as it is. False when its first second can't be heard. */
export async function keepSound(file: File, path: string) {
  await writeFile(path, file.stream())
  const heard = ['-t', '1', '-map', '0:a:0', '-f', 's16le', '-']
  const args = ['-nostdin', '-v', 'error', '-format_whitelist', sounds, '-i', path, ...heard]
  return promisify(execFile)('ffmpeg', args, { encoding: 'buffer', maxBuffer: 10_000_000 }).then(
    ({ stdout }) => stdout.length > 0,
    () => false,
  )
}

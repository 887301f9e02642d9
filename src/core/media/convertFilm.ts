// Makes films of any kind playable for the browser, as phones film in forms that it doesn't know.
import { executeWithArguments, getTransfer } from './ffmpeg.ts'

/** In pixels. No display of a booth is longer. */
const LONGEST = 1920
const HIGHEST_RATE = 30
/** It works beside a session. */
const THREADS = '2'

const smaller = `fps='min(source_fps,${HIGHEST_RATE})',scale='min(${LONGEST},iw)':'min(${LONGEST},ih)':force_original_aspect_ratio=decrease:force_divisible_by=2`

/** A display without HDR would show such a film grey and flat. What is white on paper has 203 nits there. */
const fromHDR = (transfer: string) =>
  [
    `zscale=tin=${transfer}:min=2020_ncl:pin=2020:rin=limited:t=linear:npl=203`,
    'format=gbrpf32le',
    'zscale=p=709',
    'tonemap=mobius:param=0.5',
    'zscale=t=709:m=709:r=limited',
  ].join()

const isHDR = (transfer?: string) => transfer === 'arib-std-b67' || transfer === 'smpte2084'

/** Filters that a film in HDR needs first; nothing for any other. The colours of a large one would take too long. */
export async function findHDRFilters(film: string) {
  const transfer = await getTransfer(film)
  return transfer && isHDR(transfer) ? `${smaller},${fromHDR(transfer)}` : undefined
}

/** Writes a film that the browser plays, as it is shown: upright, and with its sound. Answers whether it is there. */
export async function convertFilm(film: string, output: string) {
  const graph = `${(await findHDRFilters(film)) ?? smaller},format=yuv420p`
  // Phones add tracks of other kinds, also to the sound.
  const tracks = ['-map', '0:V:0', '-map', '0:a:0?']
  const picture = ['-vf', graph, '-filter_threads', THREADS, '-c:v', 'libx264', '-preset', 'veryfast', '-crf', '21']
  const sound = ['-c:a', 'aac', '-ac', '2']
  const form = ['-threads', THREADS, '-movflags', '+faststart', '-f', 'mp4', '-y', output]
  return executeWithArguments(
    ['-threads', THREADS, '-i', film, ...tracks, ...picture, ...sound, ...form],
    undefined,
    true,
  )
}

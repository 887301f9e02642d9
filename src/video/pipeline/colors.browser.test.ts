/*
 * Encodes a synthetic scene with FFmpeg, once with colour tags and once without, and sends it with
 * a half-transparent frame through all of `ProcessVideo`. A video element then shows the finished
 * film at half a second. One pixel under the frame's opaque half and one of the scene must have
 * kept their colours.
 */
import { expect, test } from 'vitest'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import { externalCache, fileAddress } from '../../platform/files.ts'
import { type Color, colorAt } from '../../test/colors.ts'
import { ProcessVideo } from './ProcessVideo.ts'

const coral: Color = [249, 131, 112]
const shirt: Color = [31, 138, 156]
const toHex = (color: Color) => `0x${color.map((part) => part.toString(16).padStart(2, '0')).join('')}`

const filmed = (matrix: string, range: string) =>
  ['-colorspace', '-color_primaries', '-color_trc'].flatMap((option) => [option, matrix]).concat('-color_range', range)

test.each<[string, string, string[]]>([
  ['a camera that tells nothing of its colours', 'smpte170m:out_range=tv,format=yuv420p', []],
  ['a GoPro', 'bt709:out_range=pc,format=yuvj420p', filmed('bt709', 'pc')],
])('guests and their frame keep their colours in a film of %s', async (name, matrix, form) => {
  const [clip, frame] = [`${externalCache}/${name}.mp4`, `${externalCache}/frame.png`]
  // Cropped to 9:16 around its middle, the scene grows by 1920 / 1080, so the point 500, 1450 of
  // the film comes from about 937, 816 here, inside the box.
  const guests = `testsrc2=s=1920x1080:d=1,format=gbrp,drawbox=x=700:y=600:w=500:h=400:color=${toHex(shirt)}:t=fill`
  const source = ['-f', 'lavfi', '-i', `${guests},scale=out_color_matrix=${matrix}`, '-f', 'lavfi', '-i', 'sine=d=1']
  expect(await executeWithArguments([...source, ...form, '-y', clip])).toBe(true)
  const half = `color=${toHex(coral)}:s=1080x960,format=rgba,pad=1080:1920:color=white@0`
  expect(await executeWithArguments(['-f', 'lavfi', '-i', half, '-frames:v', '1', '-y', frame])).toBe(true)
  const { path } = await new ProcessVideo({
    params: { sessionType: 'video', template: { width: 1080, height: 1920 }, overlayURL: frame },
    preferences: defaultPreferences,
    fileName: `${name}.mp4`,
    folder: `${externalCache}/guest`,
    signal: new AbortController().signal,
    say: () => {},
  }).ofRecording(clip)

  const film = document.createElement('video')
  film.src = fileAddress(path)
  film.muted = true
  film.currentTime = 0.5
  await new Promise((resolve) => film.addEventListener('seeked', resolve))
  // `addFrame` goes on without a frame when the overlay fails, so `ofRecording` succeeds even
  // then; only this pixel tells.
  expectColor(colorAt(film, 500, 400), coral)
  expectColor(colorAt(film, 500, 1450), shirt)
})

/** Other colours of the same film would be ten steps away. */
function expectColor(seen: Color, color: Color) {
  // With whole numbers, 249 passes from 245 to 253. A missing channel counts as 0.
  for (const [channel, value] of color.entries())
    expect(Math.abs((seen[channel] ?? 0) - value), `${seen}`).toBeLessThan(5)
}

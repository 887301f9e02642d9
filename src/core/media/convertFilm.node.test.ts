import { expect, test } from 'vitest'
import { probe } from '../../platform/ffmpeg.ts'
import { externalCache } from '../../platform/files.ts'
import { convertFilm } from './convertFilm.ts'
import { executeWithArguments } from './ffmpeg.ts'

const film = `${externalCache}/phone.mov`
const copy = `${externalCache}/copy.mp4`
const turned = `${externalCache}/turned.mov`

async function makeFilm(size: string, rate: number) {
  const inputs = ['-f', 'lavfi', '-i', `testsrc2=s=${size}:r=${rate}:d=0.1`, '-f', 'lavfi', '-i', 'sine=d=0.1']
  const form = ['-c:v', 'libx265', '-preset', 'ultrafast', '-pix_fmt', 'yuv420p10le', '-c:a', 'aac']
  expect(await executeWithArguments([...inputs, ...form, '-y', film])).toBe(true)
}

async function describe(path: string) {
  const report = await probe(path)
  const streams = report.ok ? JSON.parse(report.output).streams : []
  return streams.map((stream: Record<string, unknown>) =>
    [stream.codec_name, stream.width, stream.height, stream.pix_fmt, stream.avg_frame_rate].join(' ').trim(),
  )
}

test.each([
  ['a large film', '2560x1440', 60, 'h264 1920 1080 yuv420p 30/1', 'h264 1080 1920 yuv420p 30/1'],
  ['a small one', '642x362', 25, 'h264 642 362 yuv420p 25/1', 'h264 362 642 yuv420p 25/1'],
])('%s becomes no larger than needed, with its sound, and stands upright', async (_, size, rate, lying, upright) => {
  await makeFilm(size, rate)
  expect(await convertFilm(film, copy)).toBe(true)
  expect(await describe(copy)).toEqual([lying, 'aac    0/0'])
  await executeWithArguments(['-i', film, '-c', 'copy', '-metadata:s:v', 'rotate=90', '-y', turned])
  expect(await convertFilm(turned, copy)).toBe(true)
  expect(await describe(copy)).toEqual([upright, 'aac    0/0'])
})

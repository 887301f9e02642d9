import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { probe } from '../../platform/ffmpeg.ts'
import { copy, exists, externalCache, externalFiles, write } from '../../platform/files.ts'
import { debugLog } from '../log/debugLog.ts'
import {
  cancelAll,
  executeWithArguments,
  getVideoBitRatio,
  getVideoDuration,
  getVideoResolution,
  hasSound,
  resizeImageToJPG,
} from './ffmpeg.ts'

vi.mock('../log/debugLog.ts', () => ({ debugLog: vi.fn() }))
vi.mock('../../platform/ffmpeg.ts', { spy: true })

const clip = `${externalCache}/clip, 1:2.mp4`
const picture = `${externalFiles}/picture.png`

beforeAll(async () => {
  const source = ['-f', 'lavfi', '-i', 'testsrc=d=1:s=64x48:r=10']
  expect(await executeWithArguments([...source, '-pix_fmt', 'yuv420p', clip])).toBe(true)
  expect(await executeWithArguments([...source, '-frames:v', '1', picture])).toBe(true)
})
beforeEach(() => vi.clearAllMocks())

test('answers false where FFmpeg would ask a question, and logs the given arguments with its reason', async () => {
  const args = ['-f', 'lavfi', '-i', 'testsrc=d=1', picture]
  expect(await executeWithArguments(args)).toBe(false)
  const line = `Execution with arguments failed. Arguments: -f,lavfi,-i,testsrc=d=1,${picture}. Reason: `
  expect(vi.mocked(debugLog).mock.calls).toEqual([[expect.stringMatching(/^[^\n]*already exists[^\n]*$/)]])
  expect(vi.mocked(debugLog).mock.lastCall?.[0].startsWith(line)).toBe(true)
})

test('reads paths inside of filter graphs, and nothing outside of the booth', async () => {
  const graph = `movie=${picture},scale=32:24`
  expect(await executeWithArguments(['-f', 'lavfi', '-i', graph, '-frames:v', '1', `${externalFiles}/small.png`])).toBe(
    true,
  )
  for (const path of ['/etc/hostname', 'file:///etc/hostname', `${externalFiles}/../../../etc/hostname`])
    expect(await executeWithArguments(['-f', 'rawvideo', '-i', path, `${externalFiles}/stolen.png`])).toBe(false)
  expect(debugLog).toHaveBeenLastCalledWith(
    expect.stringMatching(/^Error executing ffmpeg: Error: no file of the booth/),
  )
})

test.each(['Wedding%20day.png', 'Wedding%20Day.png', 'Garden%281%29%20dark.png', 'A%20dog.jpg', 'Ready?%20Go%21.png'])(
  'reads a picture called %s, whatever its kind',
  async (name) => {
    const named = `${externalFiles}/${name}`
    await copy(picture, named)
    expect(await resizeImageToJPG(named, `${externalFiles}/day.jpg`, { width: 32, height: 24 })).toBe(true)
  },
)

const endless = ['-re', '-f', 'lavfi', '-i', 'testsrc', '-f', 'null', '-']

test('a signal ends its own run alone, and none begins after it', async () => {
  const [one, other] = [new AbortController(), new AbortController()]
  const ended = executeWithArguments(endless, one.signal)
  const goesOn = executeWithArguments(endless, other.signal)
  await new Promise((resolve) => setTimeout(resolve, 100))
  one.abort()
  expect(await ended).toBe(false)
  const running = new Promise((resolve) => setTimeout(resolve, 100, 'running'))
  expect(await Promise.race([goesOn, running])).toBe('running')
  other.abort()
  expect(await goesOn).toBe(false)
  expect(await executeWithArguments(endless, one.signal)).toBe(false)
})

test('cancelling ends every run', async () => {
  const runs = [executeWithArguments(endless), executeWithArguments(endless)]
  await new Promise((resolve) => setTimeout(resolve, 100))
  await cancelAll()
  expect(await Promise.all(runs)).toEqual([false, false])
  const line = 'Execution with arguments cancelled. Arguments: -re,-f,lavfi,-i,testsrc,-f,null,-'
  expect(vi.mocked(debugLog).mock.calls).toEqual([[line], [line]])
})

test.each([
  { rotation: 0, width: 64, height: 48 },
  { rotation: 90, width: 48, height: 64 },
  { rotation: 270, width: 48, height: 64 },
  { rotation: 180, width: 64, height: 48 },
])('a clip turned by $rotation is shown $width wide', async ({ rotation, ...size }) => {
  const turned = `${externalCache}/turned.mp4`
  const turn = ['-metadata:s:v', `rotate=${rotation}`]
  await executeWithArguments(['-i', clip, '-c', 'copy', ...turn, turned, '-y'])
  expect(await getVideoResolution(`file://${turned}`)).toEqual(size)

  // What else a camera tells about its film says nothing about how it lay.
  const stereo = `${externalCache}/stereo.mkv`
  await executeWithArguments(['-i', clip, '-c', 'copy', '-metadata:s:v', 'stereo_mode=left_right', stereo, '-y'])
  await executeWithArguments(['-i', stereo, '-c', 'copy', ...turn, '-strict', 'unofficial', turned, '-y'])
  expect(await getVideoResolution(turned)).toEqual(size)
})

test('no playlist leads on to other files, whatever it is called', async () => {
  const [part, song] = [`${externalCache}/part.ts`, `${externalCache}/song.mp3`]
  await executeWithArguments(['-i', clip, part])
  await write(song, '#EXTM3U\n#EXT-X-TARGETDURATION:1\n#EXTINF:1,\npart.ts\n#EXT-X-ENDLIST\n')
  expect(await executeWithArguments(['-i', part, '-f', 'null', '-'])).toBe(true)
  expect(await executeWithArguments(['-i', song, '-f', 'null', '-'])).toBe(false)
})

test('tells how much a clip holds, and whether it can be heard', async () => {
  const song = `${externalCache}/song.wav`
  await executeWithArguments(['-f', 'lavfi', '-i', 'sine=d=1', song])
  expect(await Promise.all([hasSound(clip), getVideoBitRatio(clip)])).toEqual([false, expect.stringMatching(/^\d+$/)])
  expect(await Promise.all([hasSound(song), getVideoBitRatio(song)])).toEqual([
    true,
    expect.stringMatching(/^70\d{4}$/),
  ])
  expect(await Promise.all([hasSound('/kalvion/files/no.mp4'), getVideoBitRatio('/kalvion/files/no.mp4')])).toEqual([
    false,
    undefined,
  ])
})

test('questions at the same time share one report, and later ones see what has changed', async () => {
  const path = `${externalCache}/growing.mp4`
  const film = (seconds: number) =>
    executeWithArguments(['-f', 'lavfi', '-i', `testsrc=d=${seconds}:s=64x48:r=10`, path, '-y'])
  for (const seconds of [1, 2]) {
    await film(seconds)
    expect(await Promise.all([getVideoDuration(path), hasSound(path)])).toEqual([`${seconds}.000000`, false])
  }
  expect(probe).toHaveBeenCalledTimes(2)
})

test('tells a duration, an unknown one and an unreadable file apart', async () => {
  expect(Number(await getVideoDuration(clip))).toBe(1)
  expect(await getVideoDuration(picture)).toBe(0)
  expect(debugLog).not.toHaveBeenCalled()
  const broken = `${externalFiles}/broken.mp4`
  await write(broken, 'no film')
  expect(await getVideoDuration(broken)).toBeUndefined()
  expect(await getVideoResolution(broken)).toBeUndefined()
  expect(vi.mocked(debugLog).mock.calls).toEqual([
    [expect.stringContaining(`Error getting the video duration: ${broken}: Error: `)],
    [expect.stringContaining(`Error getting the video resolution: ${broken}: Error: `)],
  ])
})

test('fills an exact size, over an older file', async () => {
  const target = `${externalFiles}/square.jpg`
  await write(target, 'old')
  expect(await resizeImageToJPG(picture, target, { width: 100, height: 100 })).toBe(true)
  expect(await getVideoResolution(target)).toEqual({ width: 100, height: 100 })
  expect(await exists(target)).toBe(true)
})

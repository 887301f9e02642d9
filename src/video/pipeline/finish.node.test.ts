/*
 * Runs the argument lists for songs, mixes and thumbnails through FFmpeg and measures the results,
 * in tenths of a second for picture and sound. The module mock only spies, so the real functions
 * work until the last test replaces `executeWithArguments`. That replacement stays in force, so
 * tests that need FFmpeg have to come before it.
 */
import { expect, test, vi } from 'vitest'
import { executeWithArguments, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { externalCache } from '../../platform/files.ts'
import { makeClip, watch } from '../../test/films.ts'
import { audioProcessFilter, createVideoThumbnail, mixAudioFiles, trimAudio } from './finish.ts'

vi.mock('../../core/media/ffmpeg.ts', { spy: true })

test.each(['mp3', 'm4a', 'wav'])('a song plays as long as the film, whatever cover it has (%s)', async (ending) => {
  const [song, part] = [`${externalCache}/song.${ending}`, `${externalCache}/part.${ending}`]
  const [cover, film] = [`${externalCache}/cover.jpg`, `${externalCache}/${ending}.mp4`]
  await executeWithArguments(['-f', 'lavfi', '-i', 'testsrc=s=31x31', '-frames:v', '1', '-y', cover])
  // The sine is mapped first and the cover second, as an attached picture. The wav goes without
  // one.
  const covered = ['-i', cover, '-map', '0', '-map', '1', '-c:v', 'copy', '-disposition:v', 'attached_pic']
  const sine = ['-f', 'lavfi', '-i', 'sine=d=5', ...(ending === 'wav' ? [] : covered)]
  expect(await executeWithArguments([...sine, song])).toBe(true)
  expect(await executeWithArguments(trimAudio(song, part, '2.000000'))).toBe(true)
  expect(await executeWithArguments(audioProcessFilter(await makeClip('clip.mp4'), film, part, 500_000))).toBe(true)
  const { picture, sound } = await watch(film)
  // Twenty tenths are two seconds: the song of five was cut to the clip's length.
  expect([picture.length, sound.length]).toEqual([20, 20])
  // The clip itself is still quiet there.
  expect(sound[2]).toBeCloseTo(1, 0)
})

test('the song that guests sing to begins when they heard it', async () => {
  const [clip, song, mix] = [`${externalCache}/quiet.wav`, `${externalCache}/song.wav`, `${externalCache}/mix.mp3`]
  // Silence as the clip's own sound leaves the song as all that can be heard in the mix.
  await executeWithArguments(['-f', 'lavfi', '-i', 'anullsrc', '-t', '2', clip])
  await executeWithArguments(['-f', 'lavfi', '-i', 'sine=d=5', song])
  expect(await executeWithArguments(mixAudioFiles(clip, song, mix, 1000))).toBe(true)
  const film = `${externalCache}/sung.mp4`
  expect(await executeWithArguments(audioProcessFilter(await makeClip('clip.mp4'), film, mix, 500_000))).toBe(true)
  const { sound } = await watch(film)
  // The delay of 1000 ms ends at index 10, so 8 lies before the song and 12 within it.
  expect(sound[8]).toBeLessThan(0.01)
  expect(sound[12]).toBeGreaterThan(0.05)
})

test('a thumbnail shows the middle', async () => {
  const thumbnail = `${externalCache}/second.png`
  expect(await createVideoThumbnail(await makeClip('second.mp4', { seconds: 1 }), thumbnail, 1)).toBe(true)
  expect(await getVideoResolution(thumbnail)).toEqual({ width: 320, height: 569 })

  vi.mocked(executeWithArguments).mockResolvedValue(true).mockClear()
  // Half of 9 is 4.5 and rounds to 5, 0.8 is below 1.2 and gives 0, and 65 for 130 is capped at
  // 59.
  for (const duration of [12.345, 9, 21, 0.8, 130]) await createVideoThumbnail('film', 'picture', duration)
  const times = vi.mocked(executeWithArguments).mock.calls.map(([args]) => args[1])
  expect(times).toEqual(['00:00:06', '00:00:05', '00:00:11', '00:00:00', '00:00:59'])
})

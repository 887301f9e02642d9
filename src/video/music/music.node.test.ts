/*
 * Checks the music library and the waveforms with real files and a real FFmpeg, against a cloud
 * that can be told to fail. The library folder is removed before each test, since downloads stay
 * on disk.
 */
import { beforeEach, expect, test } from 'vitest'
import { executeWithArguments, getVideoResolution } from '../../core/media/ffmpeg.ts'
import {
  assetPath,
  copy,
  copyAsset,
  externalCache,
  externalFiles,
  isSame,
  remove,
  write,
} from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { createWaveform } from './createWaveform.ts'
import { downloadMusic, getMusicFiles } from './downloadMusicLibrary.ts'

const music = `${externalFiles}/music`
const shipped = (name: string) => `packs/assets_us/Audio/${name}.mp3`

beforeEach(async () => {
  await cloud.mend('assets')
  await cloud.mend('events')
  await remove(music)
})

test('the library comes whole or not at all', async () => {
  // Each of these failures has to leave the list empty, even the one with status 200.
  for (const failure of [{ status: 503 }, { status: 200 }, { torn: true }]) {
    await cloud.fail('assets', failure)
    await downloadMusic()
    expect(await getMusicFiles()).toEqual([])
  }
  await cloud.mend('assets')
  // What other files lie there are no songs.
  for (const path of ['notes.txt', 'More/Song.mp3', 'Own.MP3']) await write(`${music}/${path}`, '')
  await downloadMusic()
  const songs = (await getMusicFiles()).map(({ name }) => name)
  // Ten songs of the pack and Own.MP3, whose capital letters do not matter. The text file and the
  // song in a subfolder are not counted.
  expect(songs).toHaveLength(11)
  expect(songs).toEqual(expect.arrayContaining(['Own.MP3', 'Wedding Waltz.mp3']))
})

test('a waveform shows what is heard of a song in the film', async () => {
  const song = `${externalCache}/waltz.mp3`
  const preRoll = `${externalCache}/pre.mp3`
  await copyAsset(shipped('Wedding Waltz'), song)
  expect(await executeWithArguments(['-i', song, '-t', '5.8', preRoll])).toBe(true)
  const draw = async (seconds: number, before = '', path = song) => {
    const drawn = await createWaveform(path, 'video', seconds, before)
    const size = drawn && (await getVideoResolution(`${externalFiles}/waveform/waveform-video.png`))
    return [drawn?.share, size?.width]
  }
  expect(await draw(10)).toEqual([1, 1600])
  // The song lasts about 33 seconds, so it fills 33 / 66 = 0.5 of the film, and 800 of 1600
  // pixels.
  expect(await draw(66)).toEqual([expect.closeTo(0.5, 2), expect.closeTo(800, -2)])
  // The pre-roll of 5.8 seconds counts as 5 whole ones: (33 - 5) / 56 = 0.5. With 5.8 it would be
  // 0.486, too far off for this check.
  expect(await draw(56, preRoll)).toEqual([expect.closeTo(0.5, 2), expect.closeTo(800, -2)])
  // A pre-roll that is gone counts as 0 seconds, and the song is drawn from its start.
  expect(await draw(10, `${externalCache}/gone.mp4`)).toEqual([1, 1600])

  await write(`${externalCache}/none.mp3`, 'no song')
  const nothing = [undefined, undefined]
  // The roles are swapped here: the short file is the song, and it is over long before a pre-roll
  // of 33 seconds ends. The share is negative, so nothing is drawn.
  expect(await draw(10, song, preRoll)).toEqual(nothing)
  expect(await draw(10, '', `${externalCache}/none.mp3`)).toEqual(nothing)
  expect(await draw(10, '', `${externalCache}/gone.mp3`)).toEqual(nothing)
})

test('of waveforms that are asked for at once, only the last one is drawn', async () => {
  const songs = ['Swing Shoes', 'Lounge Hour', 'Wedding Waltz'].map((name) => assetPath(shipped(name)))
  const picture = `${externalFiles}/waveform/waveform-video.png`
  await createWaveform(songs[2] ?? '', 'video', 10, '')
  await copy(picture, `${externalCache}/alone.png`)
  // All three calls raise the counter before the first of them gets its turn, so the first two
  // find a newer number and answer null.
  const drawn = await Promise.all(songs.map((song) => createWaveform(song, 'video', 10, '')))
  expect(drawn.map(Boolean)).toEqual([false, false, true])
  expect(await isSame(picture, `${externalCache}/alone.png`)).toBe(true)
})

/*
 * Checks what getTitle leaves out of a song's path, such as folders, prefixes and repeated endings
 * in either case.
 */
import { expect, test } from 'vitest'
import { getTitle } from './songs.ts'

test.each([
  ['/kalvion/files/music/slomo-Summer Hit.mp3', 'Summer Hit'],
  ['video-Jukebox Party.mp3', ' Party'],
  ['Caf%C3%A9%2FBar.mp3', 'Café%2FBar'],
  ['100%.mp3', '100%'],
  ['slomo-HIT.MP3.mp3', 'HIT'],
])('the song %s is called "%s"', (path, title) => {
  expect(getTitle(path)).toBe(title)
})

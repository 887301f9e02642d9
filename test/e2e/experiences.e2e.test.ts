// Guests of an experience booth, from the tile to what is behind the link in their message.
import { execFile } from 'node:child_process'
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import {
  askByEmail,
  awaitResult,
  loadEvent,
  openFromMenu,
  openLink,
  readOutbox,
  startPhotos,
  switchOn,
  tapButtons,
} from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  await loadEvent(booth, 'party')
  await booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  await switchOn(booth.page, 'Experience Booth')
  await tapButtons(booth.page, 'Back')
  return booth.close
})

/** Guests have their result sent. Answers the file that they find. */
async function fetchResult() {
  const { page, data } = booth
  await awaitResult(page)
  const { length } = await readOutbox(booth)
  await askByEmail(page, 'a@b.io')
  await tapButtons(page, 'Confirm')
  await expect.poll(async () => (await readOutbox(booth)).length).toBe(length + 1)
  const message = (await readOutbox(booth)).at(-1)
  const { name, content } = await openLink(message as NonNullable<typeof message>)
  const file = join(data, name)
  await writeFile(file, content)
  return file
}

const pack = 'assets/packs/assets_us/experiencebooth/experiences'

test('guests sing, are abducted, shine and make a silent film; who takes an ordinary photo has nothing of it', {
  timeout: 300_000,
}, async () => {
  const { page } = booth

  await tapButtons(page, 'A Christmas Carol', 'A Christmas Carol')
  await page.getByText('Snow is falling on the town,').waitFor()
  await page.waitForTimeout(3000)
  await tapButtons(page, 'Stop')
  const carol = await fetchResult()
  // It begins when the guests have heard it begin.
  expect(await hears(carol, `${pack}/A Christmas Carol/bgmusic.mp3`, 280)).toBeGreaterThan(0.5)

  await tapButtons(page, 'Alien Abduction', 'Alien Abduction')
  const film = await look(await fetchResult(), 1)
  const saucer = await look(`${pack}/Alien Abduction/animated_overlay.mp4`, 1)
  const bright = saucer.map((value) => (value > 150 ? value : undefined))
  expect(bright.filter(Boolean).length).toBeGreaterThan(50)
  expect(differ(film, bright)).toBeLessThan(20)

  await tapButtons(page, 'Glam Me Up', 'Glam Me Up', 'Ballroom')
  // Of the design, the place of the photo.
  const photo = await look(await fetchResult(), 0, 'crop=1100:1420:70:70')
  const likeness = ['Ballroom', 'Dressing Room', 'Red Carpet', 'Rooftop'].map(async (name) =>
    differ(photo, await look(`${pack}/Glam Me Up/scenes/${name}/scene.png`)),
  )
  const [ballroom, ...others] = await Promise.all(likeness)
  expect(ballroom).toBeLessThan(Math.min(...others))

  await tapButtons(page, 'Silent Movie', 'Silent Movie')
  const movie = await fetchResult()
  expect(colour(await look(movie, 1))).toBeLessThan(10)
  expect(await hears(movie, `${pack}/Silent Movie/bgmusic.mp3`)).toBeGreaterThan(0.5)

  await page.getByRole('button', { name: 'Silent Movie' }).waitFor()
  await openFromMenu(page, 'Experience Booth')
  await page.getByRole('tab', { name: 'Disabled' }).click()
  await tapButtons(page, 'Back')
  await startPhotos(page, 'strip')
  expect(colour(await look(await fetchResult()))).toBeGreaterThan(30)
})

/** A picture, or a moment of a film, as 24 x 32 points, each with its red, green and blue. */
async function look(file: string, second = 0, part = 'null') {
  const form = ['-vf', `${part},scale=24:32:flags=area`, '-frames:v', '1', '-pix_fmt', 'rgb24', '-f', 'rawvideo', '-']
  return [...(await ffmpeg('-i', file, '-ss', String(second), ...form))]
}

/** How much a picture differs from another one, where that has anything. */
const differ = (picture: readonly number[], other: readonly (number | undefined)[]) =>
  middle(other.flatMap((value, at) => (value === undefined ? [] : Math.abs(value - (picture[at] ?? 0)))))

/** How far the points of a picture are from grey. */
const colour = (picture: readonly number[]) =>
  middle(
    Array.from({ length: picture.length / 3 }, (_, point) => {
      const colours = picture.slice(3 * point, 3 * point + 3)
      return Math.max(...colours) - Math.min(...colours)
    }),
  )

const RATE = 8000

/** How like a film's sound is to a song that begins so many milliseconds later: 0 for another one, 1 for nothing else. */
async function hears(film: string, song: string, delay = 0) {
  const listen = async (file: string) => {
    const sound = await ffmpeg('-t', '3', '-i', file, '-ac', '1', '-ar', String(RATE), '-f', 's16le', '-')
    return Array.from({ length: sound.length / 2 }, (_, at) => sound.readInt16LE(2 * at))
  }
  const [heard, played] = await Promise.all([listen(film), listen(song)])
  const begin = (delay * RATE) / 1000
  const multiply = (one: readonly number[], other: readonly number[]) =>
    one.reduce((sum, value, at) => sum + value * (other[at] ?? 0), 0)
  // The microphone of tests beeps now and then.
  const moments = Array.from({ length: Math.floor((heard.length - begin) / 400) }, (_, moment) => {
    const one = heard.slice(begin + 400 * moment, begin + 400 * (moment + 1))
    const other = played.slice(400 * moment, 400 * (moment + 1))
    return multiply(one, other) / Math.sqrt(multiply(one, one) * multiply(other, other) || 1)
  })
  return middle(moments)
}

const middle = (values: readonly number[]) => values.toSorted((one, other) => one - other)[values.length >> 1] as number

const ffmpeg = async (...args: string[]) =>
  (await promisify(execFile)('ffmpeg', ['-v', 'error', ...args], { encoding: 'buffer', maxBuffer: 1e8 })).stdout

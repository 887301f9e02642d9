// What an operator gives the films of an event, from the timeline to the film of the next guests.
import { execFile } from 'node:child_process'
import { copyFile, readdir } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, lookFirst, tapButtons, tapRow } from '../guests.ts'

/**
 * Gives boomerangs a tint, a clip in front and a song, and then measures whether a film has them.
 * The files come from the operator's stick, one of them made by ffmpeg, which also reads colours
 * and loudness back out of the finished films. The same measurement is applied to the preview and
 * to the next guests' film, so both have to show all three effects. Helpers share the `booth`
 * variable, which is set before the test and read at each call.
 */
const run = promisify(execFile)

let booth: Booth

beforeEach(async () => {
  booth = await openBooth()
  await loadEvent(booth, 'party')
  // Vitest runs a function returned from here after the test.
  return () => booth.close()
})

/**
 * Finds enabled buttons only, so waiting for one also means waiting until it can be used.
 */
const button = (name: string | RegExp) => booth.page.getByRole('button', { name, exact: true, disabled: false })

const tap = (...names: (string | RegExp)[]) => tapButtons(booth.page, ...names)

/** Two seconds of green, on the operator's stick. */
const makeRoll = (path: string) =>
  run('ffmpeg', [
    ...['-v', 'error', '-f', 'lavfi', '-i', 'color=lime:s=360x640:d=2', '-f', 'lavfi', '-i', 'sine=440:d=2'],
    ...['-pix_fmt', 'yuv420p', '-shortest', path],
  ])

/** The average colour of two seconds of a film. */
async function readColor(film: string, start: number) {
  // Takes the middle quarter of the width and height, shrinks it to one point, and does so five
  // times a second. Two seconds give 10 points of 3 bytes, 30 bytes in all.
  const picture = ['-vf', 'fps=5,crop=iw/4:ih/4,scale=1:1', '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-']
  const args = ['-v', 'error', '-ss', String(start), '-t', '2', '-i', film, ...picture]
  const { stdout } = await run('ffmpeg', args, { encoding: 'buffer' })
  const average = (part: number) => {
    // The bytes come as red, green, blue, red and so on, so the remainder of the index by 3 tells
    // the colour.
    const values = [...stdout].filter((_, index) => index % 3 === part)
    return values.reduce((sum, value) => sum + value, 0) / values.length
  }
  return { red: average(0), green: average(1), blue: average(2) }
}

/** In decibels, from a time on. A boomerang is silent by itself. */
async function readLoudness(film: string, seconds: number) {
  const { stderr } = await run('ffmpeg', ['-ss', String(seconds), '-i', film, '-af', 'volumedetect', '-f', 'null', '-'])
  // ffmpeg writes the volume among its messages, not to its output. Without a match this is NaN,
  // which counts as not loud.
  return Number(/mean_volume: (\S+)/.exec(stderr)?.[1])
}

/** Its first clip is green, and the guests after it are blue and have a song. */
async function watch(film: string) {
  // The green clip fills seconds 0 to 2. Starting at 3 leaves a second between it and the guests.
  const [first, guests] = await Promise.all([readColor(film, 0), readColor(film, 3)])
  return {
    isGreen: first.green - Math.max(first.red, first.blue) > 150,
    // Bright guests are a light blue.
    isBlue: guests.blue > guests.red + 20 && Math.abs(guests.red - guests.green) < 15,
    isLoud: (await readLoudness(film, 3)) > -30,
  }
}

test("an operator sees what a boomerang becomes, and the next guests' has all of it", async () => {
  const { page, data, stick } = booth
  await makeRoll(join(stick, 'green.mp4'))
  await copyFile('assets/packs/assets_us/Audio/Party Confetti.mp3', join(stick, 'confetti.mp3'))

  await tap('Settings')
  await tapRow(page, 'Video Effects')
  await lookFirst(page)
  await page.getByRole('tab', { name: 'Boomerang' }).tap()
  // The second "Monochrome" opens the effect that was just added, to set its colour.
  await tap('Add Effect', 'Monochrome', 'Confirm', 'Monochrome')
  await page.getByLabel('Color code').fill('#0000ff')
  await tap('Confirm', 'Pre')
  // The wait begins along with the tap, so a notice that shows only briefly isn't missed.
  await Promise.all([page.getByText('Succesfully uploaded file!').waitFor(), tap('green.mp4')])
  await tap('Add Audio', /^Audio/, 'Select file', 'confetti.mp3')
  await Promise.all([page.getByText('Succesfully uploaded file!').waitFor(), tap('Select Music')])

  await tap('Preview effects', 'Record a clip', '1')
  const player = page.locator('video[src*="preview.mp4?"]')
  // The clip has to be recorded and made into a film first, which takes longer than an ordinary
  // wait allows.
  await player.waitFor({ timeout: 60_000 })
  const all = { isGreen: true, isBlue: true, isLoud: true }
  expect(await watch(join(data, 'files/preview/preview.mp4'))).toEqual(all)
  await tap('Close')
  await button('Preview effects').waitFor()
  await player.waitFor({ state: 'detached' })
  // A preview is no guest's film: the gallery holds just its folder of thumbnails, and closing the
  // preview has removed its file.
  expect(await readdir(join(data, 'files/gallery'))).toEqual(['thumbnails'])
  expect(await readdir(join(data, 'files/preview'))).not.toContain('preview.mp4')

  await tap('Back', 'Boomerang', '1')
  expect(await watch(join(data, 'files/gallery', await awaitResult(page)))).toEqual(all)
})

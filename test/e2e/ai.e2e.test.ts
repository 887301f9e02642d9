// Guests step into a scene or choose a style, whatever the AI service does.
import { execFile } from 'node:child_process'
import { readdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import {
  askByEmail,
  awaitResult,
  loadEvent,
  openLink,
  openWedding,
  readNotices,
  readOutbox,
  tapButtons,
} from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

const tap = (...names: (string | RegExp)[]) => tapButtons(booth.page, ...names)

/** Guests choose a scene, and take their photo. */
async function stepInto(scene: string) {
  await tap('AI Photo', new RegExp(scene))
}

/** The guests have seen their picture. */
async function leave() {
  await tap('Confirm')
  await readNotices(booth.page)
}

/** What the service was to make pictures of. */
const requests = async () =>
  (await booth.cloud.calls('ai')).filter(({ method, path }) => method === 'POST' && path !== '/jobs')

/** How alike two pictures are, files or addresses, in decibels. */
async function compare(one: string, other: string, ...parts: [string?, string?]) {
  const [first, second] = [0, 1].map((input) => `[${input}]${parts[input] ?? ''}scale=64:64[picture${input}]`)
  const graph = `${first};${second};[picture0][picture1]psnr`
  const inputs = [one, other].flatMap((picture) => ['-f', 'jpeg_pipe', '-i', picture])
  const { stderr } = await promisify(execFile)('ffmpeg', [...inputs, '-lavfi', graph, '-f', 'null', '-'])
  const [, decibels] = /average:([\d.]+|inf)/.exec(stderr) ?? []
  return decibels === 'inf' ? Number.POSITIVE_INFINITY : Number(decibels)
}

const gallery = (name: string) => join(booth.data, 'files/gallery', name)

/** How much the wedding's design shows what the camera took, in decibels. */
async function compareWithCamera(name: string) {
  const folder = join(booth.data, 'files/originals')
  const original = (await readdir(folder)).find((file) => file.startsWith(`original_${name.split('-')[0]}-`)) ?? ''
  const cover = 'scale=1088:1528:force_original_aspect_ratio=increase,crop=600:800,'
  return compare(gallery(name), join(folder, original), 'crop=600:800:320:440,', cover)
}

test('guests step into a scene, and get their photo when the service refuses', async () => {
  const { page, cloud } = booth
  await openWedding(booth)
  await cloud.fail('ai', { held: true, only: 'POST', times: 1 })
  await stepInto('Astronaut')
  await page.getByText('Applying AI effect').waitFor()
  await cloud.mend('ai')
  const name = await awaitResult(page)
  expect(await requests()).toMatchObject([{ path: '/txt2img', body: { prompt_id: '101' } }])
  await askByEmail(page, 'rosa@example.com')
  await leave()
  await expect.poll(() => readOutbox(booth)).toHaveLength(1)
  const [message] = await readOutbox(booth)
  if (!message) return
  const linked = join(booth.data, 'linked.jpg')
  await writeFile(linked, (await openLink(message)).content)
  expect(await readFile(linked)).toEqual(await readFile(gallery(name)))

  await cloud.fail('ai', { status: 500, only: 'POST' })
  await stepInto('Pirate')
  const plain = await awaitResult(page)
  expect(await compareWithCamera(name)).toBeLessThan(20)
  expect(await compareWithCamera(plain)).toBeGreaterThan(30)
})

test('guests get into a toy box with their words on it', async () => {
  const { page } = booth
  await loadEvent(booth, 'testEvent')
  await tap('AI Photo')
  await page.getByText('Toys and games').click()
  await tap('Action figure')
  await page.getByRole('textbox', { name: 'Top Logo' }).fill('Ana & "Bo"')
  await page.getByRole('textbox', { name: 'Box Color' }).fill('green')
  await tap('Next', 'Take a selfie')
  await awaitResult(page)
  expect(await requests()).toMatchObject([{ path: '/workflow', body: { title: 'Ana & "Bo"', box_color: 'green' } }])
})

test('guests who stop waiting for the AI get their photo, and the next ones nothing that comes late', async () => {
  const { page, cloud } = booth
  const scene = (id: number) => `${cloud.address}/ai/previews/scene-${id}-portrait.jpg`
  await openWedding(booth)
  const plain: string[] = []
  for (const failure of [{ silent: true }, { held: true }]) {
    await cloud.fail('ai', { ...failure, only: 'POST', times: 1 })
    await stepInto('Astronaut')
    await page.getByText('Applying AI effect').waitFor()
    await tap('Stop processing & keep the photo')
    const photo = await awaitResult(page)
    expect(await compareWithCamera(photo)).toBeGreaterThan(30)
    plain.push(photo)
    await leave()
    await cloud.mend('ai')
  }
  await stepInto('Pirate')
  const name = await awaitResult(page)
  const painted = async () => (await (await fetch(`${cloud.address}/ai/`)).text()).match(/<img/g)
  await expect.poll(painted).toHaveLength(2)
  expect(await compare(gallery(name), scene(102))).toBeGreaterThan(await compare(gallery(name), scene(101)))
  expect(await awaitResult(page)).toBe(name)
  const photos = (await readdir(gallery(''))).filter((file) => file.endsWith('.jpg'))
  expect(photos.sort()).toEqual([...plain, name])
})

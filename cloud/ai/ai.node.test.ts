import { execFile } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { beforeAll, expect, test } from 'vitest'
import { assetFolder } from '../../host/paths.ts'
import { readSettings } from '../../host/settings.ts'
import type { AIScene, WorkflowStyle } from '../../src/core/records.ts'
import { newCloud } from '../../test/newCloud.ts'
import { controlCloud } from '../client.ts'

const readPicture = async (path: string) => new File([await readFile(join(assetFolder, path))], path)
const [photo, other, nothing] = await Promise.all(
  ['img/ai-placeholder.jpg', 'art/ai/Beach at sunset.png', 'img/effects-preview-transparent.png'].map(readPicture),
)
const text = new File(['no picture'], 'photo.jpg')
const headers = { authorization: `Bearer ${readSettings({}).API_ZORVIK_TOKEN}` }

let cloud: ReturnType<typeof controlCloud>
beforeAll(async () => {
  cloud = controlCloud(await newCloud())
})

type Fields = Record<string, string | File | undefined>

async function ask(path: string, fields?: Fields) {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields ?? {})) if (value !== undefined) body.append(name, value)
  const answer = await fetch(`${cloud.address}/ai${path}`, { headers, ...(fields && { method: 'POST', body }) })
  const reply = (await answer.json()) as { image?: string; jobId?: string }
  return { status: answer.status, ...reply }
}

const load = async (address = '') => Buffer.from(await (await fetch(address)).arrayBuffer())

/** As "800,1024". */
async function measure(address?: string) {
  const args = ['-v', 'error', '-show_entries', 'stream=width,height', '-of', 'csv=p=0', '-']
  const probe = promisify(execFile)('ffprobe', args)
  probe.child.stdin?.end(await load(address))
  return (await probe).stdout.trim()
}

test.each<[string, Fields, string]>([
  ['/txt2img', { format: 'portrait', prompt_id: '102', image: photo }, '800,1024'],
  ['/faceswap', { format: 'landscape', target_image: other, faces: photo }, '1024,800'],
  ['/image2', { format: 'landscape', prompt: 'A jungle', image: photo }, '1024,800'],
  ['/image-fx', { prompt: '', style: 'marble', width: '600', height: '400', image: photo }, '600,400'],
  ['/img2img', { prompt: 'The moon', width: '600', height: '400', image: nothing }, '600,400'],
  ['/relight2', { foreground_image: photo, background_image: other, width: '600', height: '400' }, '600,400'],
  ['/rembg', { image: photo }, '800,1024'],
])('%s answers a picture', async (path, fields, size) => {
  expect(await measure((await ask(path, fields)).image)).toBe(size)
})

test('words alone make a picture', async () => {
  const body = JSON.stringify({ prompt: 'The moon', power: 30, width: 600, height: 400 })
  const options = { method: 'POST', body, headers: { ...headers, 'content-type': 'application/json' } }
  const answer = await fetch(`${cloud.address}/ai/image`, options)
  expect(await measure(((await answer.json()) as { image: string }).image)).toBe('600,400')
})

test.each<[string, string, Fields]>([
  ['/image2', 'The field "prompt" is missing.', { image: photo }],
  ['/faceswap', 'The field "target_image" is missing.', { faces: photo, target_image: 'a text' }],
  ['/txt2img', 'There is no such scene or style.', { prompt_id: '7', image: photo }],
  ['/workflow', 'There is no such scene or style.', { filter_id: '7', image1: photo }],
  ['/rembg', 'A file is no picture.', { image: text }],
  ['/relight2', 'A file is no picture.', { foreground_image: text, background_image: other }],
])('%s refuses a request: %s', async (path, message, fields) => {
  expect(await ask(path, fields)).toEqual({ status: 400, message })
})

test('nobody gets anything without the token', async () => {
  for (const path of ['/templates', '/workflow', '/workflow/status/1'])
    expect((await fetch(`${cloud.address}/ai${path}`)).status).toBe(401)
  expect((await fetch(`${cloud.address}/ai/rembg`, { method: 'POST' })).status).toBe(401)
})

test('the catalogue shows a scene as guests get it, also when its picture is what they send', async () => {
  const { templates } = (await ask('/templates')) as unknown as { templates: AIScene[] }
  const { id, preview = '', preview_landscape } = templates.find(({ name }) => name === 'Pirate captain') ?? {}
  expect([await measure(preview), await measure(preview_landscape)]).toEqual(['800,1024', '1024,800'])
  const target = new File([await load(preview)], preview.split('/').at(-1) ?? '')
  const answers = [
    await ask('/txt2img', { prompt_id: String(id), image: photo }),
    await ask('/faceswap', { target_image: target, faces: photo }),
  ]
  const [byId, byPicture] = await Promise.all(answers.map(({ image }) => load(image)))
  expect(byId && byPicture?.equals(byId)).toBe(true)
})

test('a style shows what it makes of the person that booths show beside it', async () => {
  const { filters } = (await ask('/workflow')) as unknown as { filters: WorkflowStyle[] }
  const examples = ['Marble', 'Pencil'].map((title) => filters.find((style) => style.title === title)?.preview_filter)
  expect(await Promise.all(examples.map(measure))).toEqual(['800,800', '800,800'])
})

test('a job ends as it is told', async () => {
  const start = async (image1 = photo) => {
    const { jobId } = await ask('/workflow', { filter_id: '11', title: 'Ed "the" <b>', box_color: 'blue', image1 })
    return () => ask(`/workflow/status/${jobId}`)
  }
  const usual = await start()
  expect(await usual()).toEqual({ status: 200 })
  await expect.poll(usual, { timeout: 10_000 }).toHaveProperty('image')
  expect(await measure((await usual()).image)).toBe('800,1024')
  await expect.poll(await start(text)).toEqual({ status: 200, error: 'A file is no picture.' })

  await cloud.endJobs('error')
  await expect.poll(await start()).toHaveProperty('error')
  await cloud.endJobs('never')
  const endless = await start()
  await cloud.endJobs(1500)
  const begun = performance.now()
  await expect.poll(await start(), { timeout: 10_000 }).toHaveProperty('image')
  expect(performance.now() - begun).toBeGreaterThan(1500)
  expect(await endless()).toEqual({ status: 200 })
})

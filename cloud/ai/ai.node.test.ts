import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import { assetFolder } from '../../host/paths.ts'
import { readSettings } from '../../host/settings.ts'
import { newCloud } from '../../test/newCloud.ts'
import { controlCloud } from '../client.ts'

let cloud: ReturnType<typeof controlCloud>
let photo: File

const { API_ZORVIK_TOKEN } = readSettings({})
const headers = { authorization: `Bearer ${API_ZORVIK_TOKEN}` }

async function post(path: string, fields: Record<string, string | File>, options: RequestInit = { headers }) {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields)) body.append(name, value)
  return fetch(`${cloud.address}/ai${path}`, { method: 'POST', body, ...options })
}

beforeAll(async () => {
  cloud = controlCloud(await newCloud())
  photo = new File([await readFile(join(assetFolder, 'img/photo_example.png'))], 'photo.png')
})

test.each([
  ['/faceswap', () => ({ format: 'landscape', target_image: photo, faces: photo })],
  ['/image2', () => ({ format: 'portrait', prompt: 'A jungle', image: photo })],
  ['/image-fx', () => ({ format: 'portrait', prompt: '', change_faces: 'false', image: photo })],
  ['/img2img', () => ({ format: 'portrait', prompt: 'The moon', image: photo })],
  ['/txt2img', () => ({ format: 'portrait', prompt_id: '102', image: photo })],
  ['/relight2', () => ({ foreground_image: photo, background_image: photo, prompt: 'x', width: '640', height: '480' })],
  ['/rembg', () => ({ image: photo })],
])('%s answers the address of a picture', async (path, fields) => {
  const answer = await post(path, fields())
  const { image } = (await answer.json()) as { image: string }
  expect((await fetch(image)).headers.get('content-type')).toMatch('image/')
})

test('a job', async () => {
  const { jobId } = (await (await post('/workflow', { filter_id: '12', image1: photo })).json()) as { jobId: string }
  const read = async () => (await fetch(`${cloud.address}/ai/workflow/status/${jobId}`, { headers })).json()
  expect(await read()).toEqual({})
  await expect.poll(read, { timeout: 10_000 }).toHaveProperty('image')
})

test('the catalogues', async () => {
  const { templates } = await (await fetch(`${cloud.address}/ai/templates`, { headers })).json()
  expect(templates).toHaveLength(12)
  expect((await fetch(templates[3].preview_landscape)).status).toBe(200)
})

import { beforeEach, expect, test } from 'vitest'
import { cloud } from '../test/cloud.ts'
import {
  type AIImageResult,
  generateBackground,
  generateCartoon,
  generateFaceSwap,
  generateGenerative,
  generateWorldSwap,
} from './pictures.ts'

beforeEach(() => Promise.all([cloud.forget('ai'), cloud.mend('ai')]))

const prompt = 'An elf says "Hi 🎉"'
const [height, width] = [400, 300]
const size = { height: '400', width: '300' }
const sample = (name: string) => ({ image: expect.objectContaining({ name }) })
const asJson = { prompt, height, width, power: 30, model: 'sdxl_refiner' }

test.each<[string, () => Promise<AIImageResult>, path: string, body: object]>([
  ['faces to swap', () => generateFaceSwap(prompt, height, width), '/image', asJson],
  ['a background', () => generateBackground(prompt, height, width), '/image', asJson],
  [
    'a free scene',
    () => generateGenerative(prompt, height, width),
    '/img2img',
    { prompt, ...size, power: '25', model: 'sdxl_refiner', ...sample('effects-preview-transparent.png') },
  ],
  [
    'a world',
    () => generateWorldSwap(prompt, height, width),
    '/image2',
    { prompt, ...size, ...sample('ai-placeholder.jpg') },
  ],
  [
    'a cartoon',
    () => generateCartoon(prompt, height, width, false, 'toon'),
    '/image-fx',
    { prompt, ...size, change_faces: 'false', style: 'toon', ...sample('cartoon_.jpg') },
  ],
])('the service draws %s from words, or says that it can’t', async (_, draw, path, body) => {
  const { status, image } = await draw()
  expect(await cloud.calls('ai')).toMatchObject([{ path, body }])
  expect([status, (await fetch(image)).headers.get('content-type')]).toEqual([200, 'image/jpeg'])

  await cloud.fail('ai', { status: 500 })
  expect(await draw()).toEqual({ status: 400, image: '' })
})

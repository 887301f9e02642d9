import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { assetPath } from '../../platform/files.ts'
import { Scene } from './Scene.tsx'

const words = page.getByText('Thanks!')
const seen = () => words.element().checkVisibility({ opacityProperty: true })

test('a picture and its words appear together, once it is decoded', async () => {
  let settle = () => {}
  const held = new Promise<void>((resolve) => {
    settle = resolve
  })
  const { decode: decodeNow } = HTMLImageElement.prototype
  const decode = vi.spyOn(HTMLImageElement.prototype, 'decode')
  decode.mockImplementation(async function (this: HTMLImageElement) {
    await held
    return decodeNow.call(this)
  })
  await render(<Scene address={assetPath('scenes/home-wide.svg')}>Thanks!</Scene>)
  await expect.poll(() => decode.mock.calls.length).toBe(1)
  expect(seen()).toBe(false)
  expect(document.images).toHaveLength(0)

  settle()
  await expect.poll(seen).toBe(true)
  expect(document.images[0]?.complete).toBe(true)
})

test.each(['missing.png', 'missing.mp4', 'missing.json'])('%s holds no words back', async (name) => {
  await render(<Scene address={assetPath(name)}>Thanks!</Scene>)
  await expect.poll(seen).toBe(true)
})

import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { plugInSystemPrinter } from '../../../test/devices/systemPrinter.ts'
import { PaperSize, type PaperSizeName } from '../../core/media/paperSizes.ts'
import { makeStrip } from '../../test/strip.ts'
import { printImage } from './systemPrint.ts'

let printer: Awaited<ReturnType<typeof plugInSystemPrinter>>
let strip: Awaited<ReturnType<typeof makeStrip>>
beforeAll(async () => {
  printer = await plugInSystemPrinter()
  strip = await makeStrip('$(id) -o "7"-4x6split.jpg')
})
afterAll(() => printer.unplug())

const print = (id: PaperSizeName, path = strip.path) => printImage(path, { id, ...PaperSize.getSizeInPixels(id, 1000) })

test('a strip arrives unchanged, on its paper', async () => {
  expect([await print('4x6split'), await print('6x4'), await print('5x7')]).toEqual(Array(3).fill({ ok: true }))
  await expect.poll(printer.prints).toHaveLength(3)
  const prints = printer.prints()
  expect(prints.map(({ paper }) => paper)).toEqual([
    ['10160', '15240'],
    ['10160', '15240'],
    ['12700', '17780'],
  ])
  expect(prints.every(({ picture }) => picture.equals(strip.picture))).toBe(true)
})

test('a printer that stands still gets no prints, which nobody would expect any more once it goes on', async () => {
  const before = printer.prints().length
  await printer.stop()
  expect(await print('4x6')).toEqual({ ok: false, reason: expect.stringContaining('disabled') })
  await printer.goOn()
  expect(await print('4x6')).toEqual({ ok: true })
  await expect.poll(printer.prints).toHaveLength(before + 1)
})

test('a print that nobody takes fails with a reason', async () => {
  expect(await print('4x6', `${strip.path}.gone`)).toEqual({
    ok: false,
    reason: expect.stringContaining('No such file'),
  })
  const noPrinter = { ok: false, reason: 'the system has no printer' }
  vi.stubEnv('CUPS_SERVER', '/nowhere')
  expect(await print('4x6')).toEqual(noPrinter)
  vi.unstubAllEnvs()
  await printer.remove()
  expect(await print('4x6')).toEqual(noPrinter)
})

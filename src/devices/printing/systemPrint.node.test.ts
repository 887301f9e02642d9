import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { plugInSystemPrinter } from '../../../test/devices/systemPrinter.ts'
import { PaperSize, type PaperSizeName } from '../../core/media/paperSizes.ts'
import { findSystemPrinter, resumeSystemPrinter } from '../../platform/devices/printing.ts'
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

/** The system takes a print before the printer finds out that it has no paper. */
async function runOutOfPaper(path = strip.path) {
  printer.takePaperOut()
  expect(await print('4x6', path)).toEqual({ ok: true })
  await expect.poll(printer.describe).toContain('disabled')
}

const noPaper = { ok: false, reason: 'the printer has stopped: Paper End' }

test('a printer that had no paper goes on by itself, and what has waited comes out once', async () => {
  const before = printer.prints().length
  const next = await makeStrip('next-4x6.jpg')
  await runOutOfPaper()
  // Nobody would expect this one any more once there is paper.
  expect(await print('4x6', next.path)).toEqual(noPaper)
  printer.putPaperIn()
  // The guest whose strip didn't come taps again.
  expect(await print('4x6')).toEqual({ ok: true })
  expect(printer.prints()).toHaveLength(before + 1)
  expect(await print('4x6', next.path)).toEqual({ ok: true })
  await expect.poll(printer.prints).toHaveLength(before + 2)
})

test('a printer that may not be told to go on is told once, and gets no prints until somebody else does it', async () => {
  const before = printer.prints().length
  await printer.allowResuming(false)
  await runOutOfPaper()
  printer.putPaperIn()
  expect(await print('4x6')).toEqual(noPaper)
  await printer.allowResuming(true)
  expect(await print('4x6')).toEqual(noPaper)
  expect(await findSystemPrinter()).toMatchObject({ name: 'Photo', state: 'stopped', message: 'Paper End' })
  expect(await resumeSystemPrinter()).toMatchObject({ name: 'Photo', state: 'idle', message: '' })
  expect(printer.prints()).toHaveLength(before + 1)
})

test('what has waited since another party is not printed, and what others have sent is left alone', async () => {
  const before = printer.prints().length
  await runOutOfPaper()
  await printer.holdForSomebody()
  printer.putPaperIn()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 13 * 60 * 60_000 })
  expect(await print('4x6')).toEqual({ ok: true })
  vi.useRealTimers()
  await expect.poll(printer.prints).toHaveLength(before + 1)
  expect(await printer.listWaiting()).toContain('somebody')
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

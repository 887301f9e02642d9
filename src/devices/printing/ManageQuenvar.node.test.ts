import { afterEach, beforeEach, expect, test } from 'vitest'
import { plugInPrintBox } from '../../../test/devices/printBox.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { on } from '../../core/events.ts'
import { getLog } from '../../core/log/debugLog.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { config } from '../../platform/config.ts'
import { externalCache, externalFiles, list, makeFolder, put } from '../../platform/files.ts'
import { decode } from '../../test/films.ts'
import { ManageQuenvar } from './ManageQuenvar.ts'

const quenvar = ManageQuenvar.shared
const ready = { isConnected: true, loading: false, error: false, boxNotFound: false, printInProgress: false }
const off = { ...ready, isConnected: false }
const lost = { ...off, error: true }

let box: Awaited<ReturnType<typeof plugInPrintBox>>
beforeEach(async () => {
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    eventName: 'Emma & Noah',
    printingSelectorQuenvarConnectionHandling: 'manual',
    quenvarManualIp: '127.0.0.1',
  })
  box = await plugInPrintBox()
  Object.assign(config, { QUENVAR_PORT: String(box.port) })
})
afterEach(async () => {
  setSpeed(1)
  quenvar.disconnectQuenvar()
  await box.unplug()
})

/** A picture in one colour. */
async function draw(folder: 'gallery' | 'print-strips', name: string, color = 'navy', size = '300x200') {
  await makeFolder(`${externalFiles}/${folder}`)
  const path = `${externalFiles}/${folder}/${name}`
  await executeWithArguments(['-f', 'lavfi', '-i', `color=${color}:s=${size}`, '-frames:v', '1', path, '-y'])
  return path
}

/** How bright each pixel of a print is. */
async function lookAt({ picture }: { picture: Buffer }) {
  const path = `${externalFiles}/${crypto.randomUUID()}.jpg`
  await put(path, new Blob([new Uint8Array(picture)]))
  return [...new Uint8Array(await decode(path, ['-pix_fmt', 'gray', '-f', 'rawvideo']))]
}

test('a box that answers in pieces is connected once for all who ask, and its printers are noted', async () => {
  box.manner = 'pieces'
  expect(await Promise.all([quenvar.connect(), quenvar.connect()])).toEqual([{ ok: true }, { ok: true }])
  expect(await quenvar.connect()).toEqual({ ok: true })
  expect(box.commands).toEqual(['PRINTER_NAMES', 'PRINTER_PAGE_SIZES {"printerName": "Photo {A} ü"}'])
  expect(quenvar).toMatchObject({ ...ready, printerName: ['Photo {A} ü'] })
  expect(readPreferences()).toMatchObject({
    quenvarBoxConnected: true,
    printerSelected: ['Photo {A} ü'],
    printingAvailablePaperSizes: ['6x4', '6x4 split'],
  })
})

test('the sheet of a strip arrives whole, with white edges and all that the box wants to know', async () => {
  const name = '7-20260912-200000.000-photo-4x6split.jpg'
  const path = await draw('gallery', name)
  await draw('print-strips', name, 'black', '600x900')
  await quenvar.connect()
  expect(await quenvar.print(`file://${path}`, 3)).toEqual({ ok: true })
  await expect.poll(() => box.prints).toHaveLength(1)
  const [print] = box.prints as [(typeof box.prints)[0]]
  expect(box.commands.at(-1)).toContain(
    `PRINT {"imageType":"jpg","length":${print.picture.length},"name":"7-20260912-200000.000-photo-4x6split",` +
      '"printerName":["Photo {A} ü"],"pageSize":"6x4 split","copies":3,"margins":"0","border":"0","isPrintable":true,' +
      '"showSlideshow":false,"eventName":"Emma & Noah","print":true,"appVersion":"',
  )
  const pixels = await lookAt(print)
  expect(pixels).toHaveLength(600 * 900)
  expect(pixels.map((pixel) => pixel > 128).slice(0, 600)).toEqual(
    Array.from({ length: 600 }, (_, column) => column < 12 || column >= 586),
  )
})

test('a picture of odd size gets its margin', async () => {
  updatePreferences({ printingSelectorQuenvarPaddingLeftright: 0, printingSelectorQuenvarMarginLeft: 10 })
  const path = await draw('gallery', 'odd-6x4.jpg', 'black', '300x200,scale=301:201')
  await quenvar.connect()
  expect(await quenvar.print(path, 1)).toEqual({ ok: true })
  await expect.poll(() => box.prints).toHaveLength(1)
  const pixels = await lookAt(box.prints[0] as (typeof box.prints)[0])
  expect([pixels.length, pixels[0], pixels[150]]).toEqual([301 * 201, 255, 0])
})

test('pictures that are printed at once arrive one after the other, and leave nothing behind', async () => {
  const paths = await Promise.all(['white', 'gray', 'black'].map((color) => draw('gallery', `${color}-6x4.jpg`, color)))
  await quenvar.connect()
  const changes: boolean[] = []
  const stop = on('managePrintEvent', (isPrinting) => changes.push(isPrinting))
  expect(await Promise.all(paths.map((path) => quenvar.print(path, 1)))).toEqual(paths.map(() => ({ ok: true })))
  stop()
  await expect.poll(() => box.prints).toHaveLength(3)
  const colors = await Promise.all(box.prints.map(async (print) => (await lookAt(print))[150]))
  expect(colors).toEqual([255, 128, 0])
  expect(changes).toEqual([true, false, true, false, true, false])
  await expect
    .poll(async () => (await list(externalCache))?.map(({ name }) => name))
    .not.toContain('cache1-printfile.jpg')
})

/** Time only passes while nobody answers: a busy machine may be slower than it. */
async function wait<Answer>(answer: Promise<Answer>) {
  setSpeed(0)
  let isWaiting = true
  answer.finally(() => {
    isWaiting = false
  })
  while (isWaiting) await (box.manner === 'silent' ? pass(15_000) : new Promise((resolve) => setTimeout(resolve, 10)))
  return answer
}

const empty = 'Invalid or empty printer list received.'
const late = 'Command timed out after 15 seconds: PRINTER_NAMES'

test.each<[string, () => unknown, string, object]>([
  ['has no printer', () => (box.names = []), empty, { ...off, printerName: null }],
  ['keeps silent', () => (box.manner = 'silent'), late, off],
  ['breaks off in mid-answer', () => (box.manner = 'breakOff'), 'The connection ended.', off],
  ['is another device', () => (box.manner = 'foreign'), 'HTTP/1.1 400 Bad Request', off],
  ['is not there', () => box.unplug(), 'ECONNREFUSED', { ...lost, boxNotFound: true }],
])('a box that %s is not connected, the log says why, and the next try works', async (_, break_, reason, state) => {
  await break_()
  expect(await wait(quenvar.connect())).toEqual({ ok: false, reason: expect.stringContaining(reason) })
  expect(quenvar).toMatchObject(state)
  expect(await getLog()).toContain(reason)
  expect(readPreferences().quenvarBoxConnected).toBeFalsy()
  await box.unplug()
  box = await plugInPrintBox(box.port)
  expect(await quenvar.connect()).toEqual({ ok: true })
  expect(quenvar).toMatchObject(ready)
})

const padding = { printingSelectorQuenvarPaddingLeftright: 150 }

test.each<[string, () => unknown, string]>([
  ['the box refuses it', () => (box.status = 'NO PAPER'), 'Printer returned non-OK status: NO PAPER'],
  ['the box says nothing', () => (box.manner = 'silent'), 'Command timed out after 15 seconds: PRINT'],
  ['the edges cover it', () => updatePreferences(padding), 'Padding values exceed image width'],
])('a print fails when %s, and the next one arrives', async (_, break_, reason) => {
  const path = await draw('gallery', 'a-6x4.jpg')
  await quenvar.connect()
  await break_()
  const reasons: string[] = []
  const stop = on('managePrintError', (reason) => reasons.push(reason))
  expect(await wait(quenvar.print(path, 1))).toEqual({ ok: false, reason: expect.stringContaining(reason) })
  stop()
  expect(reasons).toEqual([expect.stringContaining(reason)])
  expect(quenvar).toMatchObject(ready)

  Object.assign(box, { status: 'OK', manner: 'whole' })
  updatePreferences({ printingSelectorQuenvarPaddingLeftright: 13 })
  expect(await quenvar.print(path, 1)).toEqual({ ok: true })
  await expect.poll(() => box.prints).toHaveLength(1)
  expect(box.guests).toBe(1)
})

test('a box whose plug is pulled prints no more until somebody connects it again', async () => {
  const path = await draw('gallery', 'a-6x4.jpg')
  await quenvar.connect()
  await box.unplug()
  await expect.poll(() => quenvar).toMatchObject({ ...lost, printerName: ['Photo {A} ü'] })
  const reason = 'Cannot print, not connected to Quenvar box.'
  expect(await quenvar.print(path, 1)).toEqual({ ok: false, reason })
  expect(readPreferences()).toMatchObject({ quenvarBoxConnected: false, printerSelected: ['Photo {A} ü'] })
  box = await plugInPrintBox(box.port)
  await quenvar.connect()
  expect(await quenvar.print(path, 1)).toEqual({ ok: true })
})

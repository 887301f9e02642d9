// What operators plug into the booth, from its page in the settings to a guest's session.
import { execFile } from 'node:child_process'
import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, onTestFinished, test } from 'vitest'
import type { Settings } from '../../host/settings.ts'
import { openBooth } from '../booth.ts'
import { plugInBluetooth } from '../devices/bluetooth.ts'
import { plugInDslr } from '../devices/dslr.ts'
import { plugInPrintBox } from '../devices/printBox.ts'
import { plugInPrinterModule } from '../devices/printerModule.ts'
import { plugInSystemPrinter } from '../devices/systemPrinter.ts'
import { awaitResult, enterAddress, loadEvent, lookFirst, startPhotos, tapRow } from '../guests.ts'

/** An operator loads an event, and opens the page of a device. */
async function openSettings(event: string, title: string, settings?: Partial<Settings>) {
  const booth = await openBooth({ speed: 4, settings })
  // Registered before anything else can fail, so the booth is closed after a failed step too.
  onTestFinished(booth.close)
  // Looks up `booth.page` at each tap. It therefore still works after a test has crashed or closed
  // the page and opened another.
  const tap = (name: string) => tapRow(booth.page, name)
  await loadEvent(booth, event)
  await tap('Settings')
  await tap(title)
  // Adds `tap` to the booth itself. A spread copy would keep the page of this moment.
  return Object.assign(booth, { tap })
}

/**
 * Follows whatever `openSettings` returns, so that the helpers below can use `tap` as well as the
 * booth's own members.
 */
type Opened = Awaited<ReturnType<typeof openSettings>>

/** Chooses from a sheet. */
async function choose({ page, tap }: Opened, row: string, choice: string) {
  await tap(row)
  await tap(choice)
  await tap('Confirm')
  // Until the sheet is gone, the next tap could meet it instead of the page below.
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
}

/**
 * This and the next two functions answer the same three things, used in this order: settings for
 * opening the booth, `connect` for its printer page, and `readPrints` for what came out.
 */
async function connectPrintBox() {
  const box = await plugInPrintBox()
  onTestFinished(box.unplug)
  return {
    settings: { QUENVAR_PORT: String(box.port) },
    async connect(booth: Opened) {
      await booth.page.getByRole('tab', { name: 'Quenvar' }).click()
      await enterAddress(booth.page)
    },
    // Reads the list anew at each call, because the test polls it until the print is there.
    readPrints: () => box.prints.map(({ picture }) => picture),
  }
}

async function connectModule() {
  const module = await plugInPrinterModule()
  onTestFinished(module.unplug)
  return {
    settings: { PRINT_WCM_PORT: String(module.port), PRINT_WCM_PW: module.password },
    // The type comes first, and the address is entered for the type that was chosen.
    async connect(booth: Opened) {
      await booth.page.getByRole('tab', { name: 'Print' }).click()
      await choose(booth, 'Connection Type', 'WCM')
      await enterAddress(booth.page)
    },
    readPrints: () => module.prints.map(({ picture }) => picture),
  }
}

async function connectPrinter() {
  const printer = await plugInSystemPrinter()
  onTestFinished(printer.unplug)
  return {
    settings: {},
    // The system knows its printers, so there is no port among the settings and no address to
    // enter.
    async connect(booth: Opened) {
      await booth.page.getByRole('tab', { name: 'Print' }).click()
      await choose(booth, 'Connection Type', 'Android Print')
    },
    readPrints: () => printer.prints().map(({ picture }) => picture),
  }
}

/** What the printer gets: the strip, or the sheet with two of them. The box gets a copy with white edges. */
test.each([
  ['print box', connectPrintBox, undefined],
  ['Wi-Fi module of a printer', connectModule, 'gallery'],
  ["system's printer", connectPrinter, 'print-strips'],
])('guests print their strip on the %s', async (_, plugIn, folder) => {
  // The device is plugged in before the booth opens, since its port is known only then and goes
  // into the booth's settings.
  const { settings, connect, readPrints } = await plugIn()
  const booth = await openSettings('wedding', 'Printer', settings)
  await connect(booth)
  // Nobody comes to connect it again.
  await booth.crashPage()
  const page = await booth.openPage()
  await startPhotos(page, 'strip')
  const name = await awaitResult(page)
  await booth.tap('Print')
  await lookFirst(page)
  // Only the system's printer has no page of its own.
  if (folder !== 'print-strips') await page.locator('[data-route=OverlayPrint]').getByText('Print').last().click()
  await expect.poll(readPrints).toHaveLength(1)
  const [print] = readPrints()
  // With a folder, the print must equal the file that has the result's name there, byte for byte.
  // Without one only the end of the picture is checked, which shows that it came through to its
  // last bytes.
  if (folder) expect(print?.equals(await readFile(join(booth.data, 'files', folder, name)))).toBe(true)
  // The end of a JPEG.
  else expect(print?.subarray(-2)).toEqual(Buffer.of(0xff, 0xd9))
})

test('a spinner turns while its guests are filmed', async () => {
  const bluetooth = await plugInBluetooth()
  onTestFinished(bluetooth.end)
  const spinner = bluetooth.switchOn({ name: 'DT-SPIN 7', services: { FFE0: { FFE1: '' } } })
  // The booth never connects this one. It is there to show that a restarted host lets go of the
  // spinner and of nothing else.
  const keyboard = bluetooth.switchOn({ name: 'Keys', icon: 'input-keyboard' })
  const booth = await openSettings('party', 'Bluetooth Methods')
  const { tap } = booth
  await tap('Connect To Bluetooth')
  await tap('DT-SPIN 7')
  await tap('Connect')
  await booth.page.getByText('DT-SPIN 7: Connected').waitFor()

  // The system holds on to what a killed host had connected.
  await keyboard.connect()
  // With both host and page gone, the spinner's connection is held by the system alone, as the
  // check below confirms.
  await booth.killHost()
  await booth.page.close()
  expect(spinner.isConnected()).toBe(true)
  await booth.startHost()
  // The new host drops the old connection first; the spinner is connected again once there is a
  // page. Opening the page before this check could hide the first step.
  await expect.poll(spinner.isConnected).toBe(false)
  const page = await booth.openPage()
  await expect.poll(spinner.isConnected).toBe(true)
  expect(keyboard.isConnected()).toBe(true)

  await tap('Video')
  await tap('1')
  const stop = page.getByRole('button', { name: 'Stop' })
  await stop.waitFor()
  // A pulse, on and off.
  await expect.poll(() => spinner.writes).toHaveLength(2)
  await stop.click()
  // Stopping writes two more, so the two from the start become four.
  await expect.poll(() => spinner.writes).toHaveLength(4)
  await awaitResult(page)
})

/** A JPEG in one colour. */
async function draw(color: string) {
  const args = ['-v', 'error', '-f', 'lavfi', '-i', `color=${color}:s=1200x800`, '-frames:v', '1', '-f', 'mjpeg', '-']
  // As text, which is the default, the bytes of the JPEG would be damaged.
  return (await promisify(execFile)('ffmpeg', args, { encoding: 'buffer' })).stdout
}

/** An operator connects a DSLR that takes these pictures. */
async function connectDslr(event: string, pictures: Buffer[]) {
  // Plugged in first, because the booth is opened with the camera's port in its settings.
  const camera = await plugInDslr(...pictures)
  onTestFinished(camera.unplug)
  const booth = await openSettings(event, 'Camera', { DSLR_PORT: camera.port })
  await booth.page.getByRole('tab', { name: 'DSLR' }).click()
  await booth.tap('Connect to DSLR camera')
  await booth.page.getByText('Test DSLR: Connected').waitFor()
  await booth.tap('Back')
  return Object.assign(booth, { camera })
}

test('a DSLR takes the photos of a session', async () => {
  // Two colours give two different files, so that each original can be traced back to its picture.
  const pictures = await Promise.all(['orange', 'purple'].map(draw))
  const { page, data } = await connectDslr('wedding', pictures)
  await startPhotos(page, 'strip')
  await awaitResult(page)
  const folder = join(data, 'files/originals')
  // `readdir` promises no order; sorted names give the same one each time.
  const originals = await Promise.all((await readdir(folder)).sort().map((name) => readFile(join(folder, name))))
  // Turns each original into the index of its picture: orange, purple, orange, purple becomes 0,
  // 1, 0, 1 and then "0101". A file that equals neither gives -1, which the pattern below refuses,
  // just as it refuses a picture used twice in a row.
  const order = originals.map((original) => pictures.findIndex((picture) => picture.equals(original)))
  // One more was taken while the guests chose their design.
  expect(order.join('')).toMatch(/^(01){2}$|^(10){2}$/)
})

test('a DSLR takes the selfie for an AI picture, also when its cable came loose before', async () => {
  const { page, tap, camera } = await connectDslr('testEvent', [await draw('orange')])
  await tap('AI Photo')
  await tap('Comic')
  await tap('Next')
  await page.getByRole('button', { name: 'Take a selfie' }).waitFor()
  // The cable comes loose only when the selfie button is there, so the guests have got this far
  // with a connected camera.
  await camera.unplug()
  await lookFirst(page)
  await tap('Take a selfie')
  await page.getByText('Reconnecting').waitFor()
  // Waiting for "Reconnecting" before this proves that the booth has noticed the loss. Plugged in
  // earlier, the camera could be back before anyone missed it.
  await camera.plugIn()
  await awaitResult(page)
})

import { afterEach, beforeEach, expect, test } from 'vitest'
import { plugInPrinterModule } from '../../../test/devices/printerModule.ts'
import { setDate, setSpeed } from '../../core/clock.ts'
import { getLog } from '../../core/log/debugLog.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { config } from '../../platform/config.ts'
import { sftpUpload } from '../../platform/devices/printing.ts'
import { makeStrip } from '../../test/strip.ts'
import { checkSFTPHost, forgetModule, uploadFileWCM } from './printerModule.ts'

const host = '127.0.0.1'
let module: Awaited<ReturnType<typeof plugInPrinterModule>>
beforeEach(async () => {
  setPreferences({ ...defaultPreferences, eventID: 1 })
  module = await plugInPrinterModule()
  Object.assign(config, { PRINT_WCM_PORT: String(module.port) })
})
afterEach(async () => {
  forgetModule(host)
  await module.unplug()
})

test.each([
  ['7-20260912-200000.000-photo-4x6split.jpg', /^\/prints\/s6x2_2\/\d{13}\.jpg$/],
  ['7-20260912-200000.000-photo-6x24.jpeg', /^\/prints\/s6x24\.4\/\d{13}\.jpeg$/],
  ['mosaic.PNG', /^\/prints\/s4x6\/\d{13}\.png$/],
])('%s arrives whole in the folder of its paper', async (name, place) => {
  const { path, picture } = await makeStrip(name)
  expect(await uploadFileWCM(`file://${path}`, host)).toBe(true)
  expect(module.prints).toEqual([{ path: expect.stringMatching(place), picture }])
})

test('prints of the same moment replace nothing', async () => {
  const { path } = await makeStrip()
  setSpeed(0)
  setDate('2026-09-12')
  expect(await Promise.all([1, 2, 3].map(() => uploadFileWCM(path, host)))).toEqual([true, true, true])
  setDate()
  setSpeed(1)
  expect(new Set(module.prints.map(({ path }) => path)).size).toBe(3)
})

test('without a picture or an address nothing is printed', async () => {
  const { path } = await makeStrip()
  expect(await uploadFileWCM(`${path}.gone`, host)).toBe('')
  expect(await uploadFileWCM(path, '')).toBe(false)
  expect(await uploadFileWCM('', host)).toBe(false)
  expect(await checkSFTPHost('')).toBe(false)
})

test.each<[string, boolean, () => unknown]>([
  ['is not there', false, () => module.unplug()],
  ['has another password', false, () => (module.password = 'changed')],
  ['has no room', true, () => (module.manner = 'refuse')],
  ['is pulled out meanwhile', true, () => (module.manner = 'breakOff')],
])('a print fails when the module %s, and the next one arrives', async (_, letsIn, break_) => {
  const { path } = await makeStrip()
  await break_()
  expect(await checkSFTPHost(host)).toBe(letsIn)
  const answer = await uploadFileWCM(path, host)
  expect(JSON.parse(String(answer))).toMatchObject({ ok: false, reason: expect.stringMatching(/./) })
  expect(answer).not.toContain('factory1')
  expect(await getLog()).toContain(`Printer module: ${JSON.parse(String(answer)).reason}`)
  await module.unplug()
  module = await plugInPrinterModule(module.port, module.key)
  expect(await uploadFileWCM(path, host)).toBe(true)
})

test.each(['ignore', 'mute'] as const)('a module that keeps silent holds up nobody: %s', async (manner) => {
  const { path } = await makeStrip()
  module.manner = manner
  const silent = { host, port: module.port, username: 'dnpwcm', patience: 300 }
  const reason = expect.stringContaining('took too long')
  expect(await sftpUpload(silent, path, '/prints/s4x6/1.jpg')).toEqual({ ok: false, reason, silent: true })
})

test('another device at the address of the module is not told the password, until the address is entered anew', async () => {
  expect(await checkSFTPHost(host)).toBe(true)
  await module.unplug()
  module = await plugInPrinterModule(module.port)
  expect(await checkSFTPHost(host)).toBe(false)
  expect(module.passwords).toEqual([])
  forgetModule(host)
  expect(await checkSFTPHost(host)).toBe(true)
})

import { beforeEach, expect, test, vi } from 'vitest'
import { externalFiles, list, read, remove, write } from '../../platform/files.ts'
import { setDate } from '../clock.ts'
import { MMKV_PREFERENCES } from '../storageKeys.ts'
import { storageDel, writeJson } from '../store.ts'
import { cleanLogs, debugLog, deleteFile, getLog } from './debugLog.ts'

const folder = `${externalFiles}/debugLogs`
const logged = async (file: string) => expect.poll(() => read(`${folder}/${file}`))

process.env.TZ = 'Europe/Madrid'

beforeEach(async () => {
  await remove(folder)
  storageDel(MMKV_PREFERENCES)
  setDate('2024-03-05T09:07:03')
})

test('a line goes to the file of the day', async () => {
  debugLog('first')
  debugLog('{"eventToken":"abc"}')
  const lines = '[2024-3-5 09:07:03 GMT+0100]: first\n[2024-3-5 09:07:03 GMT+0100]: {"eventToken":"***"}\n'
  await (await logged('Logfile 2024-3-5.txt')).toBe(lines)
  expect(await getLog()).toBeUndefined()
})

test('details are asked for later, and the line keeps its place, time and event', async () => {
  const getDetails = vi.fn(() => ({ email: 'anna@mail.example', id: 5 }))
  debugLog('first: ', getDetails)
  expect(getDetails).not.toHaveBeenCalled()
  setDate('2024-03-05T09:07:04')
  debugLog('second')
  writeJson(MMKV_PREFERENCES, { eventID: 12, eventName: 'Gala' })
  const lines = '[2024-3-5 09:07:03 GMT+0100]: first: {"email":"***","id":5}\n[2024-3-5 09:07:04 GMT+0100]: second\n'
  await (await logged('Logfile 2024-3-5.txt')).toBe(lines)
})

test('an event has one file, which no other id shares', async () => {
  writeJson(MMKV_PREFERENCES, { eventID: 12, eventName: 'Gala' })
  const others = ['Event 2024-3-4 123.txt', 'Event 2024-3-12 4.txt', 'Logfile 2024-12-1.txt']
  for (const name of others) await write(`${folder}/${name}`, 'other')
  debugLog('hello')
  await (await logged('Event 2024-3-5 12.txt')).toBe('[2024-3-5 09:07:03 GMT+0100]: 12_Gala: hello\n')

  setDate('2024-03-06T00:01:00')
  debugLog('next day')
  expect(await getLog()).toMatch(/12_Gala: hello\n\[2024-3-6 00:01:00 GMT\+0100\]: 12_Gala: next day\n$/)
})

test('what nobody has written to for 30 days goes', async () => {
  await write(`${folder}/old.txt`, '')
  const daysLater = (days: number) => setDate(new Date(Date.now() + days * 86_400_000))
  daysLater(29)
  await cleanLogs()
  daysLater(31)
  expect(await list(folder)).toHaveLength(1)
  await cleanLogs()
  await expect.poll(async () => (await list(folder))?.some(({ name }) => name === 'old.txt')).toBe(false)
})

test('removing a file answers what went wrong', async () => {
  expect(await deleteFile(`${externalFiles}/none`)).toContain('ENOENT')
  await (await logged('Logfile 2024-3-5.txt')).toContain('Deleting file failed: /kalvion/files/none. Error: ENOENT')
})

import { beforeEach, expect, test } from 'vitest'
import { zip } from '../../../host/files/zip.ts'
import { type AppEvents, on } from '../../core/events.ts'
import { defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { exists, externalFiles, makeFolder, put, remove, write } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { checkIfAssetsExist, downloadFiles, getFiles, unzipFiles } from './gallery.ts'

const folder = `${externalFiles}/background-gallery`
const names = async () => (await getFiles()).map(({ name }) => name)

let told: AppEvents['downloadFilesProgress'][0][] = []
on('downloadFilesProgress', (progress) => told.push(progress))

beforeEach(async () => {
  await cloud.mend('assets')
  await remove(folder)
  told = []
})

test('the gallery holds every background that the settings offer, and tells how far it is', async () => {
  expect(await checkIfAssetsExist()).toBe(false)
  let wasThere: Promise<boolean> | undefined
  const stop = on('downloadFilesProgress', (progress) => {
    if (progress === 100) wasThere = checkIfAssetsExist()
  })
  // Two screens may ask at once.
  expect(await Promise.all([downloadFiles(), downloadFiles()])).toEqual([true, true])
  stop()
  expect(await wasThere).toBe(true)

  const percents = told.slice(0, -1).map(Number)
  expect(told.at(-1)).toBe(100)
  expect(percents.length).toBeGreaterThan(2)
  expect(percents).toEqual([...new Set(percents)].sort((one, other) => one - other))
  expect(percents.at(-1)).toBe(99)

  const setting = listNodes(defaultTree).find(({ key }) => key === 'bg_background_files_selected')
  const offered = setting?.detail?.default_files as { filename: string }[]
  expect(await names()).toEqual(offered.map(({ filename }) => `${filename}.png`))
})

test.each([
  ['refused', { status: 404 }],
  ['torn', { torn: true }],
])('a download that is %s ends for those who follow it, and leaves nothing', async (_, failure) => {
  await cloud.fail('assets', failure)
  expect(await downloadFiles()).toBe(false)
  expect(told[0]).toBe('0')
  expect(told.at(-1)).toBe(null)
  expect(told).not.toContain(100)
  expect(await names()).toEqual([])
  expect(await checkIfAssetsExist()).toBe(false)
})

const file = (name: string) => ({ name, data: Buffer.from(name) })
const keep = (archive: Buffer) => put(`${folder}/temp.zip`, new Blob([new Uint8Array(archive)]))

test('an archive from a Mac brings only its pictures', async () => {
  await keep(zip([file('Beach.png'), file('__MACOSX/._Beach.png')]))
  expect(await unzipFiles()).toBe(true)
  expect(await names()).toEqual(['Beach.png'])
})

test.each([
  ['is cut off', zip([file('Beach.png'), file('City.png')]).subarray(0, 100)],
  ['reaches outside', zip([file('Beach.png'), file('../City.png')])],
])('of an archive that %s nothing arrives, and the gallery counts as missing', async (_, archive) => {
  await keep(archive)
  expect(await unzipFiles()).toBe(false)
  expect(await names()).toEqual(['temp.zip'])
  expect(await exists(`${externalFiles}/City.png`)).toBe(false)
  expect(await checkIfAssetsExist(true)).toBe(false)
  // The next download mends it.
  expect(await downloadFiles()).toBe(true)
  expect(await checkIfAssetsExist()).toBe(true)
})

test('pictures of the operator’s own are no gallery, unless they are asked for', async () => {
  await makeFolder(folder)
  expect(await checkIfAssetsExist(true)).toBe(false)
  await write(`${folder}/custom-logo.png`, '')
  expect(await checkIfAssetsExist()).toBe(false)
  expect(await checkIfAssetsExist(true)).toBe(true)
})

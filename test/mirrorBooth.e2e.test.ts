// A mirror booth plays and speaks through a whole session.
import { cp, mkdir, rm, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import makeThemes from '../assets/mirrorBooth/themes.zip.mjs'
import { openStore } from '../host/store.ts'
import { type Booth, openBooth } from './booth.ts'
import { awaitResult, loadEvent, startPhotos, tapButtons } from './guests.ts'

const secret = 'test'
let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 2, settings: { MMKV_SETTINGS_KEY: secret } })
  await loadEvent(booth, 'testEvent')
  await booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  await switchOn()
  return booth.close
})

const getFolder = () => join(booth.data, 'files/mirrorbooth')

/** The mirror booth, with its themes and voices. */
async function switchOn() {
  for (const { name, data } of makeThemes()) {
    const file = join(getFolder(), 'themes', name)
    await mkdir(dirname(file), { recursive: true })
    await writeFile(file, data)
  }
  await cp('assets/mirrorBooth/audios', join(getFolder(), 'audios'), { recursive: true })
  await booth.page.close()
  const store = await openStore(join(booth.data, 'store'), secret)
  const { preferences = '' } = await store.readAll()
  const settings = {
    mirrorBoothEnabled: true,
    mirrorboothVoiceOverAnimations: true,
    mirrorboothVoiceOverLanguage: 'english-female',
  }
  await store.write('preferences', JSON.stringify({ ...JSON.parse(preferences), ...settings }))
  await booth.openPage()
}

/** Which animations and recordings the booth plays from now on, in their order. Those that it has played before may lack. */
function recordFiles() {
  const files: string[] = []
  booth.page.on('request', (request) => {
    const [, file] = /\/mirrorbooth\/\w+\/(.+)$/.exec(decodeURIComponent(request.url())) ?? []
    if (file) files.push(file)
  })
  return files
}

test('guests of a strip are called, told to pose, and praised', async () => {
  const { page } = booth
  await page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  const files = recordFiles()
  await startPhotos(page, 'strip')
  await awaitResult(page)
  const praise = /^Photo transition animations\/Inbetween-en-female-\d+\.mp3$/
  const expected = [
    'Default/Are you ready/areyouready.json',
    'Default/Strike a pose/strikeapose.json',
    /^Strike a pose\/Before-capture-en-female-\d+\.mp3$/,
    'Countdown/Countdown-en-female-3.mp3',
    'Countdown/Countdown-en-female-2.mp3',
    'Countdown/Countdown-en-female-1.mp3',
    'Default/Inbetween/3.json',
    praise,
    'Default/Inbetween/2.json',
    'Default/Inbetween/1.json',
    'Default/Great job/greatjob.json',
    'Sharing/Share-your-file-en-female.mp3',
  ]
  const places = expected.map((file) =>
    files.findIndex((played) => (typeof file === 'string' ? played === file : file.test(played))),
  )
  expect(places, files.join('\n')).toEqual([...places].sort((one, other) => one - other))
  expect(places).not.toContain(-1)
})

test('guests of a booth that has lost its themes get their photo all the same', async () => {
  await rm(join(getFolder(), 'themes'), { recursive: true })
  await startPhotos(booth.page, 'strip')
  expect(await awaitResult(booth.page)).toMatch(/\.jpg$/)
  await tapButtons(booth.page, 'Confirm')
  await booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
})

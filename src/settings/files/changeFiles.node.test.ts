import { beforeEach, expect, test, vi } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { deleteAssets, type UploadResult, uploadAssets } from '../../event/sync/fileSettings.ts'
import { externalCache, externalFiles, remove, write } from '../../platform/files.ts'
import { mediaTypeOf, removeFiles, saveFiles, uploadFiles } from './changeFiles.ts'
import { markedWith, type TitledFiles } from './fileSetting.ts'
import { startingFiles } from './storedFiles.ts'

vi.mock('../../event/sync/fileSettings.ts', async (original) => ({
  ...(await original<object>()),
  uploadAssets: vi.fn(),
  deleteAssets: vi.fn(),
}))

const resources = `${externalFiles}/resources`
const stored: UploadResult = { ok: true, results: [] }
const upload = vi.mocked(uploadAssets)
const clear = vi.mocked(deleteAssets)

beforeEach(async () => {
  setPreferences(defaultPreferences)
  await remove(resources)
  upload.mockReset().mockResolvedValue(stored)
  clear.mockReset()
})

test.each([
  ['a.jpg', 'image/jpeg'],
  ['a.b.jpeg', 'image/jpeg'],
  ['a.JPG', 'image/png'],
  ['a.mov', 'video/quicktime'],
  ['json', 'application/json'],
  ['a.webp', 'image/png'],
])('%s is sent as %s', (name, type) => expect(mediaTypeOf(name)).toBe(type))

/** A picked file lies in the cache. */
async function pick(name: string, text = name) {
  const uri = `${externalCache}/${text}`
  await write(uri, text)
  return { name, uri }
}

test.each<[name: string, there: Record<string, string>, place: string]>([
  ['logo.png', {}, 'logo.png'],
  ['logo.png', { 'logo.png': 'new' }, 'logo.png'],
  ['logo.png', { 'logo.png': 'old', 'logo-1.png': 'older' }, 'logo-2.png'],
  ['a..b', { 'a..b': 'old' }, 'a.-1.b'],
  ['../../store/key.png', {}, 'key.png'],
  ['..', {}, '_'],
])('%s beside %j lies at %s', async (name, there, place) => {
  for (const [name, text] of Object.entries(there)) await write(`${resources}/${name}`, text)
  await uploadFiles([{ key: 'logo', file: await pick(name, 'new') }])
  expect(upload.mock.lastCall?.[0]).toMatchObject([{ file: { name: place }, val: `${resources}/${place}` }])
})

test('two files of one name, chosen together, both have a place', async () => {
  const files = [await pick('a.png', 'one'), await pick('a.png', 'two')]
  await saveFiles({ key: 'customize_filters_clothes', amount: 4 }, files)
  expect(upload.mock.lastCall?.[0]?.map(({ val }) => val)).toEqual([`${resources}/a.png`, `${resources}/a-1.png`])
})

const designs: TitledFiles = {
  places: [
    { key: 'button_design_photo', title: 'Photo', target: markedWith('photo') },
    { key: 'button_design_video', title: 'Video', target: markedWith('video') },
    { key: 'button_design_gif', title: 'GIF', target: markedWith('animatedgif') },
  ],
  options: { skipEventDataUpdate: true },
}

test('designs change together: first those taken away, then the new ones, while one that stays is left alone', async () => {
  updatePreferences({ eventID: '7', buttonDesignPhoto: '/a.png', buttonDesignVideo: '/b.png' })
  const order: string[] = []
  clear.mockImplementation(async () => void order.push('removal'))
  upload.mockImplementation(async () => {
    order.push('upload')
    return stored
  })
  const [photo] = startingFiles(designs)
  await saveFiles(designs, [photo, {}, await pick('logo.png')])
  expect(order).toEqual(['removal', 'upload'])
  expect(clear.mock.lastCall?.[0]).toEqual([{ key: 'button_design_video', val: null }])
  expect(upload.mock.lastCall).toMatchObject([
    [{ key: 'button_design_gif', file: { name: 'logo-animatedgif.png' } }],
    designs.options,
  ])
})

test('a design that the backend has not named yet counts as stored, until it does or the event changes', async () => {
  updatePreferences({ eventID: '7' })
  await saveFiles(designs, [await pick('logo.png'), {}, {}])
  const design = { name: 'logo-photo.png', uri: `${resources}/logo-photo.png` }
  expect(startingFiles(designs)).toEqual([design, {}, {}])
  await saveFiles(designs, startingFiles(designs))
  expect(clear.mock.lastCall?.[0]?.map(({ key }) => key)).toEqual(['button_design_video', 'button_design_gif'])

  const before = readPreferences()
  updatePreferences({ buttonDesignPhoto: '/other.png' })
  expect(startingFiles(designs)[0]).toEqual({ name: 'other.png', uri: '/other.png' })
  setPreferences({ ...before, eventID: '8' })
  expect(startingFiles(designs)[0]).toEqual({})
  setPreferences(before)
  await removeFiles([{ key: 'button_design_photo' }])
  expect(startingFiles(designs)[0]).toEqual({})
})

test('a setting without a field shows the file that the tree names', () => {
  const value = JSON.stringify([{ id: 4, filename: 'icon.png' }])
  updatePreferences({ eventData: [{ key: 'tab_logo_favicon', option: 'file', value }] })
  expect(startingFiles({ key: 'tab_logo_favicon' })).toEqual([{ name: 'icon.png', uri: 'icon.png' }])
  expect(startingFiles({ key: 'tab_logo_favicon', options: { isPhotoAICustom: true } })).toEqual([])
})

test('a new file waits for the removal of the old one, even for one that fails', async () => {
  let fail = () => {}
  clear.mockReturnValue(
    new Promise((_, reject) => {
      fail = () => reject(new Error('gone'))
    }),
  )
  const removed = removeFiles([{ key: 'logo' }]).catch(() => 'failed')
  const uploaded = saveFiles({ key: 'logo' }, [await pick('new.png')])
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(upload).not.toHaveBeenCalled()
  fail()
  expect(await removed).toBe('failed')
  expect(await uploaded).toEqual(stored)
})

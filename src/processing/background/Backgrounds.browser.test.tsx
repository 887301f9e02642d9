import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { type defaultPreferences, readPreferences, updatePreferences, usePreferences } from '../../core/preferences.ts'
import { useAnswer } from '../../core/useAnswer.ts'
import { type UploadResult, uploadAssets } from '../../event/sync/fileSettings.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import '../../ui/base.css'
import { Backgrounds } from './Backgrounds.tsx'
import { listBackgrounds } from './backgroundFiles.ts'

vi.mock('../../event/sync/fileSettings.ts', async (original) => ({
  ...(await original<object>()),
  uploadAssets: vi.fn(),
}))

const gallery = `${externalFiles}/background-gallery`
const resources = `${externalFiles}/resources`
const [beach, city, own] = [`${gallery}/Beach.png`, `${gallery}/City.png`, `${resources}/custom-old.png`]

const change = (choices: Partial<typeof defaultPreferences.selectedPhotoFilters.backgroundGallery>) =>
  updatePreferences(({ selectedPhotoFilters }) => ({
    selectedPhotoFilters: {
      ...selectedPhotoFilters,
      backgroundGallery: { ...selectedPhotoFilters.backgroundGallery, ...choices },
    },
  }))

type Props = Partial<Parameters<typeof Backgrounds>[0]>

/** Follows the preferences, as its owner does. */
function Page(props: Props) {
  const files = useAnswer(listBackgrounds, usePreferences().preferences)
  return <Backgrounds backgroundFiles={files ?? []} selectedBackground="" editValue={() => {}} {...props} />
}

const tile = (name: string) => page.getByRole('button', { name, exact: true })
const texts = (tiles = page.getByRole('button')) => tiles.elements().map(({ textContent }) => textContent)
const marked = () => texts(page.getByRole('button', { pressed: true }))

beforeEach(async () => {
  // An archive lies there until it is unpacked.
  for (const path of [beach, city, own, `${gallery}/temp.zip`]) await write(path, '')
  updatePreferences({ eventID: 1, bgBackgroundFilesUser: { filename: [own], id: [4] } })
})

test('operators choose among their own backgrounds and the gallery, or none, or leave it to chance', async () => {
  const editValue = vi.fn()
  const setShowRandomBackgroundOptions = vi.fn()
  await render(<Page {...{ editValue, setShowRandomBackgroundOptions }} />)
  await tile('Beach').click()
  await tile('Custom 1').click()
  await tile('None').click()
  await tile('Random Background').click()
  expect(texts()).toEqual(['None', 'Files', 'Random\nBackground', 'Custom 1', 'Beach', 'City'])
  expect(editValue.mock.calls).toEqual([
    [beach, false],
    [own, true],
    ['', false],
  ])
  expect(setShowRandomBackgroundOptions).toHaveBeenCalledOnce()
  change({ customOnly: true })
  await expect.poll(texts).not.toContain('Beach')
  updatePreferences({ bgBackgroundFilesUser: null })
  await expect.poll(texts).toEqual(['None', 'Files'])
})

test.each<[string, Props, Parameters<typeof change>[0], string[]]>([
  ['no background', {}, {}, ['None']],
  ['one', { selectedBackground: beach }, {}, ['Beach']],
  ['one for each photo', { selectedBackground: beach, multipleBackgrounds: [city, own] }, {}, ['Custom 1', 'City']],
  ['none for any photo', { selectedBackground: beach, multipleBackgrounds: [] }, {}, []],
  ['a random one', { selectedBackground: beach }, { random: true }, ['Random\nBackground']],
  ['the same random one', { multipleBackgrounds: [city] }, { randomFixed: true }, ['Random\nBackground']],
])('%s is marked', async (_, props, choices, expected) => {
  change(choices)
  await render(<Page {...props} />)
  await expect.element(tile('City')).toBeInTheDocument()
  expect(marked()).toEqual(expected)
})

const list = JSON.stringify([
  { id: 4, filename: 'custom-old.png' },
  { id: 5, filename: 'custom-sea%20side.jpg' },
  { id: 6, filename: 'custom-sky.png' },
])
const sent: UploadResult = { ok: true, results: [{ error: false, status: 200, data: { data: [{ value: list }] } }] }

test.each<[string, UploadResult, string, (number | string)[]]>([
  ['join the others', sent, 'Succesfully uploaded file!', [4, 5, 6]],
  [
    'join the others where there is no backend',
    { ok: true, results: [] },
    'Succesfully uploaded file!',
    [4, 'custom-sea%20side.jpg', 'custom-sky.png'],
  ],
  [
    'are refused by the backend',
    { ok: true, results: [{ error: true, status: 500 }] },
    'Error uploading file. Please try again.',
    [4],
  ],
  [
    'are too large',
    { ok: false, text: 'File size exceeded', value: '15' },
    'Error. File size exceeded. Select a file less than 15 MB',
    [4],
  ],
])('two pictures that %s', async (_, result, banner, ids) => {
  chooseFile(new File(['sea'], 'sea side.jpg'), new File(['sky'], 'sky.png'))
  const upload = vi.mocked(uploadAssets).mockReset()
  upload.mockImplementation(async (assets) => {
    // Without a backend the last path is all that the field holds.
    if (result.ok && !result.results.length) updatePreferences({ bgBackgroundFilesUser: String(assets.at(-1)?.val) })
    return result
  })
  await render(<NoticeBanner />)
  await render(<Page />)
  await tile('Files').click()
  await expect.element(page.getByText(banner)).toBeVisible()
  expect(upload.mock.calls.map(([assets]) => assets)).toMatchObject([
    [
      { key: 'bg_background_files_user', file: { type: 'image/jpeg' }, val: `${resources}/custom-sea%20side.jpg` },
      { key: 'bg_background_files_user', file: { type: 'image/png' }, val: `${resources}/custom-sky.png` },
    ],
  ])
  await expect.element(tile(`Custom ${ids.length}`)).toBeInTheDocument()
  expect(readPreferences().bgBackgroundFilesUser).toMatchObject({ id: ids })
})

import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { type defaultPreferences, readPreferences, updatePreferences, usePreferences } from '../../core/preferences.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { Backgrounds } from './Backgrounds.tsx'
import { listBackgrounds } from './backgroundFiles.ts'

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

test('pictures that operators pick join their own', async () => {
  updatePreferences({
    isDemoEvent: true,
    eventToken: 'token',
    eventData: [{ key: 'bg_background_files_user', value: JSON.stringify([{ id: 4, filename: 'custom-old.png' }]) }],
  })
  await render(<NoticeBanner />)
  await render(<Page />)
  chooseFile(new File(['no picture'], 'sky.png'))
  await tile('Files').click()
  await expect.element(page.getByText('Error uploading file')).toBeVisible()
  expect(texts()).not.toContain('Custom 2')

  const picture = await (await fetch('/assets/art/wedding/plain.png')).blob()
  chooseFile(new File([picture], 'sea side.jpg'), new File([picture], 'sky.png'))
  await tile('Files').click()
  await expect.element(page.getByText('Succesfully uploaded file!')).toBeVisible()
  expect(readPreferences().bgBackgroundFilesUser).toMatchObject({
    filename: [own, `${resources}/custom-sea%20side.jpg`, `${resources}/custom-sky.png`],
  })
  await expect.element(tile('Custom 3')).toBeInTheDocument()
})

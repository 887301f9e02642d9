import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { pressBackKey } from '../../app/navigation.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { deleteAssets, type UploadResult, uploadAssets } from '../../event/sync/fileSettings.ts'
import { read } from '../../platform/files.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import '../../ui/base.css'
import { FileEditor } from './FileEditor.tsx'
import { type FileSetting, fileSettingOf } from './fileSetting.ts'

vi.mock('../../event/sync/fileSettings.ts', async (original) => ({
  ...(await original<object>()),
  uploadAssets: vi.fn(),
  deleteAssets: vi.fn(),
}))

const upload = vi.mocked(uploadAssets)
const clear = vi.mocked(deleteAssets)

let finish = (_result: UploadResult) => {}
let fail = () => {}
beforeEach(() => {
  upload.mockReset().mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        finish = resolve
        fail = () => reject(new Error('no such file'))
      }),
  )
  clear.mockReset().mockImplementation(async () => {
    updatePreferences({ addTriggerBackground: null })
    return undefined
  })
})

function Page({ setting = fileSettingOf({ key: 'add_trigger_background' }) }: { setting?: FileSetting }) {
  const [show, setShow] = useState(true)
  return <FileEditor setting={setting} show={show} onClose={() => setShow(false)} />
}

const open = async (setting?: FileSetting) => {
  await render(<NoticeBanner />)
  return render(<Page setting={setting} />)
}
const button = (name: string) => page.getByRole('button', { name, exact: true })
const progress = page.getByRole('dialog', { name: 'Uploading file...' })

test.each<[outcome: string, end: () => void, banner: string]>([
  ['is stored', () => finish({ ok: true, results: [] }), 'Succesfully uploaded file!'],
  [
    'is too large',
    () => finish({ ok: false, text: 'File size exceeded', value: '15' }),
    'Error. File size exceeded. Select a file less than 15 MB',
  ],
  [
    'is refused by the backend',
    () => finish({ ok: true, results: [{ error: true, status: 500 }] }),
    'Error uploading file. Please try again.',
  ],
  ['makes the upload break', () => fail(), 'Error uploading file. Please try again.'],
])('a file that %s', async (_, end, banner) => {
  chooseFile(new File(['party'], 'party time.JPG', { type: 'image/jpeg' }))
  await open()
  await button('Select file').click()
  await button('Confirm').click()

  await expect.element(progress).toBeVisible()
  pressBackKey()
  await expect.poll(() => upload.mock.lastCall).toBeDefined()
  const [[asset] = []] = upload.mock.lastCall ?? []
  expect(asset).toMatchObject({
    key: 'add_trigger_background',
    file: { name: 'party%20time.JPG', type: 'image/png' },
    val: '/kalvion/files/resources/party%20time.JPG',
  })
  expect(await read(asset?.file.uri ?? '')).toBe('party')
  await expect.element(progress).toBeVisible()

  end()
  await expect.element(page.getByText(banner)).toBeVisible()
  await expect.element(progress).not.toBeInTheDocument()
})

test('a stored file is removed after a question, and replaced without leaving the sheet', async () => {
  updatePreferences({ addTriggerBackground: '/kalvion/files/resources/old.png' })
  chooseFile(new File(['new'], 'new.png'))
  await open()
  await button('Remove old.png').click()
  await button('Cancel').click()
  expect(clear).not.toHaveBeenCalled()
  await button('Remove old.png').click()
  const question = page.getByRole('dialog', { name: 'Confirmation' })
  await question.getByRole('button', { name: 'Confirm' }).click()
  expect(clear.mock.lastCall).toEqual([[{ key: 'add_trigger_background', val: null }]])
  await expect.element(question).not.toBeInTheDocument()
  await button('Select file').click()
  await button('Confirm').click()
  await expect.poll(() => upload.mock.lastCall?.[0]).toMatchObject([{ file: { name: 'new.png' } }])
})

test('a stored file that is only confirmed stays as it is', async () => {
  updatePreferences({ addTriggerBackground: '/kalvion/files/resources/old.png' })
  await open()
  await button('Confirm').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(upload).not.toHaveBeenCalled()
})

test('who has left the page is told, too', async () => {
  chooseFile(new File(['new'], 'new.png'))
  const screen = await open()
  await button('Select file').click()
  await button('Confirm').click()
  await expect.poll(() => upload.mock.lastCall).toBeDefined()
  await screen.unmount()
  finish({ ok: true, results: [] })
  await expect.element(page.getByText('Succesfully uploaded file!')).toBeVisible()
})

test('pictures for the AI are confirmed once each has a file, and those that are there stay', async () => {
  chooseFile(new File(['new'], 'new.png'))
  await open({
    title: 'Import Custom Background',
    places: [
      { key: 'customize_filters_background', title: 'Background' },
      { key: 'customize_filters_background_mask', title: 'Light Mask' },
    ],
    options: { isPhotoAICustom: true },
  })
  await button('Select file').first().click()
  await expect.element(button('new.png')).toBeVisible()
  await expect.element(button('Confirm')).toBeDisabled()
  await button('Select file').click()
  await button('Confirm').click()
  await expect.poll(() => upload.mock.lastCall?.[1]).toEqual({ isPhotoAICustom: true })
  expect(clear).not.toHaveBeenCalled()
})

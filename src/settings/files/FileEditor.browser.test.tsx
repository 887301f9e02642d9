import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { deleteAssets, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { externalCache, externalFiles, remove } from '../../platform/files.ts'
import { pressBackKey } from '../../shell/navigation.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import '../../ui/base.css'
import { FileEditor } from './FileEditor.tsx'
import { type FileSetting, fileSettingOf } from './fileSetting.ts'

vi.mock('../../event/uploads/fileSettings.ts', { spy: true })

const upload = vi.mocked(uploadAssets)
const clear = vi.mocked(deleteAssets)
const resources = `${externalFiles}/resources`

beforeEach(() => {
  vi.clearAllMocks()
  updatePreferences({ eventID: 7 })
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

const limited = [{ key: 'add_trigger_background', detail: [{ key: 'size', default: '1' }] }]
test.each<[outcome: string, event: Partial<Preferences>, banner: string, size?: number]>([
  ['is stored', {}, 'Succesfully uploaded file!'],
  ['is too large', { eventData: limited }, 'Error. File size exceeded. Select a file less than 1 MB', 1_000_001],
  ['is refused by the backend', onlineEvent, 'Error uploading file. Please try again.'],
  ['is gone', {}, 'Error uploading file. Please try again.', 0],
])('a file that %s', async (_, event, banner, size = 1) => {
  updatePreferences(event)
  await cloud.fail('events', { delay: 500 })
  chooseFile(new File(['a'.repeat(size)], 'party time.JPG', { type: 'image/jpeg' }))
  await open()
  await button('Select file').click()
  await expect.element(button('Confirm')).toBeEnabled()
  if (!size) await remove(`${externalCache}/picked`)
  await button('Confirm').click()
  if (event === onlineEvent) {
    await expect.element(progress).toBeVisible()
    pressBackKey()
    await expect.element(progress).toBeVisible()
  }
  await expect.element(page.getByText(banner)).toBeVisible()
  await expect.element(progress).not.toBeInTheDocument()
  await cloud.mend('events')
})

test('a stored file is removed after a question, and replaced without leaving the sheet', async () => {
  updatePreferences({ addTriggerBackground: `${resources}/old.png` })
  chooseFile(new File(['new'], 'new.png'))
  await open()
  await button('Remove old.png').click()
  await button('Cancel').click()
  expect(clear).not.toHaveBeenCalled()
  await button('Remove old.png').click()
  const question = page.getByRole('dialog', { name: 'Confirmation' })
  await question.getByRole('button', { name: 'Confirm' }).click()
  await expect.poll(() => readPreferences().addTriggerBackground).toBe('')
  await expect.element(question).not.toBeInTheDocument()
  await button('Select file').click()
  await button('Confirm').click()
  await expect.poll(() => readPreferences().addTriggerBackground).toBe(`${resources}/new.png`)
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
  await screen.unmount()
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
  await expect.poll(() => readPreferences().customizeFiltersBackgroundMask).toBeTruthy()
  expect(clear).not.toHaveBeenCalled()
})

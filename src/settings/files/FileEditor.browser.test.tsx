/*
 * Runs the file editor in a real browser, from choosing a file to the banner, the preferences and
 * the stored files. The upload functions are real but watched, so a test can also tell that one
 * was not called. Storing goes on after the sheet is confirmed, so the tests wait for a banner or
 * a preference before they judge the outcome.
 */
import { useState } from 'react'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { deleteAssets, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { externalCache, externalFiles, listNames, remove } from '../../platform/files.ts'
import { pressBackKey } from '../../shell/navigation.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { FileEditor } from './FileEditor.tsx'
import { type FileSetting, fileSettingOf } from './fileSetting.ts'

// With `spy` the module keeps its real functions and only records their calls.
vi.mock('../../event/uploads/fileSettings.ts', { spy: true })

const upload = vi.mocked(uploadAssets)
const clear = vi.mocked(deleteAssets)
const resources = `${externalFiles}/resources`

let picture: Blob
beforeAll(async () => {
  picture = await (await fetch('/assets/art/wedding/plain.png')).blob()
})
beforeEach(() => {
  vi.clearAllMocks()
  updatePreferences({ eventID: 7 })
})

/**
 * Plays the page's part: closing only changes `show`, so the editor stays drawn and can finish
 * storing.
 */
function Page({ setting = fileSettingOf({ key: 'add_trigger_background' }) }: { setting?: FileSetting }) {
  const [show, setShow] = useState(true)
  return <FileEditor setting={setting} show={show} onClose={() => setShow(false)} />
}

/**
 * The banner is rendered on its own, so unmounting the returned editor leaves it in place.
 */
const open = async (setting?: FileSetting) => {
  await render(<NoticeBanner />)
  return render(<Page setting={setting} />)
}
const button = (name: string) => page.getByRole('button', { name, exact: true })
const progress = page.getByRole('dialog', { name: 'Uploading file...' })

const limited = [{ key: 'add_trigger_background', detail: [{ key: 'size', default: '1' }] }]
const succeeded = 'Succesfully uploaded file!'
const failed = 'Error uploading file. Please try again.'
// `size` is the number of letters added behind the picture, so 1_000_001 of them alone are more
// than 1,000,000 bytes. A size of 0 stays 0, as the default replaces only undefined, and makes the
// test delete the picked copy before it confirms.
test.each<[outcome: string, event: Partial<Preferences>, banner: string, size?: number]>([
  ['is stored', {}, succeeded],
  ['is too large', { eventData: limited }, 'Error. File size exceeded. Select a file less than 1 MB', 1_000_001],
  ['is refused by the backend', onlineEvent, failed],
  ['is gone', {}, failed, 0],
])('a file that %s', async (_, event, banner, size = 1) => {
  updatePreferences(event)
  // Held requests keep the progress dialog open long enough to be checked.
  await cloud.fail('events', { held: true })
  chooseFile(new File([picture, 'a'.repeat(size)], 'party time.JPG', { type: 'image/jpeg' }))
  await open()
  await button('Select file').click()
  await expect.element(button('Confirm')).toBeEnabled()
  if (!size) await remove(`${externalCache}/picked`)
  await button('Confirm').click()
  if (event === onlineEvent) {
    await expect.element(progress).toBeVisible()
    // The back key must not close the dialog while the upload goes on.
    pressBackKey()
    await expect.element(progress).toBeVisible()
  }
  await cloud.mend('events')
  await expect.element(page.getByText(banner)).toBeVisible()
  await expect.element(progress).not.toBeInTheDocument()
})

const layer = { ty: 4, ip: 0, op: 9, st: 0, ks: {}, shapes: [] }
/**
 * A small Lottie animation with a single layer. The case with only `fr` and `name` is valid JSON
 * too, but has no layers and is refused.
 */
const animation = JSON.stringify({ fr: 1, ip: 0, op: 9, w: 100, h: 100, layers: [layer] })
// The name counts as well as the content: an ending in capitals and folders in front are accepted,
// a missing ending is not.
test.each([
  ['thanks.json', animation, succeeded],
  ['THANKS.JSON', animation, succeeded],
  ['../../thanks.json', animation, succeeded],
  ['thanks.json', 'Thanks!', failed],
  ['thanks.json', '{"fr":30,"name":"Anna"}', failed],
  ['thanks', animation, failed],
  ['thanks.mp4', 'no film', failed],
  ['thanks.png', 'no picture', failed],
])('a file "%s" with %s: %s', async (name, content, banner) => {
  chooseFile(new File([content], name))
  await open(fileSettingOf({ key: 'thank_you_screen' }))
  await button('Select file').click()
  await button('Confirm').click()
  await expect.element(page.getByText(banner)).toBeVisible()
  const { thankYouScreen } = readPreferences()
  // The whole folder is compared. After a success it holds just the file that the preference
  // names, even for `../../thanks.json`; after a failure nothing is left behind.
  const files = (await listNames(resources)).map((name) => `${resources}/${name}`)
  expect(files).toEqual(banner === succeeded ? [thankYouScreen] : [])
  if (banner === failed) expect(thankYouScreen).toBe(null)
})

test('a stored file is removed after a question, and replaced without leaving the sheet', async () => {
  updatePreferences({ addTriggerBackground: `${resources}/old.png` })
  chooseFile(new File([picture], 'new.png'))
  await open()
  await button('Remove: old.png').click()
  await button('Cancel').click()
  expect(clear).not.toHaveBeenCalled()
  await button('Remove: old.png').click()
  const question = page.getByRole('dialog', { name: 'Confirmation' })
  // Looked up inside the question, because the sheet has a "Confirm" button too.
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
  // The sheet shows the stored file, but no new one was chosen, so there is nothing to upload and
  // it just closes.
  await button('Confirm').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(upload).not.toHaveBeenCalled()
})

test('who has left the page is told, too', async () => {
  chooseFile(new File([picture], 'new.png'))
  const screen = await open()
  await button('Select file').click()
  await button('Confirm').click()
  // The editor goes without waiting for the result, which must reach the banner all the same.
  await screen.unmount()
  await expect.element(page.getByText('Succesfully uploaded file!')).toBeVisible()
})

test('pictures for the AI are confirmed once each has a file, and those that are there stay', async () => {
  chooseFile(new File([picture], 'new.png'))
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
  // The first place now shows new.png, so the one "Select file" that is left belongs to the mask.
  // Until it has a file as well, "Confirm" stays disabled.
  await button('Select file').click()
  await button('Confirm').click()
  await expect.poll(() => readPreferences().customizeFiltersBackgroundMask).toBeTruthy()
  expect(clear).not.toHaveBeenCalled()
})

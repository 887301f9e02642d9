import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { read } from '../../platform/files.ts'
import { getEntries, pressBackKey } from '../../shell/navigation.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { SettingsBottomSheet, type Sheet, type SheetFile, type SheetProps } from './SettingsBottomSheet.tsx'

const onClose = vi.fn()
const onConfirm = vi.fn()
beforeEach(() => setSpeed(0))
afterEach(() => {
  vi.resetAllMocks()
  vi.restoreAllMocks()
})

/** A page that hides its sheet whenever the sheet closes. */
function Page(sheet: Sheet) {
  const [show, setShow] = useState(true)
  const close = (confirmed: boolean) => {
    onClose(confirmed)
    setShow(false)
  }
  const props = { onConfirm, ...sheet, show, onClose: close } as SheetProps
  return <SettingsBottomSheet {...props} />
}

const open = (sheet: Sheet) => render(<Page {...sheet} />)
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const press = (name: string | RegExp) => button(name).click()
const confirm = () => press('Confirm')
const gave = () => onConfirm.mock.lastCall?.[0]

const languages = [
  { label: 'English', value: 'en' },
  { label: 'Español', value: 'es' },
]

test('gives the chosen option once, and is gone', async () => {
  await open({ options: languages, value: 'en' })
  await press('Español')
  await expect.element(button('Español')).toHaveAttribute('aria-pressed', 'true')
  const confirm = button('Confirm').element() as HTMLElement
  confirm.click()
  confirm.click()
  expect(onConfirm.mock.calls).toEqual([[languages[1]]])
  expect(onClose.mock.calls).toEqual([[true]])
  await pass(200)
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

const veil = () => page.getByRole('dialog').element().previousSibling as HTMLElement

async function drag(distance: number) {
  const header = page.getByRole('heading').element()
  const finger = (type: string, clientY: number) =>
    header.dispatchEvent(new PointerEvent(type, { clientY, pointerId: 1, bubbles: true }))
  finger('pointerdown', 100)
  finger('pointermove', 100 + distance)
  finger('pointerup', 100 + distance)
}

test.each<[closes: boolean, way: string, sheet: Sheet, leave: () => unknown]>([
  [true, 'the close button', {}, () => press('Close')],
  [true, 'a tap beside it', {}, () => veil().click()],
  [false, 'a tap beside it', { disableClose: true }, () => veil().click()],
  [true, 'the back key', {}, pressBackKey],
  [false, 'the back key', { disableClose: true }, pressBackKey],
  [true, 'a drag', {}, () => drag(200)],
  [false, 'a short drag', {}, () => drag(30)],
  [false, 'a drag', { loader: true }, () => drag(200)],
])('%s: %s closes %o', async (closes, _, sheet, leave) => {
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {})
  await open({ title: 'Name', ...sheet })
  await leave()
  expect(onClose.mock.calls).toEqual(closes ? [[false]] : [])
})

test('a special action leaves the sheet open, and is not done twice by a double tap', async () => {
  const onSpecialAction = vi.fn()
  await open({ inputField: true, value: 'code', onSpecialAction, showError: 'Unknown code' })
  await expect.element(page.getByRole('textbox')).toHaveFocus()
  await userEvent.keyboard('!')
  await confirm()
  await confirm()
  expect(onSpecialAction.mock.calls).toEqual([['code!']])
  await pass(1000)
  await confirm()
  expect(onSpecialAction).toHaveBeenCalledTimes(2)
  await pass(1000)
  await page.getByRole('textbox').click()
  await userEvent.keyboard('{Enter}')
  expect(onSpecialAction).toHaveBeenCalledTimes(3)
  expect(onClose).not.toHaveBeenCalled()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Unknown code')
})

test('a preset button fills the field, and makes an address complete', async () => {
  const extraButtons = [{ label: 'Default', value: '192.168.1.10' }]
  await open({ inputField: true, value: '192.168.1', valueRegExRequirements: /^(\d+\.){3}\d+$/, extraButtons })
  await expect.element(button('Confirm')).toBeDisabled()
  await press('Default')
  await expect.element(page.getByRole('textbox')).toHaveValue('192.168.1.10')
  await confirm()
  expect(gave()).toBe('192.168.1.10')
})

test.each<[string, (titles: string[]) => Sheet]>([
  ['a list', (titles) => ({ options: titles.map((label) => ({ label })) })],
  ['an icon list', (titles) => ({ iconList: true, options: titles.map((title) => ({ title })) })],
  ['a wheel', (options) => ({ scrollWheel: true, options, value: 'Last' })],
  ['a form', (titles) => ({ inputRows: titles.map((title) => ({ title })) })],
  ['choices', (options) => ({ inputRows: [{ title: '', options }] })],
  ['numbers', (titles) => ({ numberInput: true, numberInputRows: titles.map((typeTitle) => ({ typeTitle })) })],
  ['presets', (labels) => ({ inputField: true, extraButtons: labels.map((label) => ({ label, value: label })) })],
  ['a message', (titles) => ({ infoWindow: true, infoButtons: titles.map((title) => ({ title, onPress() {} })) })],
  ['a lock window', (titles) => ({ lockScreen: true, lockOptions: titles.map((title) => ({ title })) })],
])('%s keeps none of two equal entries that are gone', async (_, sheet) => {
  const { rerender } = await open(sheet(['Twin', 'Twin', 'Last']))
  await rerender(<Page {...sheet(['Last'])} />)
  await expect.element(page.getByText('Last')).toBeVisible()
  await expect.element(page.getByText('Twin')).not.toBeInTheDocument()
})

test('an entry with a menu opens it once it is chosen, unless it can be taken back', async () => {
  const onExtraMenuPress = vi.fn()
  const onConditional = vi.fn()
  const options = [
    { label: 'Sepia', value: 1, extraMenu: true },
    { label: 'Glitter', value: 2, extraMenu: true, toggleOffAllowed: true },
    { label: 'Random', value: 3, conditional: true },
  ]
  await open({ options, multiSelect: true, value: options, onExtraMenuPress, onConditional })
  await press('Sepia')
  await press('Options: Sepia')
  expect(onExtraMenuPress.mock.calls).toEqual([[options[0]], [options[0]]])
  await press('Glitter')
  await press('Random')
  expect(onConditional.mock.calls).toEqual([[options[2], [options[0], options[2]]]])
  await confirm()
  expect(gave()).toEqual([options[0], options[2]])
})

test('a wheel gives the entry that it was turned to', async () => {
  const options = Array.from({ length: 30 }, (_, value) => ({ label: `${value} s`, value }))
  await open({ scrollWheel: true, options, value: 12 })
  await expect.element(button('12 s')).toBeInViewport()
  await press('14 s')
  await expect.element(button('14 s')).toHaveAttribute('aria-current', 'true')
  await confirm()
  expect(gave()).toBe(14)
})

test('a wheel shows a value that it does not offer, and every entry can still be chosen', async () => {
  const options = [1, 2, 3].map((value) => ({ label: `${value} s`, value }))
  const entry = (name: string) => expect.element(button(name))
  const sheet = await open({ scrollWheel: true, options, value: 1.5 })
  await entry('1.5').toHaveAttribute('aria-current', 'true')
  await confirm()
  expect(gave()).toBe(1.5)
  await sheet.unmount()

  await open({ scrollWheel: true, options, value: '' })
  await entry('–').toHaveAttribute('aria-current', 'true')
  await entry('Confirm').toBeDisabled()
  await press('1 s')
  await entry('1 s').toHaveAttribute('aria-current', 'true')
  await confirm()
  expect(gave()).toBe(1)
})

test('the double wheel gives a time with a colon, and shows nothing for what is no time', async () => {
  const options: [string[], string[]] = [
    ['08', '09', '10'],
    ['29', '30', '31'],
  ]
  const screen = await open({ doubleScrollWheel: true, options, value: '09.30' })
  const both = ['10', '31'].map(button)
  for (const entry of both) (entry.element() as HTMLElement).click()
  for (const entry of both) await expect.element(entry).toHaveAttribute('aria-current', 'true')
  await confirm()
  expect(gave()).toBe('10:31')
  await screen.unmount()

  await open({ doubleScrollWheel: true, options, value: '9:30' })
  await expect.element(button('09')).not.toBeInTheDocument()
})

test('number rows show the number that was understood, and their range', async () => {
  const row = {
    typeTitle: 'Photo',
    value: 12,
    minNumber: 2,
    maxNumber: 50,
    typeFormat: 'MB',
    maxLength: 2,
    key: 'photo',
  }
  await open({ numberInput: true, numberInputRows: [row, { typeTitle: 'Margin', minNumber: 0, maxNumber: 10 }] })
  const photo = page.getByRole('textbox').first()
  await expect.element(page.getByText('Allowed size')).toHaveTextContent('Allowed size: 2-50 MB')
  await photo.clear()
  await expect.element(photo).toHaveValue('0')
  await photo.click({ position: { x: 3, y: 3 } })
  await userEvent.keyboard('75')
  await expect.element(photo).toHaveValue('75')
  await page.getByRole('textbox').last().fill('012.5')
  await confirm()
  expect(gave()).toMatchObject([{ key: 'photo', value: 75 }, { value: 12 }])
})

test('a form gives its rows with what was typed and chosen', async () => {
  const inputRows = [
    { title: 'Name', key: 'name' },
    { title: 'Security', value: 'none', options: ['WPA', 'WEP'] },
  ]
  await open({ inputRows })
  await page.getByRole('textbox', { name: 'Name' }).fill('Garden')
  await press('WPA')
  await confirm()
  expect(gave()).toMatchObject([{ key: 'name', value: 'Garden' }, { value: 'WPA' }])
})

test('a picked file lies in the cache, and its name is encoded', async () => {
  await open({ uploader: true, uploaderType: 'audio', value: [] })
  await expect.element(button('Confirm')).toBeDisabled()
  chooseFile(new File(['la'], "it's (1).mp3", { type: 'audio/mpeg' }))
  await press('Select file')
  await expect.element(button('Play')).toBeVisible()
  expect(getEntries().at(-1)?.params).toMatchObject({ types: ['audio/*'], several: false })
  await confirm()
  const [file] = gave() as SheetFile[]
  expect(file).toMatchObject({ name: 'it%27s%20%281%29.mp3', type: 'audio/mpeg', size: 2 })
  expect(await read(file?.uri ?? '')).toBe('la')
})

test('a stored file is only removed by the page', async () => {
  const showDeleteAlert = vi.fn()
  const name = `${'a'.repeat(200)}.mp4`
  await open({ uploader: true, value: [{ name: `video-${name}`, uri: '/a.mp4' }], showDeleteAlert })
  await expect.element(button(`Remove: ${name}`)).toBeInViewport({ ratio: 0.9 })
  await press(`Remove: ${name}`)
  expect(showDeleteAlert).toHaveBeenCalledOnce()
  await expect.element(button(`Remove: ${name}`)).toBeVisible()
})

test('an untouched colour comes back as it was, a changed one in upper case', async () => {
  await open({ colorPicker: true, value: '#f98370', colorSwatches: ['#54b385'] })
  await press('Select')
  expect(gave()).toBe('#f98370')
  await press('#54b385')
  await press('Select')
  expect(gave()).toBe('#54B385')
  ;(page.getByRole('slider', { name: 'Opacity' }).element() as HTMLElement).focus()
  await userEvent.keyboard('{Home}')
  await press('Select')
  expect(gave()).toBe('#54B38500')
})

test('the cancel button of an alert closes it, unless it has an action of its own', async () => {
  const question: Sheet<'alert'> = { alert: true, value: 'Delete?', buttonText: 'Yes', cancelText: 'No' }
  const screen = await open(question)
  await press('Yes')
  expect(gave()).toBe(true)
  await press('No')
  expect(onClose.mock.calls).toEqual([[false]])
  await screen.unmount()

  const onCancelAction = vi.fn()
  await open({ ...question, onCancelAction })
  await press('No')
  expect(onCancelAction).toHaveBeenCalledOnce()
  expect(onClose).toHaveBeenCalledOnce()
})

test('the lock window masks a secret until its eye is tapped', async () => {
  const onPress = vi.fn()
  await open({ lockScreen: true, lockOptions: [{ title: 'PIN', value: '482915', icon: true, onPress }] })
  await expect.element(page.getByText('••••')).toBeVisible()
  await press('Show: PIN')
  await expect.element(page.getByText('482915')).toBeVisible()
  expect(onPress).not.toHaveBeenCalled()
})

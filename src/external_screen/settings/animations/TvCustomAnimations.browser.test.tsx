/*
 * Runs the page for the operator's own animations in a real browser, with real files and
 * preferences. Each test taps buttons as an operator would, then looks at what the preview draws,
 * at the slots' preferences and at the copies in the animation folder. The tests cover replacing,
 * refused files, resetting, playing only in view, and leaving by the cross.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../../app/NoticeBanner.tsx'
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import { externalCache, listNames, read, remove, write } from '../../../platform/files.ts'
import { getEntries, push, reset } from '../../../shell/navigation.ts'
import { chooseFile } from '../../../test/chooseFile.ts'
import { downloadTvAnimations } from '../../animations/pack.ts'
import { animationFolder, slots } from '../../animations/slots.ts'
import { TvCustomAnimations } from './TvCustomAnimations.tsx'

const open = () =>
  render(
    <div style={{ height: '100vh' }}>
      <TvCustomAnimations />
      <NoticeBanner />
    </div>,
  )
/** In the order of the page. */
const order = ['presession1', 'presession2', 'countdown', 'recording']
/**
 * The place in `order` is the place among the list items, so only the four slots named there can
 * be looked up.
 */
const button = (slot: string, name: string) =>
  page.getByRole('listitem').nth(order.indexOf(slot)).getByRole('button', { name, exact: true })
const preview = (slot: string) => page.getByRole('listitem').nth(order.indexOf(slot)).element()
/**
 * The `|| []` drops slots with an empty preference, so an empty list means that no slot has a file
 * of its own.
 */
const own = () => Object.values(slots).flatMap((slot) => readPreferences()[slot.own] || [])
/**
 * The folder holds the booth's animations too, so only the prefix tells the copies apart.
 */
const copies = async () => (await listNames(animationFolder)).filter((name) => name.startsWith('custom_anim_'))

/**
 * Its 90 by 30 becomes the viewBox "0 0 90 30", which can't be mistaken for the booth's animations
 * with their 1920 by 1080.
 */
const document = { fr: 30, ip: 0, op: 30, w: 90, h: 30, layers: [{ ty: 4, ip: 0, op: 30, st: 0, ks: {}, shapes: [] }] }
const asFile = (content: unknown, name: string) => new File([JSON.stringify(content)], name)
const loadPicture = async () => (await fetch('/assets/art/wedding/plain.png')).blob()

// The booth's animations must lie in the folder before the page is drawn, as the previews of slots
// without a file of their own show them.
beforeEach(async () => {
  expect(await downloadTvAnimations()).toBe(true)
})

test('a picture takes the place of an animation, and an animation that of the picture', async () => {
  await open()
  chooseFile(new File([await loadPicture()], 'our.garden.png'))
  await button('presession2', 'Replace').click()
  await expect.poll(() => preview('presession2').querySelector('img')?.naturalWidth).toBeGreaterThan(0)
  const { exScreenPreSessionAnimation2: picture } = readPreferences()
  expect(picture).toMatch(/animations\/custom_anim_\d{13}\.png$/)

  // The ending is in capitals on purpose: `replaceAnimation` lowers it, so the copy must end in
  // ".json".
  chooseFile(asFile(document, 'PARTY.JSON'))
  await button('presession2', 'Replace').click()
  await expect.poll(() => preview('presession2').querySelector('svg')?.getAttribute('viewBox')).toBe('0 0 90 30')
  const { exScreenPreSessionAnimation2: animation } = readPreferences()
  expect(animation).toMatch(/animations\/custom_anim_\d{13}\.json$/)
  expect(await read(animation)).toBe(JSON.stringify(document))
  expect(own()).toEqual([animation])
  // The picture's copy is still there beside the animation's, as replacing writes a new file and
  // only moves the preference to it.
  expect(await copies()).toHaveLength(2)
  // `replaceAnimation` doesn't wait for the picked file to be removed, so this has to poll.
  await expect.poll(() => listNames(`${externalCache}/picked`)).toEqual([])
})

const broken = 'This file is damaged, or it is no Lottie animation. Please choose another one.'
// The first three files can't be read as what their ending says, so nothing is copied. The fourth
// is readable and fails only while it is copied, hence the other banner.
test.each<[what: string, file: File, banner: string]>([
  ['a document without an animation', asFile({ fr: 30, name: 'Anna' }, 'settings.json'), broken],
  ['half a document', new File(['{'], 'half.json'), broken],
  ['a damaged picture', new File(['garden'], 'garden.jpg'), broken],
  ['an animation that finds no room', asFile(document, 'party.json'), 'Error uploading file. Please try again.'],
])('%s is refused, and changes nothing', async (_, file, banner) => {
  // The slot starts with a file of its own, so that a refusal which emptied or changed it would
  // show.
  const before = `${animationFolder}/custom_anim_1.json`
  await write(before, JSON.stringify(document))
  updatePreferences({ exScreenRecordingAnimation: before })
  await open()
  if (banner !== broken) {
    // A file now stands where the folder was, so no copy can be written below it.
    await remove(animationFolder)
    await write(animationFolder, 'in the way')
  }
  chooseFile(file)
  await button('recording', 'Replace').click()
  await expect.element(page.getByText(banner)).toBeVisible()
  expect(own()).toEqual([before])
  // In the last case the folder itself has been replaced by a file, so there are no copies to
  // list.
  if (banner === broken) expect(await copies()).toEqual(['custom_anim_1.json'])
  await expect.element(button('recording', 'Replace')).toBeEnabled()
})

test('after a question the animation of the booth is back, and the file gone', async () => {
  const path = `${animationFolder}/custom_anim_1.json`
  await write(path, JSON.stringify(document))
  updatePreferences({ exScreenCountdownAnimation: path })
  await open()
  const shown = () => preview('countdown').querySelector('svg')?.getAttribute('viewBox')
  await expect.poll(shown).toBe('0 0 90 30')
  const question = page.getByRole('dialog', { name: 'Reset animation' })
  // Closing the question first must leave the file in use; only the second round confirms.
  await button('countdown', 'Reset to default').click()
  await question.getByRole('button', { name: 'Close' }).click()
  await expect.element(question).not.toBeInTheDocument()
  expect(own()).toEqual([path])

  await button('countdown', 'Reset to default').click()
  await question.getByRole('button', { name: 'Reset' }).click()
  await expect.poll(shown).toBe('0 0 1920 1080')
  expect(own()).toEqual([])
  // `resetAnimation` starts the deletion without waiting for it, so the file may outlive the
  // preference for a moment.
  await expect.poll(copies).toEqual([])
})

test('only what is in view plays', async () => {
  const { container } = await open()
  // Eleven is the number of slots in `cards`: 2 + 1 + 1 + 3 + 2 + 1 + 1.
  await expect.poll(() => container.querySelectorAll('svg[viewBox="0 0 1920 1080"]').length).toBe(11)
  const [first, last] = [preview('presession1'), page.getByRole('listitem').last().element()]
  // Drawing another moment changes the markup, so markup that stays the same means an animation
  // that stands still.
  const before = [first.innerHTML, last.innerHTML]
  await expect.poll(() => first.innerHTML).not.toBe(before[0])
  expect(last.innerHTML).toBe(before[1])
  last.scrollIntoView()
  await expect.poll(() => last.innerHTML).not.toBe(before[1])
})

test('two taps on the cross leave only this page', async () => {
  reset('Main')
  push('SettingsPage', { activePage: 'menu_tv_functions' })
  push('SettingsPageModalAnimation', { activePage: 'EXTERNAL_SCREEN_CUSTOM_ANIMATIONS' })
  await open()
  // The element is fetched once and clicked twice without waiting in between, so the second tap
  // comes before the page has gone. Were it to count, the settings page below would be left too.
  const cross = page.getByRole('button', { name: 'Close' }).element() as HTMLElement
  cross.click()
  cross.click()
  // An entry that slides out can still be listed, so those that are leaving don't count.
  const left = getEntries().filter(({ phase }) => phase !== 'leaving')
  expect(left.map(({ name }) => name)).toEqual(['Main', 'SettingsPage'])
})

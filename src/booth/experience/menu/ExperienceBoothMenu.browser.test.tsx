import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { loadEventFromJSON } from '../../../activation/loadEvent.ts'
import { collectScreens } from '../../../app/collectScreens.ts'
import { NoticeBanner } from '../../../app/NoticeBanner.tsx'
import { StackView } from '../../../app/StackView.tsx'
import { followLanguage } from '../../../app/watchers/followLanguage.ts'
import { getNameFromPath } from '../../../core/media/fileTypes.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../../core/preferences.ts'
import { EXP_BOOTH_VOLUME } from '../../../core/storageKeys.ts'
import { storageSet } from '../../../core/store.ts'
import { changeLanguage, t } from '../../../i18n/i18n.ts'
import { assetPath, copy, remove } from '../../../platform/files.ts'
import { getEntries, getRoute, goBack, navigate, rebuild, reset } from '../../../shell/navigation.ts'
import { cloud } from '../../../test/cloud.ts'
import { addExperience } from '../../../test/experiences.ts'
import { fling, moveFingers, touch } from '../../../test/finger.ts'
import { followWindow } from '../../../ui/layout.ts'
import { experienceFolder } from '../paths.ts'

const titles = ['Age Me', 'Baby Face', 'Caveman', 'Disco Fever', 'Forest Elf', 'Glam Me Up', 'Rock Star']
const folderOf = (title: string) => `${experienceFolder}/experiences/${title}`

const button = (name: string) => page.getByRole('button', { name, exact: true })
const isOrdinary = () => expect.element(button('Photo')).toBeVisible()

/** The names of the tiles, row by row as they stand on the screen. */
function readRows() {
  const rows = new Map<number, string[]>()
  for (const { ariaLabel: name, offsetTop } of document.querySelectorAll<HTMLElement>('main button'))
    if (name && titles.includes(name)) rows.set(offsetTop, [...(rows.get(offsetTop) ?? []), name])
  return [...rows.values()]
}
const readLengths = () => readRows().map(({ length }) => length)

async function open(settings: Partial<Preferences> = {}) {
  setPreferences({
    ...defaultPreferences,
    eventID: 7,
    experienceBoothEnabled: true,
    experienceBoothExperiencesOnly: true,
    ...settings,
  })
  reset('Main')
  rebuild()
  await render(
    <>
      <StackView screens={collectScreens()} />
      <NoticeBanner />
    </>,
  )
}

/** A screen over the home, from which somebody comes back. */
async function comeBack(change = () => {}) {
  navigate('Gallery')
  await expect.element(button('Language')).not.toBeInTheDocument()
  change()
  goBack()
}

beforeEach(async () => {
  onTestFinished(followWindow())
  await page.viewport(412, 915)
  changeLanguage('en')
  for (const title of [...titles, '_Draft']) {
    await copy(assetPath('scenes/home-phone.svg'), `${folderOf(title)}/preview.png`)
    await addExperience(title)
  }
})

test('the tiles lie in rows, and always in the same places until the settings empty the grid', async () => {
  await open()
  await expect.poll(readLengths).toEqual([2, 3, 2])
  const rows = readRows()
  expect(rows.flat().sort()).toEqual(titles)

  await comeBack()
  await expect.poll(readRows).toEqual(rows)
  rebuild()
  await expect.poll(readRows).toEqual(rows)
  await page.viewport(800, 1280)
  await expect.poll(readRows).toEqual(rows)

  await comeBack(() => updatePreferences({ experienceBoothItems: [] }))
  await expect.poll(readLengths).toEqual([4, 3])
  // There is no room for these rows.
  await page.viewport(412, 915)
  await expect.poll(readLengths).toEqual([2, 3, 2])
})

test('guests see what the operator has chosen, or the ordinary home when that is nothing', async () => {
  await open({ experienceBoothItemsVisible: [{ value: 'rock_star' }, { value: 'glam_me up' }] })
  await expect.poll(() => readRows().flat().sort()).toEqual(['Glam Me Up', 'Rock Star'])
  await comeBack(() =>
    updatePreferences({ experienceBoothItems: [], experienceBoothItemsVisible: [{ value: 'glam_me_up' }] }),
  )
  await isOrdinary()
})

test('a tile goes with the folder of its experience, and the last one leaves the ordinary home', async () => {
  await open()
  await expect.poll(() => readRows().flat()).toHaveLength(7)
  const [first = '', ...others] = readRows().flat()
  await remove(folderOf(first))
  await comeBack()
  await expect.poll(() => readRows().flat()).toEqual(others)
  await remove(experienceFolder)
  await comeBack()
  await isOrdinary()
  // Its operator has left the settings before the download was over.
  await addExperience(first)
  await expect.poll(() => readRows().flat()).toEqual([first])
})

test('a second tap opens nothing more', async () => {
  await open()
  await expect.element(button('Rock Star')).toBeVisible()
  const [tile, gallery] = ['Rock Star', 'Gallery'].map((name) => button(name).element() as HTMLElement)
  tile?.click()
  tile?.click()
  gallery?.click()
  expect(getEntries().map(({ name }) => name)).toEqual(['Main', 'ExperienceDetail'])
  expect(getEntries().at(-1)?.params).toMatchObject({ item: { name: 'Rock Star', key: 'rock_star' } })
})

test('a finger scrolls the tiles with a sound, and a fling aside opens the menu for the operator', async () => {
  const played: string[] = []
  vi.spyOn(HTMLAudioElement.prototype, 'play').mockImplementation(async function (this: HTMLAudioElement) {
    played.push(`${getNameFromPath(new URL(this.src).pathname)} ${this.volume}`)
  })
  storageSet(EXP_BOOTH_VOLUME, '0.4')
  await page.viewport(412, 500)
  await open()
  await expect.element(button('Rock Star')).toBeVisible()
  const tile = button(readRows()[1]?.[1] ?? '')
  await (await moveFingers(tile, [[0, 0]], [[0, -30]], [[0, -90]]))()
  await expect.poll(() => played).toEqual(['scroll.mp3 0.4'])
  await fling(tile, [130, 5])
  await expect.poll(getRoute).toBe('Menu')
  expect(played).toHaveLength(1)
})

test('a flag changes the language and no tile, also without internet, which it tells', async () => {
  onTestFinished(async () => void (await cloud.mend('events')))
  const accessKey = 'a1b2c3d4-0101-4000-8000-000000300101'
  await loadEventFromJSON({ env: 'prod', eventID: 300101, accessKey })
  onTestFinished(followLanguage())
  await open({ ...readPreferences(), experienceBoothEnabled: true, experienceBoothExperiencesOnly: true })
  await expect.poll(() => readRows().flat()).toHaveLength(7)
  const rows = readRows()

  async function choose(flag: string, language: string, gallery: string) {
    const choice = page.getByRole('button', { name: /^(Language|Idioma)$/ })
    await touch(choice)
    await touch(button(flag))
    await expect.element(button(gallery)).toBeVisible()
    await expect.poll(() => readPreferences().languageUpdateNeeded).toBe(false)
    expect(readPreferences().language).toBe(language)
    await expect.poll(readRows).toEqual(rows)
    await touch(choice)
    await expect.element(button('English')).toBeVisible()
    await expect.element(button(flag)).not.toBeInTheDocument()
    await touch(choice)
  }
  await choose('Português', 'pt-BR', 'Galeria')
  await cloud.fail('events', { torn: true })
  await choose('Español', 'es-ES', 'Galería')
  await expect.element(page.getByText(t('SETTINGS_CHANGING_LANGUAGE_LATER'))).toBeVisible()
})

import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { getAITemplates } from '../../../core/internet/aiService.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import type { AIScene, TemplateLayout } from '../../../core/records.ts'
import { playSound } from '../../../platform/browser/sounds.ts'
import { assetPath } from '../../../platform/files.ts'
import { startSession } from '../../../session/start.ts'
import { getCurrent, getStage } from '../../../test/sessions.ts'
import { watchFor } from '../../../test/watchFor.ts'
import { AISelector } from './AISelector.tsx'

vi.mock('../../../core/internet/aiService.ts', { spy: true })
vi.mock('../../../platform/browser/sounds.ts', { spy: true })

const picture = (name: string) => assetPath(`art/guests/${name}.png`)
const scene = (id: number | null, name: string, file: string, category = 'worldswap'): AIScene => ({
  id,
  name,
  preview: picture(file),
  preview_landscape: `${picture(file)}?wide`,
  category,
})
const moon = scene(7, 'Moon', 'kids')
const castle = scene(8, 'Castle', 'family')
const beach = scene(9, 'Beach', 'friends')
const own = scene(null, 'Our garden', 'couple', 'faceswap')

/** An event that offers these scenes of the service, whatever the booth knows of them. */
const chosen = (ids: number[]) => ({ eventData: [{ key: 'pe_ai_default_scenes_ids', value: JSON.stringify(ids) }] })

const wide = { photos: [{ type: 'AI', width: 3, height: 2 }] } as TemplateLayout

async function open(event: Partial<Preferences>, template: TemplateLayout | null = null) {
  setPreferences({ ...defaultPreferences, ...event })
  const [onClose, onConfirm] = [vi.fn(), vi.fn()]
  const screen = await render(<AISelector template={template} onClose={onClose} onConfirm={onConfirm} />)
  return { onClose, onConfirm, ...screen }
}

const tile = (name: string) => page.getByRole('button', { name })
const tiles = () =>
  page
    .getByRole('button')
    .elements()
    .map(({ textContent }) => textContent)
    .filter(Boolean)

beforeEach(() => {
  vi.mocked(playSound)
    .mockClear()
    .mockReturnValue(() => {})
  vi.mocked(getAITemplates).mockResolvedValue({ templates: [moon, castle, beach] })
})

test('of two quick taps on two scenes the first one counts', async () => {
  setPreferences({ ...defaultPreferences, photoAISelectedScenes: [moon, castle] })
  await render(<StackView screens={collectScreens()} />)
  startSession('photo_ai')
  await expect.element(tile('Castle')).toBeVisible()
  const session = getCurrent()
  for (const name of ['Castle', 'Moon']) (tile(name).element() as HTMLElement).click()
  await expect.poll(getStage).not.toBe('aiSelector')
  expect(session?.getState().choices.photoAISelectedID).toBe(8)
})

test('the event’s own scenes stand first, and one whose picture is missing keeps its name', async () => {
  const broken = { ...moon, preview: 'file:///kalvion/files/missing.png' }
  const { onConfirm } = await open({ photoAICustomScenes: [own], photoAISelectedScenes: [broken, castle] })
  const seen = () => [own, broken, castle].map(({ name }) => !!tile(name).element().querySelector('img'))
  await expect.poll(seen).toEqual([true, false, true])
  expect(tiles()).toEqual(['FaceswapOur garden', 'WorldswapMoon', 'WorldswapCastle'])
  await tile('Our garden').click()
  await tile('Moon').click()
  expect(onConfirm.mock.calls).toEqual([[own.preview], [7]])
})

test.each([
  ['the service’s', { photoAISelectedScenes: [moon] }, 7],
  ['the event’s own', { photoAICustomScenes: [own] }, own.preview_landscape],
])('a single scene needs no choice: %s', async (_, event, value) => {
  const sawPage = watchFor('Select AI scene')
  const { onConfirm } = await open(event, wide)
  await expect.poll(() => onConfirm.mock.calls).toEqual([[value]])
  expect(sawPage()).toBe(false)
  expect(playSound).not.toHaveBeenCalled()
})

test('an event that was loaded without the AI service gets its scenes now, and only these', async () => {
  await open(chosen([7, 9]))
  await expect.poll(tiles).toEqual(['WorldswapMoon', 'WorldswapBeach'])
  expect(readPreferences().photoAISelectedScenes).toEqual([moon, beach])
})

test.each([
  ['has chosen nothing', {}],
  ['has chosen what is no longer there', chosen([99])],
])('an event that %s offers all scenes, which are made from their pictures', async (_, event) => {
  const { onConfirm } = await open(event, wide)
  await tile('Castle').click()
  expect(tiles()).toEqual(['Moon', 'Castle', 'Beach'])
  expect(onConfirm.mock.calls).toEqual([[castle.preview_landscape]])
})

test.each<[string, Partial<Preferences>, boolean]>([
  ['the service says nothing about the event’s scenes', chosen([7, 9]), true],
  ['the service says nothing at all', {}, true],
  ['there is no network, whatever is on the booth', { photoAICustomScenes: [own, own] }, false],
])('guests are told, and led back, when %s', async (_, event, online) => {
  vi.mocked(getAITemplates).mockResolvedValue('no answer')
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(online)
  const { onClose } = await open(event)
  await expect.element(page.getByText('Make sure you have an active internet connection')).toBeVisible()
  await page.getByRole('button', { name: 'OK' }).click()
  expect(onClose).toHaveBeenCalledOnce()
})

test('while the service is silent the event’s own scenes are there', async () => {
  vi.mocked(getAITemplates).mockResolvedValue('no answer')
  await open({ ...chosen([7]), photoAICustomScenes: [own, own] })
  await expect.poll(tiles).toEqual(['FaceswapOur garden', 'FaceswapOur garden'])
})

test('a mirror booth asks for the choice, until it is made', async () => {
  const stop = vi.fn()
  vi.mocked(playSound).mockReturnValue(stop)
  const { unmount } = await open({
    photoAISelectedScenes: [moon, castle],
    mirrorBoothEnabled: true,
    mirrorboothVoiceOverAnimations: true,
    mirrorboothVoiceOverLanguage: 'spanish-male',
  })
  expect(playSound).toHaveBeenCalledWith('/kalvion/files/mirrorbooth/audios/Choose a scene/Choose-a-scene-es-male.mp3')
  await unmount()
  expect(stop).toHaveBeenCalledOnce()
})

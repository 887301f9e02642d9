import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../app/collectScreens.ts'
import { getRoute, goBack, push, reset } from '../app/navigation.ts'
import { StackView } from '../app/StackView.tsx'
import { setSpeed } from '../core/clock.ts'
import { defaultPreferences, setPreferences } from '../core/preferences.ts'
import { exists, externalFiles, fileAddress, write } from '../platform/files.ts'
import { startProcessing } from '../processing/start.ts'
import '../ui/base.css'
import type { CapturedFile } from '../processing/params.ts'
import { startSession } from './start.ts'

vi.mock('../processing/start.ts', () => ({ startProcessing: vi.fn(), getProcessing: vi.fn() }))

const layouts = [4, 1].map((numberOfPhotos) => {
  const photos = Array.from({ length: numberOfPhotos }, (_, photoId) => {
    return { photoId, centerX: 300, centerY: 200 + photoId * 400, width: 600, height: 400 }
  })
  return { width: 600, height: 1800, numberOfPhotos, photos, positionQR: [], version: 4 }
})

const handedOver = () => vi.mocked(startProcessing).mock.calls.map(([params]) => params)
const photosOf = (index: number) => handedOver()[index]?.fileArray as CapturedFile[]

async function serveTemplates(...served: typeof layouts) {
  const paths = served.map((_, index) => `${externalFiles}/overlays/${index}.json`)
  await Promise.all(served.map((layout, index) => write(paths[index] as string, JSON.stringify(layout))))
  const overlays = served.map((_, index) => `${externalFiles}/overlays/${index}.png`)
  const photoTemplateDesign = { ...defaultPreferences.photoTemplateDesign, overlays, positioning: paths }
  setPreferences({ ...defaultPreferences, eventID: 1, eventToken: 'event', photoTemplateDesign })
}

beforeEach(async () => {
  // Media keep to real time.
  setSpeed(10)
  vi.mocked(startProcessing).mockClear()
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
})

test('the guest picks a strip, and its four photos go to processing', async () => {
  await serveTemplates(...layouts)
  startSession('photo')
  await page.getByRole('button', { name: '1' }).click()
  await expect.element(page.getByText('3 Photos Left')).toBeVisible()
  await expect.poll(handedOver).toHaveLength(1)

  expect(handedOver()[0]).toMatchObject({
    originalVideo: null,
    sessionType: 'photo',
    template: layouts[0],
    overlayURL: `file://${externalFiles}/overlays/0.png`,
    songJukebox: '',
    isMosaic: false,
  })
  expect(new Set(photosOf(0).map(({ path }) => path)).size).toBe(4)
  for (const { path } of photosOf(0)) {
    const photo = await createImageBitmap(await (await fetch(fileAddress(path))).blob())
    expect([photo.width, photo.height]).toEqual([1920, 1080])
  }

  // Back on its screen, the session takes the next guests' photos, with the same template.
  push('Search')
  await expect.element(page.getByRole('button', { name: 'Close' })).not.toBeInTheDocument()
  goBack()
  await expect.poll(handedOver).toHaveLength(2)
  expect(photosOf(1)).toHaveLength(4)
  expect(photosOf(1)).not.toContainEqual(photosOf(0)[0])
})

test('a guest who leaves gets no photo, however late the camera answers', async () => {
  await serveTemplates(...layouts.slice(1))
  const encode = vi.spyOn(OffscreenCanvas.prototype, 'convertToBlob')
  let answer = (_late: Blob) => {}
  encode.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  startSession('photo')
  await expect.poll(() => encode.mock.calls.length).toBe(1)
  reset('Main')
  answer(new Blob(['the last guest']))
  encode.mockRestore()

  startSession('photo')
  await expect.poll(handedOver).toHaveLength(1)
  expect(photosOf(0)).toHaveLength(1)
  expect(photosOf(0)[0]).toMatchObject({ width: 1920 })
  expect(await exists((photosOf(0)[0] as CapturedFile).path)).toBe(true)
})

test('without a camera the session waits for it, and goes on when it is there', async () => {
  await serveTemplates(...layouts.slice(1))
  const { mediaDevices } = navigator
  const open = vi.spyOn(mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('', 'NotFoundError'))
  setPreferences({ ...defaultPreferences, camera: 'back' })
  startSession('photo')
  await expect.element(page.getByText('Reconnecting')).toBeVisible()
  expect(getRoute()).toBe('Session')
  open.mockRestore()
  mediaDevices.dispatchEvent(new Event('devicechange'))
  await expect.poll(handedOver).toHaveLength(1)
})

test('a camera that stays away leads back to the main screen', async () => {
  await serveTemplates(...layouts.slice(1))
  setSpeed(100)
  const open = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException())
  startSession('photo')
  await expect.poll(getRoute).toBe('Main')
  open.mockRestore()
})

/*
 * Opens the player over a settings page and follows how it is left. The films are made by FFmpeg
 * in plain colours, and the navigation stack is the app's own, with empty screens only for the
 * pages beneath. A preview must vanish along with its file, while any other film stays on disk.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { exists, externalFiles, makeFolder } from '../../platform/files.ts'
import { previewPath } from '../../processing/filmFiles.ts'
import { getEntries, getRoute, pressBackKey, push, reset } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { openVideoEffects } from '../openVideoEffects.ts'

const search = { key: 'vf_boomerang', title: 'Boomerang' }
const getVideo = () => document.querySelector('video') as HTMLVideoElement

/**
 * Overwrites what is there, since the previews all use one path.
 */
async function film(path: string, color: string, seconds: number) {
  await makeFolder(`${externalFiles}/preview`)
  const source = `color=${color}:s=320x240:d=${seconds}`
  expect(await executeWithArguments(['-f', 'lavfi', '-i', source, '-pix_fmt', 'yuv420p', '-y', path])).toBe(true)
}

async function openEditor() {
  setPreferences({ ...defaultPreferences, eventID: 7 })
  reset('Main')
  push('SettingsPage', { activePage: 'menu_video_effects', pageTitle: 'Video Effects', search })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Landingscreen') }} />)
}

/**
 * Exactly two entries may remain, so the player is gone and not just covered. The page must also
 * have kept its search and no longer be in preview.
 */
const isBack = () =>
  expect
    .poll(() => getEntries().map(({ name, params }) => [name, params]))
    .toEqual([
      ['Main', {}],
      ['SettingsPage', expect.objectContaining({ search, previewEffect: false })],
    ])

test('each preview plays once, and whatever ends it leads back to the page as it was', async () => {
  await openEditor()
  // The long films can't end by themselves before the button or the back key is pressed; the film
  // of one second does just that. Different lengths also show that each round loads its own film
  // and not the one before.
  for (const [seconds, end] of [
    [30, () => page.getByRole('button', { name: 'Close' }).click()],
    [20, pressBackKey],
    [1, () => {}],
  ] as const) {
    await film(previewPath, 'red', seconds)
    openVideoEffects(true)
    await expect.poll(() => getVideo()?.duration).toBe(seconds)
    await end()
    await isBack()
    // The next test counts on this too: it makes no film, so the player finds nothing to play.
    await expect.poll(() => exists(previewPath)).toBe(false)
  }
})

test('a preview that can’t be played says so, and can be closed', async () => {
  await openEditor()
  openVideoEffects(true)
  await expect.element(page.getByText("This photo or video can't be shown.")).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await isBack()
})

// After the pause the film plays to its end, which leads back to the page without a press.
test('any other film stays, and can be paused', async () => {
  const path = `${externalFiles}/reel.mp4`
  await film(path, 'blue', 5)
  await openEditor()
  push('VideoModal', { videoPath: path })
  await page.getByRole('button', { name: 'Pause' }).click()
  expect(getVideo().paused).toBe(true)
  await page.getByRole('button', { name: 'Play' }).click()
  await expect.poll(getRoute).toBe('SettingsPage')
  expect(await exists(path)).toBe(true)
})

/*
 * Renders the camera stage in a real browser with a video frame, then again beside a status
 * message, and compares where the two lie on the page. The message must end inside the window and
 * the frame above it, without shrinking much.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import lying from '../../../assets/art/party/video-landscape.json'
import upright from '../../../assets/art/party/video-portrait.json'
import type { TemplateLayout } from '../../core/records.ts'
import { assetPath } from '../../platform/files.ts'
import { Status } from '../../processing/waiting/Status.tsx'
import { followWindow } from '../../ui/layout.ts'
import { CameraStage } from './CameraStage.tsx'

const frames = { upright: ['portrait', upright], lying: ['landscape', lying] } as const

test.each([
  [1280, 800, 'upright'],
  [1422, 800, 'lying'],
  [800, 1422, 'upright'],
  [915, 412, 'upright'],
] as const)('on %i x %i points, words about the work cover nothing of a frame: %s', async (width, height, shape) => {
  await page.viewport(width, height)
  followWindow()
  const [name, template] = frames[shape]
  const layout = { template: template as TemplateLayout } as Parameters<typeof CameraStage>[0]['layout']
  const frame = assetPath(`art/party/video-${name}.png`)
  const stage = (
    <CameraStage sessionType="video" layout={layout} photosTaken={1} selectedOverlay={frame}>
      {null}
    </CameraStage>
  )
  const { rerender } = await render(stage)
  // Looks the image up anew at each call, because its box changes with the layout. The cast hides
  // that there may be no image yet, hence the optional chaining in the first poll.
  const getFrame = () => document.querySelector('img[src*="/party/"]')?.getBoundingClientRect() as DOMRect
  await expect.poll(() => getFrame()?.height).toBeGreaterThan(200)
  // Measured only once the frame has a real height, as it is the yardstick for the width at the
  // end.
  const before = getFrame()
  await rerender(
    <>
      {stage}
      <Status onPicture>Cropping and resizing</Status>
    </>,
  )
  const status = page.getByRole('status').element().getBoundingClientRect()
  await expect.poll(() => getFrame().bottom).toBeLessThan(status.top)
  expect(status.bottom).toBeLessThan(height)
  // Making room may cost the frame less than a quarter of its width.
  expect(getFrame().width).toBeGreaterThan(0.75 * before.width)
})

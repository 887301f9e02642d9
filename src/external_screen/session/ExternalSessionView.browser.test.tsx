import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { startProcessing } from '../../processing/start.ts'
import { startSession } from '../../session/start.ts'
import { getRoute, reset } from '../../shell/navigation.ts'
import '../../shell/guests.ts'
import { getStage, handedOver, makeLayout, serveTemplates } from '../../test/sessions.ts'
import { connectTelevision } from '../../test/television.ts'
import '../../ui/base.css'
import { downloadTvAnimations } from '../animations/pack.ts'

vi.mock('../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

beforeEach(async () => {
  vi.mocked(startProcessing).mockClear()
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
})

test('shots', async () => {
  setSpeed(1)
  await downloadTvAnimations()
  await serveTemplates(makeLayout(3))
  updatePreferences({
    tvFunctionsShowSession: true,
    showSessionTvLiveview: true,
    showSessionTvAnimations: true,
    countdownPhotos: 3,
  })
  await connectTelevision()
  startSession('photo')
  let last = ''
  for (let i = 0; i < 400 && getStage() !== 'ended'; i++) {
    const now = `${getStage()}`
    if (now !== last) {
      console.log(i, now)
      await new Promise((r) => setTimeout(r, 900))
      await page.screenshot({
        path: `${import.meta.env.VITE_ROOT ?? '/work/main'}/node_modules/.shots/tv-${i}-${now}.png`,
      })
    }
    last = now
    await new Promise((r) => setTimeout(r, 100))
  }
  expect(handedOver()).toHaveLength(1)
  console.log(JSON.stringify(readPreferences().exScreenPhotoSessionInProgress), getRoute())
})

import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { assetPath } from '../../platform/files.ts'
import { unzipThemes } from '../themes/pack.ts'
import { screens } from './screens.tsx'
import { UIExample } from './UIExample.tsx'
import '../../ui/base.css'

const event: Preferences = { ...defaultPreferences, eventID: 7, eventName: 'Emma & Noah', eventToken: 'token' }

/** What is drawn, once it stands still. Animations move on. */
async function markup(screen: ReactNode) {
  const { container, unmount } = await render(screen)
  const read = () =>
    [...container.querySelectorAll('header, nav, img, video')]
      .map(({ outerHTML }) => outerHTML.replace(/<svg[\s\S]*?<\/svg>/g, ''))
      .join('\n')
  let last = ''
  await expect
    .poll(
      () => {
        const before = last
        last = read()
        return last !== '' && last === before
      },
      { interval: 400 },
    )
    .toBe(true)
  await unmount()
  return last
}

const own = assetPath('img/photo_example_bg.png')
test.each<[keyof typeof screens, Partial<Preferences>]>([
  ['home', { appBrandingAppThemesLanding: 'wedding_2' }],
  ['home', { appBrandingButtonColorButton: '#D96CFF', buttonDesignHideLabels: true }],
  [
    'home',
    { appBrandingThemeColorHeaderText: '#F99207', appBrandingThemeColorTopBackground: '#000000', liveviewBg: true },
  ],
  ['home', { appBrandingButtonPositioningPosition: 'circular_path' }],
  ['home', { mirrorBoothEnabled: true }],
  ['thanks', { thankYouScreen: own }],
  ['inbetween', { inBetweenScreen: own }],
])('guests will see what the small %s showed: %j', async (screen, settings) => {
  if (settings.appBrandingAppThemesLanding) await unzipThemes()
  setPreferences(event)
  const promised = await markup(<UIExample screen={screen} settings={settings} />)
  setPreferences({ ...event, ...settings })
  const Screen = screens[screen]
  expect(promised).toBe(await markup(<Screen />))
})

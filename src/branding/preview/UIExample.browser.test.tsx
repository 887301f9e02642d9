/*
 * Renders `UIExample` in a real browser and holds the small screens against what guests get. The
 * main comparison draws one screen twice, first with settings handed in as a prop and then with
 * the same settings stored as preferences, and expects equal markup. The other tests look at the
 * attract screen's call, at films and at the use of the camera. Each test stores its preferences
 * before it renders, because the screens take from there whatever the prop leaves open.
 */
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import * as camera from '../../platform/devices/camera.ts'
import { assetPath } from '../../platform/files.ts'
import { ScreenContext } from '../../shell/navigation.ts'
import { unzipThemes } from '../themes/pack.ts'
import { screens } from './screens.tsx'
import { UIExample } from './UIExample.tsx'

// With `spy` the module keeps its real behaviour and only records its calls, so the last test can
// count how often the camera is borrowed.
vi.mock('../../platform/devices/camera.ts', { spy: true })

const event: Preferences = { ...defaultPreferences, eventID: 7, eventName: 'Emma & Noah', eventToken: 'token' }

/** What is drawn, once it stands still. Animations move on. */
async function markup(screen: ReactNode) {
  // Nested matches appear twice, once inside their parent and once alone, which does no harm as
  // both sides are read the same way. The content of inline `svg` elements is cut out, since its
  // frames differ from read to read.
  const { container, unmount } = await render(screen)
  const read = () =>
    [...container.querySelectorAll('header, nav, img, video')]
      .map(({ outerHTML }) => outerHTML.replace(/<svg[\s\S]*?<\/svg>/g, ''))
      .join('\n')
  // Starting empty means that the first read can't pass: it takes two equal, non-empty reads, 400
  // ms apart.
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
  // The theme's files have to be on the device before the first drawing, or both sides could agree
  // on the built-in look.
  if (settings.appBrandingAppThemesLanding) await unzipThemes()
  // The stored preferences are still without `settings` here, so the first markup can get them
  // only through the prop.
  setPreferences(event)
  const promised = await markup(<UIExample screen={screen} settings={settings} />)
  setPreferences({ ...event, ...settings })
  const Screen = screens[screen]
  expect(promised).toBe(await markup(<Screen />))
})

const on = { appBrandingEnableAttractScreen: true }
test.each<[Partial<Preferences>, RegExp | undefined]>([
  [{}, undefined],
  [on, /default_attractscreen/],
  [{ appBrandingAttractScreenImage: own }, /photo_example_bg/],
  // A theme brings its own call, which comes first.
  [{ ...on, appBrandingAttractScreenImage: own, appBrandingAppThemesLanding: 'wedding_2' }, /<svg/],
  [{ appBrandingAttractScreenImage: own, appBrandingAppThemesLanding: 'wedding_2' }, /<svg/],
])('with %j guests will be called by %s, also before that is switched on', async (settings, call) => {
  if (settings.appBrandingAppThemesLanding) await unzipThemes()
  setPreferences({ ...event, ...settings })
  const { container } = await render(<UIExample screen="attract" />)
  const calling = () => container.querySelector('[data-ready="true"]')?.innerHTML ?? ''
  // With an expected call the test ends here; the lines below are for the case without one.
  if (call) return expect.poll(calling).toMatch(call)
  await expect.poll(() => container.querySelector('nav')).toBeTruthy()
  // Polling can't prove that something stays away. Once the home screen's `nav` is there, the
  // attract screen gets another half second to show up.
  await new Promise((resolve) => setTimeout(resolve, 500))
  expect(calling()).toBe('')
})

test.each(['thanks', 'inbetween'] as const)('a film goes on in the small %s', async (screen) => {
  const film = assetPath('art/party/closing.mp4')
  setPreferences(event)
  const { container } = await render(
    <UIExample screen={screen} settings={{ thankYouScreen: film, inBetweenScreen: film }} />,
  )
  await expect.poll(() => container.querySelector('video')).toMatchObject({ loop: true, muted: true })
})

test('only the small recording has the camera, and only while its page is on top', async () => {
  const borrow = vi.mocked(camera.borrowCamera)
  setPreferences({ ...event, ...on })
  const examples = (focused: boolean, names: (keyof typeof screens)[]) => (
    <ScreenContext value={{ focused, visible: true }}>
      {names.map((screen) => (
        <UIExample key={screen} screen={screen} />
      ))}
    </ScreenContext>
  )
  const names = Object.keys(screens) as (keyof typeof screens)[]
  const others = await render(
    examples(
      true,
      names.filter((name) => name !== 'recording'),
    ),
  )
  // Waits until the other screens have really drawn something, so that the missing camera call
  // below isn't just due to an early look.
  await expect.poll(() => others.container.querySelectorAll('video, svg').length).toBeGreaterThan(3)
  await others.unmount()
  const { rerender, container } = await render(examples(false, ['recording']))
  await expect.poll(() => container.querySelector('output')).toBeTruthy()
  // Covers both renders so far: all screens but the recording, and the recording while its page
  // isn't focused.
  expect(borrow).not.toHaveBeenCalled()
  await rerender(examples(true, ['recording']))
  expect(borrow).toHaveBeenCalledTimes(1)
})

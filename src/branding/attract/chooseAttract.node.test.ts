import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { type Attract, attractWait, chooseAttract } from './chooseAttract.ts'

const on = { appBrandingEnableAttractScreen: true, eventToken: 'token' }
const mirror = { mirrorBoothEnabled: true, mirrorboothEnableAttractScreen: true, eventToken: 'token' }
const mirrorTheme = (name: string) => `/kalvion/files/mirrorbooth/themes/${name}/Touch to start/touchtostart.json`

test.each<[Partial<Preferences>, Attract]>([
  [{ appBrandingAttractScreenImage: '/own.mp4' }, {}],
  [on, { source: 'default' }],
  [{ ...on, appBrandingAttractScreenImage: '/own.mp4' }, { source: ['/own.mp4'] }],
  [
    { ...on, eventToken: '', folderName: 'party', appBrandingAttractScreenImage: 'own.png' },
    { source: ['/kalvion/files/event/party/own.png'] },
  ],
  [
    { ...on, appBrandingAppThemesLanding: 'winter_holiday', appBrandingAttractScreenImage: '/own.mp4' },
    { source: '/kalvion/files/themes/Winter Holiday/Extras/touchtostart_landscape_en.json', ground: 'dim' },
  ],
  [{ ...on, appBrandingAppThemesLanding: 'none' }, { source: 'default' }],
  [mirror, { source: mirrorTheme('Default'), ground: 'black' }],
  [
    { ...mirror, mirrorboothAppThemesLanding: 'neon' },
    { source: mirrorTheme('Neon'), ground: 'black' },
  ],
  [
    { ...mirror, attractScreenMirrorboothFile: '/own.json' },
    { source: ['/own.json'], ground: 'black' },
  ],
  [
    { ...mirror, attractScreenMirrorboothFile: '[{"id":7,"filename":"own.json"}]' },
    { source: mirrorTheme('Default'), ground: 'black' },
  ],
  [{ ...mirror, mirrorboothEnableAttractScreen: false }, {}],
  [
    { ...mirror, ...on, mirrorboothEnableAttractScreen: false },
    { source: 'default', ground: 'black' },
  ],
])('with %j the attract screen is %j', (settings, attract) => {
  expect(chooseAttract({ ...defaultPreferences, ...settings }, true)).toEqual(attract)
})

test.each([
  [10, 11_000],
  [undefined, 31_000],
])('a wait of %s seconds ends after %i ms', (timeoutAttract, wait) => {
  expect(attractWait({ ...defaultPreferences, timeoutAttract } as Preferences)).toBe(wait)
})

import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { Message } from '../../../i18n/i18n.ts'
import { headerButtonLook, headerElements, headerMode } from './headerRules.ts'

const nothing = { showHeader: false, showSettings: false, showGallery: false, showLiveview: false }

test.each<[Partial<Preferences>, string[]]>([
  [{}, ['bar', 'settings', 'text', 'liveView', 'gallery', 'arrow', 'open']],
  [{ collapseMenu: false }, ['bar', 'settings', 'text', 'arrow']],
  [{ collapseMenu: false, showGallery: false }, ['bar', 'settings', 'text', 'liveView', 'open']],
  [{ drovanaStationMode: true }, ['bar', 'settings', 'text', 'gallery', 'arrow', 'open']],
  [nothing, ['invisibleButtons', 'open']],
  [{ ...nothing, showLiveview: true }, ['invisibleButtons', 'bar', 'liveView', 'open']],
  [{ mirrorBoothEnabled: true, collapseMenu: false }, ['bar', 'settings', 'text', 'gallery', 'open']],
  [{ mirrorBoothEnabled: true, showGallery: false }, ['bar', 'settings', 'text', 'gallery', 'open']],
])('with %j the header shows %j', (settings, shown) => {
  const elements = headerElements({ ...defaultPreferences, ...settings })
  expect(Object.entries(elements).flatMap(([name, shows]) => (shows ? name : []))).toEqual(shown)
})

test.each<[Partial<Preferences>, Message]>([
  [{ isTestingEvent: true, onlineSyncMode: true }, 'SETTINGS_TEST_EVENT'],
  [{ isTestingEvent: true, isDemoEvent: true }, { text: '#7' }],
  [{ onlineSyncMode: true, drovanaStationMode: true }, 'BTN_SHARING_STATION'],
  [{ drovanaStationMode: true }, 'SHARING_STATION_DROVANA'],
  [{ eventID: null }, { text: '' }],
])('with %j the line under the name is %j', (settings, line) => {
  expect(headerMode({ ...defaultPreferences, eventID: 7, ...settings })).toEqual(line)
})

test.each<[Partial<Preferences>, object]>([
  [{}, { color: '#FFFFFF', background: undefined }],
  [{ appBrandingThemeColorHeaderButtonBgLiveview: '#123456' }, { color: '#FFFFFF', background: '#123456' }],
  [
    { appBrandingThemeColorHeaderIconLiveviewActive: '#591FE2' },
    { color: '#591FE2', background: 'rgba(255,255,255,0.87)' },
  ],
  [{ appBrandingAppThemesLanding: 'none', buttonDesignLiveviewOn: '/on.json' }, { picture: '/on.json' }],
  [{ appBrandingAppThemesLanding: 'wedding_2' }, { picture: '/kalvion/files/themes/Wedding 2/Header/liveview_on.png' }],
])('with %j the button of the live view, while it is on, is %j', (settings, look) => {
  expect(headerButtonLook('liveview_on', { ...defaultPreferences, ...settings })).toEqual(look)
})

const mirror = { mirrorBoothEnabled: true, mirrorboothThemeColorHeaderButtonBgSettings: '#123456' }

test.each<[Partial<Preferences>, object]>([
  [mirror, { color: '#FFFFFF', background: '#123456' }],
  [{ ...mirror, buttonDesignSettings: '/app.png', appBrandingAppThemesLanding: 'wedding_2' }, { color: '#FFFFFF' }],
  [{ ...mirror, mirrorboothButtonDesignSettings: '/mirror.png' }, { picture: '/mirror.png' }],
])('with %j the settings button of a mirror booth is %j', (settings, look) => {
  expect(headerButtonLook('settings', { ...defaultPreferences, ...settings })).toMatchObject(look)
})

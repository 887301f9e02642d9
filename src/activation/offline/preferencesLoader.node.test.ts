import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { Loading } from '../../event/fillPreferences.ts'
import { readDocument } from './document.ts'
import { preferencesLoader } from './preferencesLoader.ts'

const groups = {
  event: { id: 7, status: 'active', name: 'Fair', language: 'es', country_code: 'US' },
  session: { available_types: ['photo'] },
  screen_timeouts: {},
  sharing: {},
  printing: {},
}

const load = (groupsOfCase: object, loading: Partial<Loading> = {}) =>
  preferencesLoader(
    readDocument(JSON.stringify({ ...groups, ...groupsOfCase }), !!loading.station),
    { folderName: 'event7', sounds: [] },
    { env: '', accessKey: 'key', ...loading },
  )

const { countdownPhotos, gifInbetweenTime, videoMaximumDuration, smsSender, sharingMethodsEmailSubject } =
  defaultPreferences

test.each<[string, object, object]>([
  [
    'an event without settings',
    {},
    {
      ...{ eventID: 7, eventName: 'Fair', language: 'es', country: 'US', eventToken: null, eventData: null },
      ...{ folderName: 'event7', camera: 'front', showPhoto: true, showVideo: false, externalScreen: false },
      ...{ countdownPhotos, gifInbetweenTime, videoMaximumDuration, printerOptionAvailable: false },
      ...{ selectedPhotoTemplateID: 'PhotoTemplate_1', selectedPhotoAITemplateID: 'PhotoTemplate_10' },
      ...{ selectedSlomoTemplateID: 'SlomoTemplate_1', selectedPhotoBurstVideoTemplateID: 'BurstVideoTemplate_1' },
    },
  ],
  [
    'no countdown',
    { session: { available_types: [], count_down: 0 } },
    { countdownPhotos: 0, countdownVideo: 0, gifInbetweenTime: 0 },
  ],
  [
    'types in other letters',
    { session: { available_types: ['Photo', 'PHOTO_AI', 'burst'] } },
    { showPhoto: false, showPhotoAi: true, showBurstGif: true },
  ],
  ['a long video', { video: { max_video_duration: 90 } }, { videoMaximumDuration: 90 }],
  ['a video that is too long', { video: { max_video_duration: 91 } }, { videoMaximumDuration }],
  [
    'ways to share',
    { sharing: { sms: null, whatsapp: 'true', qr: true, email: { sender_name: 'Ann', subject: '' } } },
    {
      ...{ sharingMethodSms: true, smsSender, sharingMethodWhatsapp: false, sharingMethodQr: true },
      ...{ sharingMethodEmail: true, sharingMethodsEmailSubject, sharingMethodSmsSenderName: 'Ann' },
    },
  ],
  [
    'a television',
    { external_session: { session_screen: 1, slideshow: 'yes', company_logo: 'logo', slideshow_interval: 9 } },
    {
      ...{ externalScreen: true, tvFunctionsNoTv: false, tvFunctionsShowBoth: true },
      ...{ showBothTvToggleCompanyLogo: 'logo', showSlideshowTvSlideshowTime: 9 },
    },
  ],
  ['a television for nothing', { externalSession: {} }, { externalScreen: true, tvFunctionsShowBoth: false }],
  [
    'templates',
    { photo: { id: 4, overlay: 'a.png', background_image: 'b.jpg' }, photo_ai: { positioning: 'own.json' } },
    {
      ...{ selectedPhotoTemplateID: 'PhotoTemplate_4', selectedPhotoAITemplateID: 'CustomTemplate' },
      photoTemplateDesign: { overlays: ['a.png'], backgroundURL: 'b.jpg', positioning: [] },
      photoAITemplateDesign: { overlays: [], positioning: 'own.json' },
    },
  ],
  [
    'files outside of its folder',
    { photo: { overlay: 'a/../../event8/b.png', positioning: '../own.json' }, video: { overlay: 'a/../b.png' } },
    {
      selectedPhotoTemplateID: 'PhotoTemplate_1',
      photoTemplateDesign: { overlays: [] },
      videoTemplateDesign: { overlays: ['a/../b.png'] },
    },
  ],
  [
    'slow motion that runs back',
    { slomo: { slomo_boomerang: 1 } },
    { slomoBoomerang: true, selectedSlomoFilters: [{ key: 'slomo_boomerang' }], selectedVideoFilters: [] },
  ],
])('%s', (_, groupsOfCase, expected) => {
  expect(load(groupsOfCase)).toMatchObject(expected)
})

test('the device keeps its own choices when the event is loaded again', () => {
  const current: Preferences = { ...defaultPreferences, cameraExposure: 2, sessionID: 12, timeoutSharing: 99 }
  expect(load({ screen_timeouts: { sharing: 5 } }, { current })).toMatchObject({
    cameraExposure: 2,
    sessionID: 12,
    timeoutSharing: 5,
  })
})

test('a sharing station has the other device’s event and takes no photos', () => {
  const station = { eventKey: 'station-key', eventName: null, url: 'http://10.0.0.2:8080', eventLogo: 'http://logo' }
  expect(load({ session: {}, sharing: { airdrop: true } }, { station })).toMatchObject({
    ...{ eventID: 'station-key', eventName: 'Fair', appBrandingEventLogo: 'http://logo', showPhoto: false },
    ...{ drovanaStationMode: true, drovanaStationURL: 'http://10.0.0.2:8080', sharingMethodAirdrop: false },
    // It speaks as before, not like the event whose description it borrows.
    language: 'en',
  })
})

test.each([
  ['is no JSON', '<html>'],
  ['is nothing', 'null'],
  ['has no id', JSON.stringify({ ...groups, event: {} })],
  ['lacks a group', JSON.stringify({ ...groups, printing: null })],
  ['offers no list of sessions', JSON.stringify({ ...groups, session: {} })],
])('a description that %s is refused', (_, text) => {
  expect(() => readDocument(text)).toThrow()
})

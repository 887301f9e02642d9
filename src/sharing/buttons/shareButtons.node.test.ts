import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { SharingPageParams } from '../sharedResult.ts'
import { chooseShareButtons } from './shareButtons.ts'

const all: Partial<Preferences> = {
  sharingMethodQr: true,
  sharingMethodSms: true,
  sharingMethodWhatsapp: true,
  sharingMethodEmail: true,
  sharingMethodGeneral: true,
  sharingMethodAirdrop: true,
  smsSender: '+12025550143',
  whatsappSender: '+12025550143',
}
const noSender = { smsSender: null, whatsappSender: null }
const printBox: Partial<Preferences> = { printingSelectorQuenvar: true, printerSelected: 'Printer 1' }
const dialog: Partial<Preferences> = { printingSelectorPrint: true, printingSelectorPrintConnectionType: 'android' }
const fresh = { mediaPath: '/g/a.jpg', fromProcessPage: true }
const video = { mediaPath: '/g/a.mp4', fromProcessPage: true }
const many = { mediaPath: '/g/a.mp4', multiShare: true, listFiles: [{ path: '/g/a.mp4' }, { path: '/g/b.jpg' }] }

test.each<[string, SharingPageParams & { isQueued?: boolean }, Partial<Preferences>, string[]]>([
  ['a fresh photo', fresh, { ...all, ...printBox }, 'qr sms print file_sharing whatsapp email general'.split(' ')],
  [
    'a photo that may not go online',
    fresh,
    { ...all, ...printBox, gdprDisableUploads: true },
    ['print', 'file_sharing'],
  ],
  ['a photo of an account without numbers', fresh, { ...all, ...noSender }, 'qr file_sharing email general'.split(' ')],
  ['an older photo that never went online', { mediaPath: '/g/a.jpg' }, all, ['file_sharing']],
  ['several files', { ...many, isQueued: true }, { ...all, ...printBox }, ['sms', 'print', 'whatsapp', 'email']],
  ['several files and the print dialog', many, { ...all, ...dialog }, []],
  [
    'a show reel',
    { mediaPath: '/m/a.mp4', mirteloItem: true },
    { sharingMethodGeneral: false },
    ['file_sharing', 'general'],
  ],
  ['a video and the print dialog', video, { ...dialog, sharingMethodGeneral: false }, []],
  [
    'a burst and the print dialog',
    { ...video, printableGifPath: '/g/a.jpg' },
    { ...dialog, sharingMethodGeneral: false },
    ['print'],
  ],
])('%s', (_, { isQueued = false, ...result }, settings, keys) => {
  const preferences = { ...defaultPreferences, ...settings }
  expect(chooseShareButtons({ ...result, preferences, isQueued }).map(({ key }) => key)).toEqual(keys)
})

test('the branding of the mirror booth has pictures of its own', () => {
  const ownIcon = (mirrorBoothEnabled: boolean) =>
    chooseShareButtons({
      ...fresh,
      isQueued: false,
      preferences: { ...defaultPreferences, ...all, mirrorBoothEnabled, appBrandingShareButtonQr: '/qr.png' },
    })[0]?.ownIcon
  expect([ownIcon(false), ownIcon(true)]).toEqual(['/qr.png', null])
})

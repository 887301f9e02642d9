import { CameraType } from '../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { createSlomoBoomerang } from '../../event/effectEntries.ts'
import { readField } from '../../event/fields.ts'
import { type Loading, newPreferences, type Rules, settledByLoading } from '../../event/fillPreferences.ts'
import { i18nInstance } from '../../i18n/i18n.ts'
import type { OfflineEventDocument } from './document.ts'
import mapping from './mapping.json'

const rules: Rules = {
  valueWhenTruthy: ([value]) => value || undefined,
  listOfOne: ([value]) => (value ? [value] : undefined),
  // An event may bring a layout of its own.
  templateName: ([id, layout], { prefix, otherwise }) => (layout ? 'CustomTemplate' : `${prefix}${id ?? otherwise}`),
}

type Unpacked = {
  /** The event's folder, below event/. */
  folderName: string
  /** Its sounds, by the key of their settings. */
  sounds: readonly VideoEffectEntry[]
}

/** The preferences of an event of the older backend. It has no settings tree, and no token. */
export function preferencesLoader(
  document: OfflineEventDocument,
  { folderName, sounds }: Unpacked,
  loading: Loading,
): Preferences {
  const { event, session, sharing, branding, externalSession, slomo, video } = document
  const { fields, fillByTable } = newPreferences()
  fillByTable(mapping, {
    record: document,
    find: (path) => readField(document, path),
    rules,
    current: loading.current,
  })

  const offered = loading.station ? [] : (session.availableTypes ?? [])
  const { maxVideoDuration = null } = video ?? {}
  const soundOf = (key: string) => sounds.filter((sound) => sound.key === key)
  const own = {
    eventName: event.name,
    // A station only borrows the description of a demo event. It goes on speaking as before.
    language: loading.station ? i18nInstance.language : event.language,
    folderName,
    camera: session.backCamera ? CameraType.BACK : CameraType.FRONT,
    showPhoto: offered.includes('photo'),
    showPhotoAi: offered.some((type) => String(type).toLowerCase() === 'photo_ai'),
    showSlomo: offered.includes('slomo'),
    showVideo: offered.includes('video'),
    showBurstGif: offered.includes('burst'),
    showBoomerang: offered.includes('boomerang'),
    videoMaximumDuration:
      maxVideoDuration !== null && maxVideoDuration < 91 ? maxVideoDuration : defaultPreferences.videoMaximumDuration,
    tvFunctionsNoTv: !externalSession,
    sharingMethodSms: 'sms' in sharing,
    sharingMethodAirdrop: !loading.station && sharing.airdrop === true,
    sharingMethodSmsSenderName:
      branding?.appName ?? sharing.email?.senderName ?? defaultPreferences.sharingMethodSmsSenderName,
    selectedBurstFilters: soundOf('gif_animated_audio'),
    selectedBoomerangFilters: soundOf('boomerang_audio'),
    selectedSlomoFilters: [...soundOf('slomo_audio'), ...(slomo?.slomoBoomerang ? [createSlomoBoomerang()] : [])],
    selectedVideoFilters: soundOf('video_audio'),
  }
  return { ...defaultPreferences, ...fields, ...own, ...settledByLoading(loading, event.status) } as Preferences
}

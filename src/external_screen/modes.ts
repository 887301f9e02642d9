// What the television shows, by the settings of the mode that is on. Whoever asks for one of them asks here.
import { type Preferences, readPreferences, useFromPreferences } from '../core/preferences.ts'

type Now = Readonly<Preferences>

/** The field behind each setting. A mode lacks those that mean nothing in it. */
const fields = {
  standby: {
    isOn: 'tvFunctionsStandby',
    verticalLeft: 'standbyTvVertical',
    verticalRight: 'standbyTvOrientationVerticalRight',
    background: 'standbyTvCustomBackgroundFile',
  },
  showBoth: {
    isOn: 'tvFunctionsShowBoth',
    verticalLeft: 'showBothTvVerticalTv',
    verticalRight: 'showBothVerticalOrientationRight',
    background: 'showBothTvCustomBackgroundFile',
    slideshowTime: 'showBothTvSlideshowTime',
    advertisement: 'showBothTvAdvertisementFile',
    advertisementAfterSlides: 'showBothTvAdvertisementAfterSlides',
    carousel: 'showBothTvPhotoCarousel',
    hideCarousel: 'showBothTvHidePhotoCarousel',
    liveview: 'showBothTvLiveview',
    shortReplay: 'showBothTvShortReplay',
    skipReplay: 'showBothTvSkipReplay',
    animations: 'showBothTvAnimations',
    thankYou: 'showBothTvThankYouScreen',
    companyLogo: 'showBothTvToggleCompanyLogo',
  },
  showSession: {
    isOn: 'tvFunctionsShowSession',
    verticalLeft: 'showSessionTvVertical',
    verticalRight: 'showSessionTvOrientationVerticalRight',
    background: 'showSessionTvCustomBackgroundFile',
    carousel: 'showSessionTvPhotoCarousel',
    hideCarousel: 'showSessionTvHidePhotoCarousel',
    liveview: 'showSessionTvLiveview',
    shortReplay: 'showSessionTvShortReplay',
    skipReplay: 'showSessionTvSkipReplay',
    animations: 'showSessionTvAnimations',
    thankYou: 'showSessionTvThankYouScreen',
    companyLogo: 'showSessionTvToggleCompanyLogo',
  },
  slideshow: {
    isOn: 'tvFunctionsSlideshow',
    verticalLeft: 'showSlideshowTvVerticalTv',
    verticalRight: 'showSlideshowVerticalOrientationRight',
    background: 'showSlideshowTvCustomBackgroundFile',
    slideshowTime: 'showSlideshowTvSlideshowTime',
    advertisement: 'showSlideshowAdvertisementFile',
    advertisementAfterSlides: 'showSlideshowAdvertisementAfterSlides',
    carousel: 'showSlideshowTvPhotoCarousel',
    hideCarousel: 'showSlideshowTvHidePhotoCarousel',
  },
  mosaic: { isOn: 'tvFunctionsMosaic', verticalLeft: 'mosaicVerticalTv', verticalRight: 'mosaicVerticalRight' },
} as const satisfies Record<string, { isOn: keyof Preferences } & { [Setting in keyof Settings]?: keyof Preferences }>

export type TvMode = keyof typeof fields

type Settings = {
  verticalLeft: boolean
  verticalRight: boolean
  /** Paths of files; empty without one. */
  background: string
  advertisement: string
  /** Seconds, and slides: 0 for never. */
  slideshowTime: number
  advertisementAfterSlides: number
  carousel: boolean
  hideCarousel: boolean
  liveview: boolean
  shortReplay: boolean
  skipReplay: boolean
  animations: boolean
  thankYou: boolean
  companyLogo: boolean
}

const none: Settings = {
  verticalLeft: false,
  verticalRight: false,
  background: '',
  advertisement: '',
  slideshowTime: 0,
  advertisementAfterSlides: 0,
  carousel: false,
  hideCarousel: false,
  liveview: false,
  shortReplay: false,
  skipReplay: false,
  animations: false,
  thankYou: false,
  companyLogo: false,
}

export type Television = Settings & { mode?: TvMode }

/** The mode that is on, whether or not the television is, with its settings as they are meant. */
export function readTelevision(now: Now): Television {
  const mode = (Object.keys(fields) as TvMode[]).find((name) => now[fields[name].isOn])
  if (!mode) return none
  const found: Partial<Record<keyof Settings, keyof Preferences>> = fields[mode]
  const values = (Object.keys(none) as (keyof Settings)[]).map((setting) => {
    const field = found[setting]
    return [setting, field ? like(none[setting], now[field]) : none[setting]]
  })
  return { mode, ...Object.fromEntries(values) }
}

/** Backends send numbers as texts, and files that were removed as null. */
function like(sample: Settings[keyof Settings], value: unknown) {
  if (typeof sample === 'boolean') return !!value
  return typeof sample === 'number' ? Number(value) || 0 : value || ''
}

export const useTelevision = () => useFromPreferences(readTelevision)

/** By how many degrees all that the television shows is turned, for one that stands on its side. */
export const getTurn = ({ verticalLeft, verticalRight }: Television) => (verticalRight ? -90 : verticalLeft ? 90 : 0)

export const isVerticalTv = () => getTurn(readTelevision(readPreferences())) !== 0

/**
 * Whether the television follows the guests through their session. They go on as they have begun, also when somebody pulls
 * a cable or changes a setting.
 */
export const isMirrored = ({ exScreenPhotoSessionInProgress, exScreenVideoSessionInProgress }: Now) =>
  exScreenPhotoSessionInProgress || exScreenVideoSessionInProgress

export const useIsMirrored = () => useFromPreferences(isMirrored)

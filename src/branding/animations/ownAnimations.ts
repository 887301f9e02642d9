// The mirror booth's screens that play files of the operator's own, by the keys of their pages.
import {
  areYouReadyMB,
  greatJobMB,
  photosLeft,
  processingMB,
  recordingMB,
  thankyouImageMB,
} from '../../booth/mirror/paths.ts'
import type { TextKey } from '../../i18n/i18n.ts'

export type OwnAnimations = {
  /** Of the setting that holds the files. Which files it takes, and how large ones, the settings tree knows. */
  key: string
  /** What plays without any. `photos` is how many are left to take. */
  ofTheme?: (theme: string | null | undefined, photos: number) => string
  /** One paragraph each. */
  about: readonly TextKey[]
}

const random = 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_RANDOM'

export const ownAnimations = {
  mirrorbooth_are_you_ready_screen: {
    key: 'are_you_ready_screen_mirrorbooth_file',
    ofTheme: areYouReadyMB,
    about: [random],
  },
  mirrorbooth_compliment_screen: {
    key: 'compliment_screen_mirrorbooth_file',
    about: [random, 'SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_OUTRO_DESCRIPTION'],
  },
  mirrorbooth_photo_transition_screen: {
    key: 'photo_transition_screen_mirrorbooth_file',
    ofTheme: photosLeft,
    about: [random],
  },
  mirrorbooth_great_job_screen: {
    key: 'great_job_screen_mirrorbooth_file',
    ofTheme: greatJobMB,
    about: [random],
  },
  mirrorbooth_record_screen: {
    key: 'record_screen_mirrorbooth_file',
    ofTheme: recordingMB,
    about: [random],
  },
  mirrorbooth_processing_media_screen: {
    key: 'processing_media_screen_mirrorbooth_file',
    ofTheme: processingMB,
    about: [random],
  },
  mirrorbooth_thank_screen: {
    key: 'thank_screen_mirrorbooth_file',
    ofTheme: thankyouImageMB,
    about: [random],
  },
  mirrorbooth_printing_screen: {
    key: 'printing_mirrorbooth_file',
    about: ['SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_PRINTING_DESCRIPTION'],
  },
} satisfies Record<string, OwnAnimations>

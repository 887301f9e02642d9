// What a tap does on the rows of the two video pages.
import { KalvionSessionType, VideoQuality } from '../../core/enums.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { t } from '../../i18n/i18n.ts'
import { type Changes, choiceWheel, type Edits, findChoices, number, set, wheel } from '../../settings/page/editors.ts'
import { getDefaultRows, type SettingsItem } from '../../settings/page/sections.ts'
import { getClipPlan, planClips } from '../clipPlan.ts'

/** Sheets have the booth's own titles, whatever the event calls its rows. */
const getTitle = ({ key = '' }: SettingsItem) => ({ title: getDefaultRows([key])[0]?.title })

/** The longest that a video may take. No planned clip takes longer. */
export function setLongest(row: SettingsItem, seconds: number, now: Readonly<Preferences>): Changes {
  const clips = getClipPlan(KalvionSessionType.video, now).map((clip) =>
    Number.parseInt(String(clip.recordTime), 10) > seconds ? { ...clip, recordTime: String(seconds) } : clip,
  )
  return [...set(row, seconds), ...(clips.length ? [planClips(clips)] : [])]
}

export const functionEdits: Edits = {
  dialpicker: wheel({ sheet: getTitle }),
  total_gif_photos: wheel({ sheet: (row) => ({ ...getTitle(row), scrollWheelType: t('TYPE_PHOTOS') }) }),
  // The plan may change while the sheet is open.
  video_maximum_duration: wheel({
    sheet: getTitle,
    save: (row, seconds) => setLongest(row, seconds, readPreferences()),
  }),
  video_stabilisation: choiceWheel({ sheet: (row) => ({ ...getTitle(row), options: findChoices(row) }) }),
}

export const outputEdits: Edits = {
  video_compression: choiceWheel({
    sheet: () => ({
      title: t('SETTING_SESSION_COMPRESSION'),
      options: [VideoQuality.LQ, VideoQuality.MQ, VideoQuality.HQ, VideoQuality.UHQ],
      buttonText: t('BTN_DONE'),
    }),
  }),
  video_target_max_size: number({
    sheet: (_, { videoTargetMaxSize }) => ({
      title: t('SETTING_SESSION_COMPRESS_CUSTOM_TARGET'),
      numberInputRows: [
        {
          typeTitle: t('SETTINGS_SIZE'),
          typeFormat: t('SETTINGS_SIZE_MB'),
          value: videoTargetMaxSize,
          minNumber: 2,
          maxNumber: 50,
          maxLength: 2,
        },
      ],
    }),
  }),
}

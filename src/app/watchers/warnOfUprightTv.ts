/*
 * Raises an alert while a vertical television is set to show the live picture. A change to the
 * watched preferences hands the same `alert` to `raiseAlert` again.
 */
import { readPreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { isVerticalTv, readTelevision } from '../../external_screen/modes.ts'
import { raiseAlert } from '../../shell/alert.ts'

/** A television that stands upright can't show the live picture as it should. */
export const warnOfUprightTv = () =>
  watchPreferences(
    [
      'showSessionTvVertical',
      'showSessionTvOrientationVerticalRight',
      'showBothTvVerticalTv',
      'showBothVerticalOrientationRight',
      'showSessionTvLiveview',
      'showBothTvLiveview',
    ],
    (isFirst) => raiseAlert(alert, isFirst),
  )

const alert = {
  title: 'EXTERNAL_SCREEN_VERTICAL_TV',
  text: 'EXTERNAL_SCREEN_LIVEVIEW_WARNING',
  button: 'EXTERNAL_SCREEN_LIVEVIEW_WARNING_BTN',
  // Reads the preferences at each call, so the answer fits the moment of asking.
  holds: () => isVerticalTv() && readTelevision(readPreferences()).liveview,
} as const

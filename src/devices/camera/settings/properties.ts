// What the operator can set of the open camera: one row with a wheel for each property that it has.
import { CameraLens, SlomoRates } from '../../../core/enums.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { t } from '../../../i18n/i18n.ts'
import type { Side } from '../../../platform/devices/cameraList.ts'
import { type Abilities, getExposures, getIsoValues, getLenses, getShutterSpeeds } from '../abilities.ts'
import { lensField } from '../adjustCamera.ts'

/**
 * One row and its wheel. The wheel deals in strings, so numbers are turned into text here and back
 * again in `save`.
 */
export type Property = {
  title: string
  description: string
  value: string
  /** With fewer than two there is nothing to choose. */
  options: readonly { label: string; value: string }[]
  /**
   * Has to be written exactly like the `value` of an option for the wheel to find it; `value`
   * above is the translated text for the row.
   */
  chosen: string
  /**
   * Stores nothing itself. It answers the fields to change, and the caller passes them to
   * `updatePreferences`.
   */
  save: (value: string) => Partial<Preferences>
  wheelTitle?: string
}

/**
 * `satisfies` makes a lens without a name a compile error, while `as const` keeps the keys as
 * literals.
 */
const lensNames = {
  [CameraLens.WIDE]: 'SETTING_CAMERA_WIDE_ANGLE',
  [CameraLens.ULTRA]: 'SETTING_CAMERA_ULTRA_WIDE_ANGLE',
  [CameraLens.TELE]: 'SETTING_CAMERA_TELE',
} as const satisfies Record<CameraLens, string>

/** `highRates` are those that the camera has beyond the usual one. */
export function getProperties(
  side: Side,
  abilities: Abilities,
  highRates: readonly SlomoRates[],
  preferences: Readonly<Preferences>,
): readonly Property[] {
  const { cameraExposure, cameraISO, cameraShutterSpeed, slomoFPSRate } = preferences
  const isFast = slomoFPSRate !== SlomoRates._30
  // Added to the lens and exposure descriptions, which don't apply in slow motion; empty at 30.
  const notForSlomo = isFast ? t('SETTINGS_CAMERS_NOSLOMO') : ''
  const lens = preferences[lensField(side)]
  // Has a name of its own because the filter at the end recognises this row by identity.
  const rates: Property = {
    title: t('SETTINGS_CAMERA_HS_RECORDING_TITLE'),
    description: t('SETTINGS_CAMERA_RESOLUTION_TEXT'),
    value: rateText(slomoFPSRate, preferences),
    options: [SlomoRates._30, ...highRates].map((rate) => ({
      label: rateText(rate, preferences),
      value: String(rate),
    })),
    chosen: String(slomoFPSRate),
    // Saving another rate also decides whether the ISO and shutter rows exist, since both depend
    // on `isFast`.
    save: (rate) => ({ slomoFPSRate: Number(rate) }),
    wheelTitle: t('SETTINGS_CAMERA_RESOLUTION_TITLE'),
  }
  const properties: readonly Property[] = [
    {
      title: t('SETTING_CAMERA_LENS_TYPE'),
      description: `${t('SETTINGS_CAMERA_LENS_DESCRIPTION')} ${notForSlomo}`,
      value: t(lensNames[lens]),
      options: getLenses(abilities).map((lens) => ({ label: t(lensNames[lens]), value: lens })),
      chosen: lens,
      // Each side has its own lens field, so setting the back lens leaves the front one alone. The
      // other properties are shared by both sides.
      save: (lens) => ({ [lensField(side)]: lens }),
    },
    {
      title: t('SETTINGS_CAMERA_EXPOSURE_TITLE'),
      description: `${t('SETTINGS_CAMERA_EXPOSURE_TEXT')} ${notForSlomo}`,
      value: String(cameraExposure),
      options: getExposures(abilities).map((stops) => ({ label: String(stops), value: String(stops) })),
      chosen: String(cameraExposure),
      save: (stops) => ({ cameraExposure: Number(stops) }),
    },
    rates,
    {
      title: t('SETTING_CAMERA_ISO'),
      description: `${t('SETTINGS_CAMERA_HS_ISO')} ${t('SETTINGS_CAMERS_SLOMO')}`,
      value: isoText(cameraISO),
      options: isFast ? getIsoValues(abilities).map((iso) => ({ label: isoText(iso), value: String(iso) })) : [],
      chosen: String(cameraISO),
      // Auto is stored as 0, which `isoText` shows as the word.
      save: (iso) => ({ cameraISO: Number(iso) }),
    },
    {
      title: t('SETTINGS_CAMERA_HS_SHUTTER_TITLE'),
      description: `${t('SETTINGS_CAMERA_HS_SHUTTER_TEXT')} ${t('SETTINGS_CAMERS_SLOMO')}`,
      value: shutterText(cameraShutterSpeed),
      options: isFast
        ? getShutterSpeeds(abilities, slomoFPSRate).map((time) => ({ label: shutterText(time), value: String(time) }))
        : [],
      chosen: String(cameraShutterSpeed ?? 0),
      // A time that was never set is null and is shown as Auto, just like 0; `chosen` therefore
      // writes null as "0".
      save: (time) => ({ cameraShutterSpeed: Number(time) }),
    },
  ]
  // The rate row stays even when 30 is its only option, so the operator still sees the rate.
  // Others vanish when they have nothing to offer, as ISO and shutter do at 30.
  return properties.filter((property) => property === rates || property.options.length > 0)
}

/**
 * The line break is part of the label: 1920 by 1080 at 60 gives "1920x1080", then " 60 FPS" below
 * it.
 */
const rateText = (rate: SlomoRates, { cameraRecordingResolution: { width, height } }: Readonly<Preferences>) =>
  `${width}x${height}\n ${rate} ${t('SETTING_CAMERA_FPS')}`

const isoText = (iso: number) => (iso ? String(iso) : t('SETTING_CAMERA_SHUTTER_AUTO'))

/** The time is in microseconds. */
const shutterText = (time: number | null) =>
  time ? `1/${Math.round(1_000_000 / time)}s` : t('SETTING_CAMERA_SHUTTER_AUTO')

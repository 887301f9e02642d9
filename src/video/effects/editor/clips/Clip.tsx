/*
 * Shows one planned clip as a header that unfolds into rows for recording time, direction and
 * speed. It stores nothing itself: a confirmed value leaves through onChange as a partial change,
 * and the new clip comes back through the props. Time and speed are picked in bottom sheets,
 * direction is switched in its row. A row is left out when its value is null or undefined, and the
 * clip with the default id gets no delete button.
 */
import { useState } from 'react'
import { usePreference } from '../../../../core/preferences.ts'
import { type TextKey, t, useTranslation } from '../../../../i18n/i18n.ts'
import { Icon } from '../../../../ui/Icon.tsx'
import { SettingsRowSelector } from '../../../../ui/rows/SettingsRowSelector.tsx'
import { SettingsRowSwitch } from '../../../../ui/rows/SettingsRowSwitch.tsx'
import { SettingsBottomSheet } from '../../../../ui/sheet/SettingsBottomSheet.tsx'
import { DEFAULT_CLIP, type VideoClipSetting } from './manageClip.ts'
import css from './VideoClips.module.css'

/**
 * The parent owns the clip and its position; this component keeps only what is unfolded and which
 * sheet is up.
 */
type Props = {
  clip: VideoClipSetting
  /**
   * Counted from 1 by position, not stored, so when clip 2 is removed the former clip 3 becomes
   * number 2.
   */
  number: number
  /**
   * Gets just the setting that was touched, such as { speed: 0.25 }, which manageClip lays over
   * the stored clip with that id.
   */
  onChange: (change: Partial<VideoClipSetting>) => void
  onDelete: () => void
}

/** A planned clip, whose settings unfold. */
export function Clip({ clip: { id, recordTime, reverse, speed }, number, onChange, onDelete }: Props) {
  const { t } = useTranslation()
  // Upper end of the time wheel, in whole seconds: with 8 it offers 1 to 8. It is the same
  // preference that gives the default clip its length.
  const longest = usePreference('videoMaximumDuration')
  const [isOpen, setOpen] = useState(false)
  // One state for both sheets, so that time and speed can never be asked for together.
  const [sheet, setSheet] = useState<'time' | 'speed'>()
  const closeSheet = () => setSheet(undefined)

  return (
    <section className={css.clip}>
      <header>
        <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          {t('SETTINGS_MULTI_VIDEO_CLIP')} {number}
          <Icon name="arrow_down" size={18} />
        </button>
        {id !== DEFAULT_CLIP && (
          <button type="button" aria-label={t('BTN_DELETE')} onClick={onDelete}>
            <Icon name="trash" size={20} />
          </button>
        )}
      </header>
      {isOpen && recordTime != null && (
        <SettingsRowSelector
          title={t('SETTINGS_MULTI_VIDEO_RECORDING_TIME')}
          description={t('SETTINGS_MULTI_VIDEO_RECORDING_TIME_DESCRIPTION')}
          value={`${recordTime}.0 ${t('TYPE_SECONDS')[0]}`}
          onPress={() => setSheet('time')}
        />
      )}
      {isOpen && reverse != null && (
        <SettingsRowSwitch
          title={t('SETTINGS_MULTI_VIDEO_REVERSE')}
          description={t('SETTINGS_MULTI_VIDEO_REVERSE_DESCRIPTION')}
          value={reverse}
          onToggle={() => onChange({ reverse: !reverse })}
        />
      )}
      {isOpen && speed != null && (
        <SettingsRowSelector
          title={t('SETTINGS_MULTI_VIDEO_SPEED')}
          description={t('SETTINGS_MULTI_VIDEO_SPEED_DESCRIPTION')}
          value={describeSpeed(speed)}
          onPress={() => setSheet('speed')}
        />
      )}
      <SettingsBottomSheet
        scrollWheel
        title={t('SETTINGS_MULTI_VIDEO_RECORDING_TIME')}
        options={Array.from({ length: longest }, (_, index) => String(index + 1))}
        value={String(recordTime)}
        show={sheet === 'time'}
        onClose={closeSheet}
        onConfirm={(time) => onChange({ recordTime: time })}
      />
      <SettingsBottomSheet
        scrollWheel
        title={t('SETTINGS_MULTI_VIDEO_SPEED')}
        options={speeds.map(({ speed, name }) => ({
          value: String(speed),
          label: speed === 1 ? t(name) : describeSpeed(speed),
        }))}
        value={String(speed)}
        show={sheet === 'speed'}
        onClose={closeSheet}
        onConfirm={(speed) => onChange({ speed: Number(speed) })}
      />
    </section>
  )
}

/** By how many times longer a clip plays than it was recorded. */
const speeds: readonly { speed: number; name: TextKey; times: number }[] = [
  { speed: 1, name: 'SETTINGS_MULTI_VIDEO_SPEED_NORMAL', times: 1 },
  { speed: 2, name: 'SETTINGS_MULTI_VIDEO_SPEED_SLOW_MOTION', times: 2 },
  { speed: 4, name: 'SETTINGS_MULTI_VIDEO_SPEED_SLOW_MOTION', times: 4 },
  { speed: 0.5, name: 'SETTINGS_MULTI_VIDEO_SPEED_FAST_MOTION', times: 2 },
  { speed: 0.25, name: 'SETTINGS_MULTI_VIDEO_SPEED_FAST_MOTION', times: 4 },
  { speed: 0.125, name: 'SETTINGS_MULTI_VIDEO_SPEED_FAST_MOTION', times: 8 },
]

/**
 * Takes a number or its text, since a new clip stores '1' and the default clip 1. Thus '0.25'
 * finds the entry 0.25 and gives its name with (4x), and a speed outside the table gives an empty
 * text. The table must keep factors and names in step, as 2 and 0.5 both read 2x and differ only
 * by name.
 */
function describeSpeed(speed: number | string) {
  const found = speeds.find((entry) => entry.speed === Number(speed))
  return found ? `${t(found.name)} (${found.times}x)` : ''
}

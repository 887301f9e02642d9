/*
 * Draws the rows of a film's effects on the timeline, always six of them: the default slow motion
 * timing where it applies, then the stored effects, then buttons that add one. The session type
 * and the filters decide how the rows are shared out. The times of an entry go through
 * `calculatePosition`, and `EffectRow` draws the bars that come back. Nothing is stored here: a
 * press goes to one of the callbacks from the parent.
 */
import { KalvionSessionType } from '../../../../core/enums.ts'
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import { usePreference } from '../../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { Icon } from '../../../../ui/Icon.tsx'
import { defaultTiming } from '../../../duration.ts'
import { effectName } from '../../effectName.ts'
import type { FilmType, Filters } from '../filters.ts'
import { EffectRow } from './EffectRow.tsx'
import { calculatePosition, type Timing } from './geometry.ts'
import css from './SwitchSelector.module.css'

export type EffectActions = {
  onAddEffect: () => void
  /** Slow motion gets a timing of its own. */
  onAddTiming: () => void
  onEditEffect: (id: string) => void
}

type Props = EffectActions & { sessionType: FilmType; filters: Filters; editingEffect?: VideoEffectEntry }

/** So many there are, with effects or without. */
const ROWS = 6

export function EffectRows({ sessionType, filters, editingEffect, onAddEffect, onAddTiming, onEditEffect }: Props) {
  const { t } = useTranslation()
  const recorded = usePreference('slomoRecordingTime')
  // The recording time is a preference and not among the filters, yet the share of slow motion
  // can't be calculated without it.
  const positionsOf = (timing: Timing) => calculatePosition(timing, { ...filters, recorded })
  const hasDefaultTiming = sessionType === KalvionSessionType.slomo && !filters.customSlomoTiming
  // The default timing uses up one row, so five are left for effects. With two effects that makes
  // 5 - 2 = 3 buttons to add one, of which only the first can be pressed. The cut to `room` also
  // keeps the number of buttons from falling below zero.
  const room = hasDefaultTiming ? ROWS - 1 : ROWS
  const effects = filters.currentEffects.slice(0, room)

  return (
    <>
      {hasDefaultTiming && (
        <EffectRow
          title={t('VIDEO_EFFECTS_DEFAULT_SLOMO_TIMING')}
          positions={positionsOf({ effect: VideoEffect.SLOMO_TIMING, ...defaultTiming })}
          onPress={onAddTiming}
        />
      )}
      {effects.map((entry) => (
        <EffectRow
          key={entry.id}
          title={effectName(entry.effect).replace('(Full length)', '').trim()}
          positions={positionsOf(entry)}
          edited={entry.id === editingEffect?.id}
          onPress={() => onEditEffect(entry.id)}
        />
      ))}
      {Array.from({ length: room - effects.length }, (_, index) => (
        <button key={index} type="button" className={css.row} disabled={index > 0} onClick={onAddEffect}>
          <span className={css.box}>
            <Icon name="plus" size={16} />
            <span className={css.text}>{t('VIDEO_EFFECTS_ADD_NEW')}</span>
          </span>
        </button>
      ))}
    </>
  )
}

/*
 * Offers the controls that fit one timeline entry: a colour, two levels, a film for overlays, or a
 * range for everything else. It keeps no state of its own. Each control calls edit, which stores a
 * changed copy through editFilter, and the new values return as props. Times are fractions of the
 * film, not seconds.
 */
import { isOverlay, VideoEffect } from '../../../../core/media/videoEffects.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { RangeSlider } from '../../../../ui/slider/RangeSlider.tsx'
import { effectName } from '../../effectName.ts'
import { editFilter, getEnd } from '../../lists.ts'
import { readColors } from '../../manageVideoEffects.ts'
import type { FilmType } from '../filters.ts'
import { ColorRow } from './ColorRow.tsx'
import css from './EffectComponent.module.css'
import { OverlayFile } from './OverlayFile.tsx'

type Props = {
  sessionType: FilmType
  /** As it is stored. */
  effect: VideoEffectEntry
  /** Seconds of the film. */
  videoMaximumDuration: number
}

/** Adjusts an effect on the timeline. It shows what guests get, so each change is stored at once. */
export function EffectComponent({ sessionType, effect: entry, videoMaximumDuration: duration }: Props) {
  const { t } = useTranslation()
  // With a maxLength only the start can be chosen and getEnd works out the end: 3 seconds in a
  // film of 10 starting at 0.02 end at 0.32. Without one, both ends come from the slider.
  const { effect, maxLength } = entry
  // Shown values come from readColors, while edits write the entry's own fields.
  const { color, smoothing, threshold } = readColors(entry)
  const title = `${t('VIDEO_EFFECT_ADJUST')} ${effectName(effect)}`
  // This overlay alone has levels, and it gets a colour row even when its entry has no colour yet.
  // Other overlays get none, even with a colour stored.
  const hasLevels = effect === VideoEffect.OVERLAY_COLOR
  // The change is laid over the whole entry, so its id and the settings not touched go along.
  const edit = (change: Partial<VideoEffectEntry>) => editFilter(sessionType, { ...entry, ...change })

  return (
    <section className={css.panel} data-wide={hasLevels}>
      <h2>{title}</h2>
      {(hasLevels || (entry.color && !isOverlay(effect))) && (
        <ColorRow title={title} color={color} onChange={(color) => edit({ color })} />
      )}
      {hasLevels && (
        <div className={css.levels}>
          <Level title={t('VIDEO_EFFECTS_SMOOTHING')} value={smoothing} onChange={(smoothing) => edit({ smoothing })} />
          <Level title={t('VIDEO_EFFECTS_THRESHOLD')} value={threshold} onChange={(threshold) => edit({ threshold })} />
        </div>
      )}
      {isOverlay(effect) ? (
        <OverlayFile sessionType={sessionType} effect={effect} />
      ) : (
        <RangeSlider
          label={effectName(effect)}
          value={[entry.timeStart, entry.timeEnd]}
          seconds={effect === VideoEffect.SLOMO_TIMING ? undefined : duration}
          length={maxLength ? { seconds: maxLength, of: duration } : undefined}
          disableAllChanges={entry.fullLength}
          setValue={([timeStart, end]) =>
            edit({ timeStart, timeEnd: maxLength ? getEnd(timeStart, maxLength, duration) : end })
          }
        />
      )}
    </section>
  )
}

/**
 * A level runs from 0 to 1. The slider's second value is fixed at 1, and a drag to 0 is stored as
 * 0.01, shown as 1%.
 */
type LevelProps = { title: string; value: number; onChange: (value: number) => void }

/** At 0 an effect would take a level for one that was never set. */
const Level = ({ title, value, onChange }: LevelProps) => (
  <>
    <h3>{title}</h3>
    <RangeSlider
      singleSlider
      label={title}
      value={[value, 1]}
      setValue={([level]) => onChange(Math.max(level, 0.01))}
    />
  </>
)

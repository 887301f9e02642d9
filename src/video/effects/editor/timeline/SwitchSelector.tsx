/*
 * Puts the whole timeline together: the effect rows and the audio row in the middle, the buttons
 * for the clips before and after on both sides, and a ruler below. The filters come from the
 * parent and go on to the rows, the waveform and the length, while preferences add the repeats and
 * the plan of clips. One list of widths serves both the cuts over the rows and the numbers on the
 * ruler, so the two stay in step.
 */
import type { CSSProperties } from 'react'
import { KalvionSessionType } from '../../../../core/enums.ts'
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import { useFromPreferences, usePreference } from '../../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { Icon } from '../../../../ui/Icon.tsx'
import { getClipLength, getClipPlan } from '../../../clipPlan.ts'
import { Waveform } from '../../../music/Waveform.tsx'
import type { FilmType, Filters } from '../filters.ts'
import { type EffectActions, EffectRows } from './EffectRows.tsx'
import { PrePostRollButton } from './PrePostRollButton.tsx'
import css from './SwitchSelector.module.css'
import { useLength } from './useLength.ts'

type Props = EffectActions & {
  sessionType: FilmType
  filters: Filters
  /** The entry that the panel adjusts. */
  editingEffect?: VideoEffectEntry
  /** To choose what is heard, or to change it. */
  onAudio: () => void
}

/** Shows when each effect of a film is seen, what is heard, and the clips around it. */
export function SwitchSelector({ onAudio, ...props }: Props) {
  const { t } = useTranslation()
  const { sessionType, filters } = props
  const { boomerang, animatedVideoGif } = KalvionSessionType
  // Empty until the clips around the film have been measured, so the end of the ruler may fill in
  // later than the rest.
  const length = useLength(filters)
  const boomerangRepeats = usePreference('boomerangRepeats')
  const plan = useFromPreferences((preferences) => getClipPlan(sessionType, preferences).map(getClipLength))
  // Lengths become shares of the width: 2, 1 and 1 seconds ask for a half and two quarters of the
  // free space. A plan of a single clip gives an empty list, so there are neither cuts nor a lone
  // number 1.
  const clips = plan.length > 1 ? plan.map((length) => ({ flexGrow: length })) : []
  const hasRolls = sessionType !== animatedVideoGif
  // A boomerang takes its number from the preference. For other types the switch counts as 1 or 0,
  // and 0 turns `data-repeats` off.
  const repeats = sessionType === boomerang ? boomerangRepeats : Number(filters.slomoBoomerang)

  return (
    <section className={css.timeline}>
      <div className={css.band}>
        {hasRolls && (
          <PrePostRollButton select={VideoEffect.PREROLL} sessionType={sessionType} url={filters.preRollUrl} />
        )}
        <div className={css.rows} data-repeats={repeats > 0} style={{ '--repeats': repeats } as CSSProperties}>
          <EffectRows {...props} />
          {filters.musicFilters.length > 0 ? (
            <button type="button" className={css.row} aria-label={t('VIDEO_EFFECTS_CHANGE_AUDIO')} onClick={onAudio}>
              <span className={`${css.box} ${css.sound}`}>
                <Waveform sessionType={sessionType} filters={filters} />
              </span>
            </button>
          ) : (
            <button type="button" className={css.row} onClick={onAudio}>
              <span className={`${css.box} ${css.silent}`}>
                <Icon name="music" size={16} />
                {t('VIDEO_EFFECTS_ADD_MUSIC_AUDIO')}
              </span>
            </button>
          )}
          <div className={css.cuts}>
            {clips.map((style, index) => (
              <i key={index} style={style} />
            ))}
          </div>
        </div>
        {hasRolls && (
          <PrePostRollButton select={VideoEffect.POSTROLL} sessionType={sessionType} url={filters.postRollUrl} />
        )}
      </div>
      <div className={css.ruler}>
        <span className={css.start}>0:00</span>
        <ol className={css.clips}>
          {clips.map((style, index) => (
            <li key={index} style={style}>
              <span className={css.number}>{index + 1}</span>
            </li>
          ))}
        </ol>
        <span className={css.length}>{length}</span>
      </div>
    </section>
  )
}

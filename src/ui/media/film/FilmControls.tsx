import { Slider } from 'radix-ui'
import { useState } from 'react'
import { formatToMinutesSeconds } from '../../../core/values/numbers.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../Icon.tsx'
import css from './FilmControls.module.css'
import type { useFilm } from './useFilm.ts'

type Props = {
  film: Pick<ReturnType<typeof useFilm>, 'playing' | 'position' | 'duration' | 'muted' | 'seek' | 'mute'>
  disabled: boolean
}

/** Where a film is, and its sound. */
export function FilmControls({ film, disabled }: Props) {
  const { t } = useTranslation()
  const { playing, duration, muted, seek, mute } = film
  // The film follows a finger in larger steps.
  const [dragged, drag] = useState<number>()
  const position = dragged ?? film.position
  return (
    <div className={css.controls} data-playing={playing || undefined} inert={disabled}>
      <span>{formatToMinutesSeconds(playing ? Math.floor(position) : position)}</span>
      <Slider.Root
        className={css.slider}
        data-drag
        max={duration}
        step={0.01}
        value={[position]}
        onValueChange={([next = 0]) => {
          drag(next)
          seek(next)
        }}
        onValueCommit={([next = 0]) => {
          drag(undefined)
          seek(next)
        }}
      >
        <Slider.Track className={css.track}>
          <Slider.Range className={css.played} />
        </Slider.Track>
        <Slider.Thumb className={css.thumb} aria-label={t('LABEL_FILM_POSITION')} />
      </Slider.Root>
      <span>{formatToMinutesSeconds(duration)}</span>
      <button
        type="button"
        className={css.sound}
        aria-label={t(muted ? 'LABEL_SOUND_ON' : 'LABEL_SOUND_OFF')}
        onClick={mute}
      >
        <Icon name={muted ? 'sound_off' : 'sound_on'} size={30} />
      </button>
    </div>
  )
}

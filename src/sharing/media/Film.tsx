import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import { BrokenFile } from '../../ui/media/film/BrokenFile.tsx'
import { FilmControls } from '../../ui/media/film/FilmControls.tsx'
import { useFilm } from '../../ui/media/film/useFilm.ts'
import css from './Film.module.css'

type Props = {
  address: string
  /** Its still is shown in its place. */
  covered: boolean
}

/** A guests' film: a touch makes it pause or play on, and its controls stand below. */
export function Film({ address, covered }: Props) {
  const { t } = useTranslation()
  const { props, toggle, ...film } = useFilm(address, covered)
  return (
    <>
      <div className={css.place} hidden={covered}>
        <video {...props} className={css.film} data-state={film.state} src={address} playsInline />
        {film.state === 'broken' ? (
          <BrokenFile />
        ) : (
          <button
            type="button"
            className={css.toggle}
            aria-label={t(film.playing ? 'LABEL_PAUSE' : 'LABEL_PLAY')}
            onClick={toggle}
          >
            {!film.playing && <Icon name="play" filled className={css.play} />}
          </button>
        )}
      </div>
      {film.state === 'loaded' && film.duration > 0 && <FilmControls film={film} disabled={covered} />}
    </>
  )
}

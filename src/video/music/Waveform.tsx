/*
 * Shows the first song of the films as a wave, or by its title if no wave can be drawn. The key
 * gives each song a `Drawing` of its own, so a new song starts without the state of the old one.
 */
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { Loader } from '../../ui/Loader.tsx'
import { displayTitle } from '../../ui/sheet/slots.ts'
import type { FilmType, Filters } from '../effects/editor/filters.ts'
import { createWaveform } from './createWaveform.ts'
import css from './Waveform.module.css'

type Props = { sessionType: FilmType; filters: Filters }

/** The first song of a session type's films. It fills the box that it is given. */
export function Waveform({ sessionType, filters }: Props) {
  const [song] = [filters.musicFilters[0]?.uri].flat()
  return song ? <Drawing key={song} song={song} sessionType={sessionType} filters={filters} /> : null
}

function Drawing({ song, sessionType, filters }: Props & { song: string }) {
  const { videoMaximumDuration, preRollUrl } = filters
  const drawn = useAnswer(createWaveform, song, sessionType, videoMaximumDuration, preRollUrl)
  const title = displayTitle(getNameFromPath(song))
  // Undefined means that the answer is still to come, null that there is no picture.
  if (drawn === undefined) return <Loader />
  if (!drawn) return <span className={css.title}>{title}</span>
  // A song that lasts for half of the film has a share of 0.5 and fills 50% of the box.
  return <img className={css.wave} src={drawn.address} alt={title} style={{ width: `${100 * drawn.share}%` }} />
}

/*
 * Draws one file of the gallery as a button, shaped by a word in its name. The still takes the
 * place of the picture icon once there is one, and files that are no films stay disabled.
 */
import { useState } from 'react'
import { getNameFromPath, isVideo } from '../../core/media/fileTypes.ts'
import { Icon } from '../../ui/Icon.tsx'
import { usePreview } from '../../ui/picker/usePreview.ts'
import { useHold } from '../../ui/touch/useHold.ts'
import css from './ReelTile.module.css'

/** A reel's first picture. Other files can't be opened. */
export function ReelTile({ path, onPress }: { path: string; onPress: () => void }) {
  const name = getNameFromPath(path)
  // Kept in state so that usePreview gets the same object at each drawing.
  const [file] = useState({ path, name, modified: 0, longest: 600 })
  const still = usePreview(file)
  // "Party Square 10.mp4" gives Square; a name with neither word counts as Landscape.
  const shape = /Portrait|Square/.exec(name)?.[0] ?? 'Landscape'
  const isFilm = isVideo(name)
  return (
    <button
      type="button"
      aria-label={name}
      className={`${css.tile} ${css[shape]}`}
      disabled={!isFilm}
      {...useHold(onPress)}
      onClick={onPress}
    >
      {still ? <img src={still} alt="" decoding="async" /> : <Icon name="picture" size={32} />}
      {isFilm && (
        <span className={css.play}>
          <Icon name="play" filled size={16} />
        </span>
      )}
    </button>
  )
}

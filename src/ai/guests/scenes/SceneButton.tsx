import { capitalize } from '../../../core/values/texts.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Picture } from '../../Picture.tsx'
import css from './AISelector.module.css'
import type { SceneTile } from './scenes.ts'

/** More than the longer side of any tile. */
const LONGEST = 600

export function SceneButton({ tile, onPress }: { tile: SceneTile; onPress: () => void }) {
  const { name, category, picture } = tile
  return (
    <button type="button" className={css.scene} onClick={onPress}>
      <span className={css.picture}>
        <Icon name="picture" size={48} />
        <Picture address={picture} longest={LONGEST} />
        {category && <small>{capitalize(category)}</small>}
      </span>
      <b>{name}</b>
    </button>
  )
}

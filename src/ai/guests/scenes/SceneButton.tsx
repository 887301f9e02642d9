import { useMemo } from 'react'
import { capitalize } from '../../../core/values/texts.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { usePreview } from '../../../ui/picker/usePreview.ts'
import css from './AISelector.module.css'
import type { SceneTile } from './scenes.ts'

/** In points: more than the longer side of any tile, since pictures have other shapes and lose their edges. */
const LONGEST = 600

export function SceneButton({ tile, onPress }: { tile: SceneTile; onPress: () => void }) {
  const { name, category, picture } = tile
  const file = useMemo(
    // Whatever its address looks like, it is a picture.
    () => ({ path: picture, name: 'scene.jpg', modified: 0, longest: Math.ceil(LONGEST * devicePixelRatio) }),
    [picture],
  )
  const preview = usePreview(file)
  return (
    <button type="button" className={css.scene} onClick={onPress}>
      <span className={css.picture}>
        <Icon name="picture" size={48} />
        {preview && <img src={preview} alt="" decoding="async" />}
        {category && <small>{capitalize(category)}</small>}
      </span>
      <b>{name}</b>
    </button>
  )
}

import { type ReactNode, useState } from 'react'
import { isJSON } from '../../core/media/fileTypes.ts'
import { Media } from '../media/Media.tsx'
import { Tile } from '../Tile.tsx'
import css from './CustomIcon.module.css'

type Props = {
  label: string
  path?: string
  disabled?: boolean
  onPress?: () => void
  /** The button without a picture, or with one that can't be shown: nobody would find an empty one. */
  children: ReactNode
}

/** A header's button with the operator's own picture, still or animated. It has no tile behind it. */
export function CustomIcon({ label, path, disabled, onPress, children }: Props) {
  const [broken, setBroken] = useState<string>()
  if (!path || path === broken) return children
  return (
    <Tile label={label} className={css.custom} disabled={disabled} onPress={onPress}>
      <span className={css.picture}>
        <Media address={path} resizeMode={isJSON(path) ? 'contain' : 'cover'} onBroken={() => setBroken(path)} />
      </span>
    </Tile>
  )
}

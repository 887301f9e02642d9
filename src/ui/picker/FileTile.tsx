import { useState } from 'react'
import { getMediaType } from '../../core/media/fileTypes.ts'
import { type FileEntry, fileAddress } from '../../platform/files.ts'
import { Icon, type IconName } from '../Icon.tsx'
import css from './FileTile.module.css'

type Props = {
  entry: FileEntry
  /** Absent when a tap doesn't mark it. */
  chosen?: boolean
  onPress: () => void
}

/** Seen until there is a preview, and where there is none. */
const icons: Record<string, IconName> = { folder: 'folder', image: 'picture', video: 'video', audio: 'music' }

export function FileTile({ entry: { name, path, isFolder }, chosen, onPress }: Props) {
  const [kind = ''] = isFolder ? ['folder'] : getMediaType(name).split('/')
  const [broken, setBroken] = useState(false)
  const preview = { src: fileAddress(path), onError: () => setBroken(true) }
  return (
    <button type="button" className={css.tile} aria-pressed={chosen} onClick={onPress}>
      <span className={css.preview}>
        <Icon name={icons[kind] ?? 'file'} size={48} />
        {kind === 'image' && !broken && <img {...preview} alt="" decoding="async" />}
        {kind === 'video' && !broken && (
          <>
            <video {...preview} muted preload="metadata" />
            <span className={css.play}>
              <Icon name="play" filled size={16} />
            </span>
          </>
        )}
      </span>
      <span className={css.name}>{name}</span>
    </button>
  )
}

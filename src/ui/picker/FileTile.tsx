import { getMediaType } from '../../core/media/fileTypes.ts'
import type { FileEntry } from '../../platform/files.ts'
import { Icon, type IconName } from '../Icon.tsx'
import css from './FileTile.module.css'
import { usePreview } from './usePreview.ts'

type Props = {
  entry: FileEntry
  /** Absent when a tap doesn't mark it. */
  chosen?: boolean
  onPress: () => void
}

/** Seen until there is a preview, and where there is none. */
const icons: Record<string, IconName> = { folder: 'folder', image: 'picture', video: 'video', audio: 'music' }

export function FileTile({ entry, chosen, onPress }: Props) {
  const { name, isFolder } = entry
  const [kind = ''] = isFolder ? ['folder'] : getMediaType(name).split('/')
  const preview = usePreview(entry)
  return (
    <button type="button" className={css.tile} aria-pressed={chosen} onClick={onPress}>
      <span className={css.preview}>
        <Icon name={icons[kind] ?? 'file'} size={48} />
        {preview && <img src={preview} alt="" decoding="async" />}
        {preview && kind === 'video' && (
          <span className={css.play}>
            <Icon name="play" filled size={16} />
          </span>
        )}
      </span>
      <span className={css.name}>{name}</span>
    </button>
  )
}

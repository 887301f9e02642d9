/*
 * Draws the strip of chosen files as one horizontal sortable row, with a button for each file. It
 * keeps no order of its own: `choices` comes in from the parent, and the result of a drag goes out
 * through `onSort`. Each tile registers itself under its file's key, so keys have to be unique
 * within `choices`.
 */
import { useSortable } from '@dnd-kit/sortable'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Sortable } from '../../../ui/lists/Sortable.tsx'
import { Picture } from '../../screen/tiles/GalleryTile.tsx'
import css from './ChosenMedia.module.css'
import type { MirteloMediaChoice } from './choices.ts'

type Props = { choices: readonly MirteloMediaChoice[]; onSort: (choices: readonly MirteloMediaChoice[]) => void }

/** In points. Who only taps moves a finger less. */
const begin = { distance: 20 }

/** The reel's photos and films in their order, which the operator changes by dragging. */
export function ChosenMedia({ choices, onSort }: Props) {
  const { t } = useTranslation()
  return (
    <footer className={css.chosen}>
      <p>{t('SETTINGS_MIRTELO_CREATE_DRAG_REORDER')}</p>
      <Sortable horizontal items={choices} begin={begin} onSort={onSort}>
        <div className={css.tiles}>
          {choices.map((file) => (
            <ChosenTile key={file.key} file={file} />
          ))}
        </div>
      </Sortable>
    </footer>
  )
}

function ChosenTile({ file }: { file: MirteloMediaChoice }) {
  const { t } = useTranslation()
  // `transform` is null while the tile has no offset, and then no `translate` is set. Only its `x`
  // is used, so a tile follows the finger sideways but never leaves the row up or down.
  const { setNodeRef, attributes, listeners, transform, transition, isDragging } = useSortable({ id: file.key })
  return (
    <button
      type="button"
      ref={setNodeRef}
      aria-label={`${t('LABEL_MOVE')} ${file.name}`}
      className={`${css.tile} ${isDragging ? css.dragged : ''}`}
      style={{ translate: transform ? `${transform.x}px` : undefined, transition }}
      {...attributes}
      {...listeners}
    >
      <Picture item={file} />
      <span className={css.badge}>
        <Icon name="drag_handle" size={14} />
      </span>
    </button>
  )
}

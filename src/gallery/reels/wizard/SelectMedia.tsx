/*
 * Shows the gallery files as a grid of tiles and, once something is chosen, the sortable strip
 * beneath it. Both work on the same `choices`: a tap on a tile adds or removes its file, a drag in
 * the strip reorders them, and both hand the complete new list to `onChoose`. The numbers on the
 * tiles follow from that list, so they change with every reordering.
 */
import { type CSSProperties, useMemo } from 'react'
import { isVideo } from '../../../core/media/fileTypes.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { push } from '../../../shell/navigation.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { inRows } from '../../../ui/lists/inRows.ts'
import { RowList } from '../../../ui/lists/RowList.tsx'
import { EmptyPage } from '../../../ui/page/EmptyPage.tsx'
import { useScreenSize } from '../../../ui/useScreenSize.ts'
import { GalleryTile } from '../../screen/tiles/GalleryTile.tsx'
import { useDurations } from '../../screen/tiles/useDurations.ts'
import { ChosenMedia } from './ChosenMedia.tsx'
import { type MirteloMediaChoice, toggleSelectGalleryItems } from './choices.ts'
import css from './SelectMedia.module.css'

const TILE_HEIGHT = 240

type Props = {
  /** Absent until they are read. */
  files?: readonly MirteloMediaChoice[]
  choices: readonly MirteloMediaChoice[]
  onChoose: (choices: readonly MirteloMediaChoice[]) => void
}

/** The event's photos and films, and below them those that are chosen. */
export function SelectMedia({ files, choices, onChoose }: Props) {
  const { t } = useTranslation()
  const { width } = useScreenSize()
  const columns = useLayoutVariant().endsWith('landscape') ? 5 : 3
  const durations = useDurations(files)
  // Splits the files into rows of `columns` tiles. The key of a row is that of its first file, so
  // it stays the same for as long as that file leads the row.
  const rows = useMemo(
    () => inRows(files ?? [], columns).map((items) => ({ key: `${items[0]?.key}`, items })),
    [files, columns],
  )
  // The styles read the tile size from these two variables. With a width of 768 and 3 columns a
  // tile gets 768 / 3 - 16 = 240 points.
  const size = { '--tile-width': `${width / columns - 16}px`, '--tile-height': `${TILE_HEIGHT}px` } as CSSProperties
  // Files that are still undefined give neither rows nor the empty page, which is kept for a list
  // that was read and has nothing in it. A tile's `place` counts from 1; for a file that isn't
  // chosen `findIndex` gives -1, so its place is 0.
  return (
    <div className={css.media} style={size}>
      {files?.length === 0 && <EmptyPage icon="gallery">{t('SETTINGS_MIRTELO_CREATE_ERROR')}</EmptyPage>}
      {rows.length > 0 && (
        <RowList
          rows={rows}
          rowHeight={TILE_HEIGHT}
          endSpace={choices.length > 0 ? 200 : 50}
          drawRow={({ items }) => (
            <div className={css.row}>
              {items.map((file) => (
                <GalleryTile
                  key={file.key}
                  item={file}
                  isOfStation={false}
                  duration={durations.get(file.path)}
                  place={choices.findIndex(({ key }) => key === file.key) + 1}
                  isNumbered
                  onPress={() => onChoose(toggleSelectGalleryItems(choices, file))}
                  onHold={isVideo(file.path) ? () => push('VideoModal', { videoPath: file.path }) : undefined}
                />
              ))}
            </div>
          )}
        />
      )}
      {choices.length > 0 && <ChosenMedia choices={choices} onSort={onChoose} />}
    </div>
  )
}

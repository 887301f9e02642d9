/*
 * Draws the gallery's items as a scrolling list of tiles, with group titles when sorted by group.
 * Items and preferences go through listRows into rows, and RowList calls drawRow for the rows it
 * draws. A press on a tile either toggles it in the selection or opens it, depending on
 * selecting.mode. Which groups are closed is kept here and fed back into listRows.
 */
import { type CSSProperties, useMemo, useState } from 'react'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Loader } from '../../../ui/Loader.tsx'
import { RowList } from '../../../ui/lists/RowList.tsx'
import { EmptyPage } from '../../../ui/page/EmptyPage.tsx'
import { useScreenSize } from '../../../ui/useScreenSize.ts'
import type { Sync } from '../../sync/useSync.tsx'
import { SessionGroupTitle } from '../SessionGroupTitle.tsx'
import type { Selecting } from '../useSelecting.ts'
import { GalleryInfo } from './GalleryInfo.tsx'
import { GalleryTile } from './GalleryTile.tsx'
import css from './GalleryTiles.module.css'
import { type GalleryItem, type GalleryRow, getColumns, getTileSize, listRows } from './rows.ts'
import { useDurations } from './useDurations.ts'

type Props = {
  /** Absent until they are read. */
  items?: readonly GalleryItem[]
  /**
   * While its mode is set, presses choose tiles instead of opening them.
   */
  selecting: Selecting
  sync: Sync
  onOpen: (item: GalleryItem) => void
}

/**
 * Goes in front of the other rows when the info scrolls with them. It stands outside the component
 * so that it is the same object on every render.
 */
const infoRow: GalleryRow = { key: 'info', info: true }

export function GalleryTiles({ items, selecting, sync, onOpen }: Props) {
  const { t } = useTranslation()
  const screen = useScreenSize()
  const columns = getColumns(usePreference('galleryGridSize'))
  const order = usePreference('gallerySortOrder')
  const isStation = usePreference('drovanaStationMode')
  // Holds kinds, not rows, so a group stays closed when its files change or the columns do.
  const [closedGroups, setClosedGroups] = useState<readonly KalvionSessionType[]>([])
  const durations = useDurations(items)
  // Missing items are replaced inside the memo, so that a new empty array on each render doesn't
  // rebuild the rows.
  const rows = useMemo(
    () => listRows(items ?? [], { order, columns, closedGroups }),
    [items, order, columns, closedGroups],
  )
  // Gives both the CSS sizes and the row height, which have to agree. At 1200 by 800 with 2
  // columns a tile is 584 by 400, and the row height is 400, or 520 for a station, whose tiles
  // have a code as well.
  const tile = getTileSize(screen, columns)
  // Where there is little height it scrolls away.
  const infoScrolls = screen.width > screen.height && rows.length > 0
  // Shown in one place only: above the list, or as its first row when infoScrolls is set. Without
  // rows it stays above, since there is no list to carry it.
  const info = <GalleryInfo total={items?.length ?? 0} sync={sync} />

  // Makes a new array each time, because the memo of the rows compares closedGroups by identity.
  const toggle = (group: KalvionSessionType) =>
    setClosedGroups((closed) =>
      closed.includes(group) ? closed.filter((other) => other !== group) : [...closed, group],
    )

  // The three kinds of row are told apart by the field they have; what is neither info nor group
  // has items.
  function drawRow(row: GalleryRow) {
    if ('info' in row) return info
    if ('group' in row) {
      const { sessionType } = row.group
      return (
        <SessionGroupTitle
          {...row.group}
          closed={closedGroups.includes(sessionType)}
          onPress={() => toggle(sessionType)}
        />
      )
    }
    // Without a mode, place is no number and the tile isn't marked as choosable. With one, the
    // first chosen item gets 1 and an unchosen one -1 + 1 = 0. indexOf compares objects, so
    // selected has to hold the very items of this list.
    return (
      <div className={css.row}>
        {row.items.map((item) => (
          <GalleryTile
            key={item.key}
            item={item}
            isOfStation={isStation}
            duration={durations.get(item.path)}
            place={selecting.mode && selecting.selected.indexOf(item) + 1}
            isNumbered={selecting.mode === 'share'}
            onPress={() => (selecting.mode ? selecting.toggle(item) : onOpen(item))}
          />
        ))}
      </div>
    )
  }

  // While sync loads, the loader replaces both the list and the empty page. Items that are still
  // undefined show neither, so the gallery isn't called empty before it has been read.
  return (
    <>
      {!infoScrolls && info}
      <div
        className={css.tiles}
        style={{ '--tile-width': `${tile.width}px`, '--tile-height': `${tile.height}px` } as CSSProperties}
      >
        {sync.loading && (
          <output className={css.loader} data-text>
            <Loader big />
            {t('LOADING')}
          </output>
        )}
        {items?.length === 0 && !sync.loading && (
          <div className={css.empty} data-text>
            <EmptyPage icon="gallery">{t('EXTERNAL_SCREEN_SLIDESHOW_NO_ITEMS')}</EmptyPage>
          </div>
        )}
        {rows.length > 0 && !sync.loading && (
          <RowList
            disableAnimation
            rows={infoScrolls ? [infoRow, ...rows] : rows}
            rowHeight={tile.height + (isStation ? 120 : 0)}
            endSpace={100}
            drawRow={drawRow}
          />
        )}
      </div>
    </>
  )
}

import { type ReactNode, useState } from 'react'
import { withCount } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { useLayoutVariant } from '../../ui/layout.ts'
import { ChoiceTile } from '../../ui/lists/ChoiceTile.tsx'
import { inRows } from '../../ui/lists/inRows.ts'
import { RowList } from '../../ui/lists/RowList.tsx'
import { TileRow } from '../../ui/lists/TileRow.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import css from './Catalogue.module.css'
import { type Category, CategoryPanel } from './CategoryPanel.tsx'
import { NoTiles } from './NoTiles.tsx'
import { Shelf } from './Shelf.tsx'

export type CatalogueShelf<Item> = Category & { items: readonly Item[] }

type Props<Item> = {
  title?: string
  subtitle?: string
  /** Absent while the service is asked, and none when it gives no answer. */
  shelves?: readonly CatalogueShelf<Item>[]
  /** The categories that are shown; none for all. */
  chosen: readonly string[]
  onChoose: (key?: string) => void
  /** The category that has the page to itself. */
  opened?: string
  onOpen: (key?: string) => void
  isSelected: (item: Item) => boolean
  onToggle: (item: Item) => void
  allSelected: boolean
  onToggleAll: () => void
  /** What a tile shows, its picture first. */
  drawItem: (item: Item) => ReactNode
  /** Below a tile, while all categories are shown. */
  drawMore?: (item: Item) => ReactNode
  onClose: () => void
  /** The page of those that are chosen. */
  manager: string
  onManage: () => void
  /** Stores the choice. */
  saveText: string
  onSave: () => void
  /** How many there are to store. */
  count: number
}

/** What the AI service has to offer, by categories, for operators to choose from. The page keeps the choice. */
export function Catalogue<Item extends { readonly key: string | number }>(props: Props<Item>) {
  const { shelves, chosen, opened, onOpen, isSelected, onToggle, drawItem, drawMore, saveText, count } = props
  const [showsCategories, setShowsCategories] = useState(true)
  const columns = useLayoutVariant().endsWith('landscape') ? 5 : 3
  const shelf = shelves?.find(({ key }) => key === opened)

  const drawTile = (item: Item) => (
    <ChoiceTile key={item.key} chosen={isSelected(item)} onPress={() => onToggle(item)}>
      {drawItem(item)}
    </ChoiceTile>
  )
  const drawCategory = ({ shelf }: { shelf?: CatalogueShelf<Item> }) =>
    shelf ? (
      <Shelf
        title={shelf.title}
        items={shelf.items}
        draw={(item) => (
          <>
            {drawTile(item)}
            {drawMore?.(item)}
          </>
        )}
        onOpen={() => onOpen(shelf.key)}
      />
    ) : (
      <CategoryPanel
        categories={shelves ?? []}
        chosen={chosen}
        onChoose={props.onChoose}
        open={showsCategories}
        onToggle={() => setShowsCategories(!showsCategories)}
        gap="  "
      />
    )
  const rows = [
    { key: 'categories', shelf: undefined },
    ...(shelves ?? [])
      .filter(({ key }) => !chosen.length || chosen.includes(key))
      .map((shelf) => ({ key: `category ${shelf.key}`, shelf })),
  ]

  return (
    <main className={`${layout.page} ${layout.outside}`}>
      <SettingsHeader
        title={shelf?.title ?? props.title}
        subtitle={props.subtitle}
        enableClose
        closeArrow={!shelf}
        onClose={shelf ? () => onOpen() : props.onClose}
        enableSelectAll={!!shelves?.length}
        allSelected={props.allSelected}
        onConfirm={props.onToggleAll}
      />
      {!shelves && <Loader />}
      {shelves?.length === 0 && <NoTiles isSilent />}
      {!!shelves?.length && (
        <div className={css.views}>
          {/* Whoever goes through the categories one by one finds it as it was. */}
          <div className={css.view} inert={!!shelf}>
            <RowList rows={rows} rowHeight={250} endSpace={END_SPACE} drawRow={drawCategory} />
          </div>
          {shelf && (
            <div className={css.view}>
              <RowList
                key={shelf.key}
                rows={inRows(shelf.items, columns).map((items, row) => ({ key: row, items }))}
                rowHeight={200}
                endSpace={END_SPACE}
                drawRow={({ items }) => <TileRow columns={columns}>{items.map(drawTile)}</TileRow>}
              />
            </div>
          )}
        </div>
      )}
      <SettingsFooter
        sideBySide
        topButtonText={props.manager}
        topbuttonAltStyle
        topButtonPress={props.onManage}
        bottomButtonText={count ? withCount(saveText, count) : saveText}
        bottomButtonDisabled={!count}
        bottomButtonPress={props.onSave}
      />
    </main>
  )
}

/** For the two buttons. */
const END_SPACE = 150

import { type ReactNode, useState } from 'react'
import { type Message, useTranslation, withCount } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { goBack } from '../../shell/navigation.ts'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { Loader } from '../Loader.tsx'
import { useSelection } from '../lists/useSelection.ts'
import layout from '../page/ScrollingPage.module.css'
import { SettingsFooter } from '../page/SettingsFooter.tsx'
import { SettingsBottomSheet } from '../sheet/SettingsBottomSheet.tsx'
import css from './RemovalPage.module.css'
import { type Group, RemovalTiles } from './RemovalTiles.tsx'

type Props<Item> = {
  title: string
  subtitle?: string
  /** In place of both while tiles are being chosen. */
  removalTitle: string
  /** Absent until they are read. */
  groups?: readonly Group<Item>[]
  /** In place of the tiles, when there are none. */
  empty?: ReactNode
  columns: number
  /** What a tile shows, the picture first. */
  drawItem: (item: Item) => ReactNode
  /** What a tap on a tile does while none are being chosen. Most have no more to show. */
  getTap?: (item: Item) => (() => void) | undefined
  /** All can be chosen with one tap. */
  enableSelectAll?: boolean
  /** What a page without tiles does: it can't be asked to remove any, or it can, and closing that leaves it or not. */
  whenEmpty?: 'stays' | 'leaves' | 'returns'
  /** On the button that removes, before the number of tiles. */
  removeText?: string
  /** Asked before the chosen ones go. Those that are easily chosen again go at once. */
  question?: { title: string; value: string }
  /** Settles when they are gone. */
  onRemove: (items: readonly Item[]) => Promise<unknown>
  /** Said then. */
  success: Message
}

/** Shows what operators have added to the event, and removes what they choose of it. */
export function RemovalPage<Item extends { readonly key: string }>(props: Props<Item>) {
  const { t } = useTranslation()
  const { groups = [], getTap, question, whenEmpty = 'stays', removeText = t('SETTINGS_REMOVE_SELECTED') } = props
  const items = groups.flatMap((group) => group.items)
  const { selected, ...selection } = useSelection(items)
  const [isAsking, setAsking] = useState(false)
  const [isBusy, setBusy] = useState(false)

  async function remove() {
    setAsking(false)
    setBusy(true)
    try {
      await props.onRemove(selected ?? [])
    } finally {
      setBusy(false)
    }
    selection.end()
    showBanner(props.success, 'success')
  }

  /** While some are being removed, which a silent backend makes long, people can only leave. */
  function findTap(item: Item) {
    if (isBusy) return undefined
    return selected ? () => selection.toggle(item) : getTap?.(item)
  }

  return (
    <main className={`${layout.page} ${layout.outside}`}>
      <SettingsHeader
        title={selected ? props.removalTitle : props.title}
        subtitle={selected ? undefined : props.subtitle}
        enableBack
        enableClose={!!selected}
        onClose={items.length > 0 || whenEmpty === 'returns' ? selection.end : goBack}
        enableSelectAll={props.enableSelectAll && !!selected}
        allSelected={selection.allSelected}
        onConfirm={selection.toggleAll}
      />
      {props.groups && !items.length && props.empty}
      <RemovalTiles
        groups={groups}
        columns={props.columns}
        drawItem={props.drawItem}
        getTap={findTap}
        isSelected={selected && selection.isSelected}
      />
      {(!props.groups || isBusy) && (
        <output className={css.busy}>
          <Loader big />
        </output>
      )}
      <SettingsFooter
        // A second tap on the button that removes is none on the one in its place.
        key={selected ? 'removal' : 'browse'}
        bottomButtonText={selected ? withCount(removeText, selected.length) : t('SETTINGS_SELECT_TO_REMOVE')}
        bottombuttonAltStyle={!selected}
        bottomButtonDisabled={isBusy || (selected ? !selected.length : !items.length && whenEmpty === 'stays')}
        bottomButtonPress={selected ? (question ? () => setAsking(true) : remove) : selection.begin}
      />
      {question && (
        <SettingsBottomSheet
          alert
          {...question}
          confirmAlertStyle
          show={isAsking}
          onConfirm={remove}
          onClose={() => setAsking(false)}
        />
      )}
    </main>
  )
}

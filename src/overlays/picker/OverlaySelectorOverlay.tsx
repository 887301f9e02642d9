/*
 * Shows designs as a grid of buttons, each a thumbnail with labels for what the design offers. It
 * keeps no state: entries, photo and busy flag come in as props, and a tap hands the whole entry
 * back through `onPress`. The loader shows while the entries are undefined or the caller is busy,
 * so an empty list gives an empty grid without a loader.
 */
import type { CSSProperties } from 'react'
import type { KalvionSessionType } from '../../core/enums.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { FlatListItem } from '../../ui/lists/FlatListItem.tsx'
import labels from '../Labels.module.css'
import type { OverlayListEntry } from './getOverlays.ts'
import css from './OverlaySelectorOverlay.module.css'
import { Thumbnail } from './Thumbnail.tsx'

type Props = {
  sessionType: KalvionSessionType
  /** From `getOverlays`; undefined until they are read. */
  entries?: readonly OverlayListEntry[]
  /**
   * The entry names its `type` and `index`, which together find the design again.
   */
  onPress: (entry: OverlayListEntry) => void
  onClose: () => void
  /** A photo of the guests, who see themselves in each design. */
  previewFile?: { path: string } | null
  /** Takes another one. */
  onRefresh?: () => void
  /**
   * Adds the loader while the designs stay drawn.
   */
  isBusy?: boolean
  /** For the settings of the mosaic, which mark its design; an empty text for none. */
  selectedMosaicOverlay?: { id: number | string } | ''
}

/** The event's designs, to choose one. */
export function OverlaySelectorOverlay(props: Props) {
  const { sessionType, entries, onPress, onClose, previewFile, onRefresh, isBusy, selectedMosaicOverlay } = props
  const { t } = useTranslation()
  const { templateNames } = sessionTypes[sessionType]
  // Keys in the order of the words, translated one by one and joined with spaces. `as const` keeps
  // them literal keys instead of plain strings.
  const title = ['SESSION_OVERLAY_SELECTOR_SELECT', ...templateNames, 'SESSION_OVERLAY_SELECTOR_OVERLAY'] as const
  // Ids are compared as text, so the number 8 matches "8". Of several designs with one id the last
  // is marked, as in `findMosaicDesign`, and entries without an id are passed over. With an empty
  // text nothing is marked.
  const selected =
    selectedMosaicOverlay &&
    entries?.findLast(({ templateID }) => templateID && String(templateID) === String(selectedMosaicOverlay.id))
  // A row counts for two designs, so five need three rows. The mosaic label depends on
  // `selectedMosaicOverlay` being undefined: in the settings even the empty text hides it.
  return (
    <div className={css.page}>
      <SettingsHeader
        title={title.map(t).join(' ')}
        enableClose
        onClose={onClose}
        enableRefresh={!!onRefresh}
        onRefresh={onRefresh}
      />
      <div className={css.designs} style={{ '--rows': Math.ceil((entries?.length ?? 0) / 2) } as CSSProperties}>
        {entries?.map((entry) => (
          <FlatListItem key={entry.index}>
            <button
              type="button"
              className={css.design}
              aria-label={String(entry.index + 1)}
              onClick={() => onPress(entry)}
            >
              <Thumbnail entry={entry} photo={previewFile?.path} className={entry === selected ? css.selected : ''}>
                <span className={`${labels.labels} ${css.corner}`}>
                  {entry.is4k && <b>{t('OVERLAY_4K')}</b>}
                  {entry.captionsAvailable && <b>{t('OVERLAY_CAPTIONS')}</b>}
                  {entry.isMosaic && selectedMosaicOverlay === undefined && <b>{t('OVERLAY_MOSAIC')}</b>}
                </span>
              </Thumbnail>
            </button>
          </FlatListItem>
        ))}
      </div>
      {(!entries || isBusy) && (
        <div className={css.busy}>
          <Loader big />
        </div>
      )}
    </div>
  )
}

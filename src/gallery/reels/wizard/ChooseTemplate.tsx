/*
 * Lets the operator pick one look for a reel of the given format. The choice belongs to the
 * caller: it comes in as `selected` and goes back through `onSelect`, while a hold on a tile plays
 * the preview in full. Absent looks draw an empty list; an empty array means that none could be
 * had and brings the notice instead. The footer leads on once something is selected.
 */
import { useMemo } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { push } from '../../../shell/navigation.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { ChoiceTile } from '../../../ui/lists/ChoiceTile.tsx'
import { inRows } from '../../../ui/lists/inRows.ts'
import { RowList } from '../../../ui/lists/RowList.tsx'
import { TileRow } from '../../../ui/lists/TileRow.tsx'
import { EmptyPage } from '../../../ui/page/EmptyPage.tsx'
import { PageFooter } from '../../../ui/page/PageFooter.tsx'
import type { MirteloTemplate, TemplateFormat } from '../records.ts'
import css from './ChooseTemplate.module.css'
import { TemplatePreview } from './TemplatePreview.tsx'

/** Side by side, on screens that stand and on those that lie. */
const columns: Record<TemplateFormat, { upright: number; lying: number }> = {
  Portrait: { upright: 2, lying: 5 },
  Landscape: { upright: 1, lying: 3 },
  Square: { upright: 2, lying: 3 },
}

type Props = {
  format: TemplateFormat
  /** Absent until they are there. */
  templates?: readonly MirteloTemplate[]
  selected?: MirteloTemplate
  /**
   * Gets undefined when the selected look is pressed again, which clears the choice.
   */
  onSelect: (template: MirteloTemplate | undefined) => void
  onNext: () => void
}

/** The looks that a reel can have. */
export function ChooseTemplate({ format, templates, selected, onSelect, onNext }: Props) {
  const { t } = useTranslation()
  // Portrait looks stand five to a row on a landscape layout and two otherwise; Landscape ones
  // three and one.
  const sideBySide = columns[format][useLayoutVariant().endsWith('landscape') ? 'lying' : 'upright']
  // A row is known by the key of its first look: looks 1, 2 and 11 in two columns give the rows
  // "1" and "11".
  const rows = useMemo(
    () => inRows(templates ?? [], sideBySide).map((items) => ({ key: `${items[0]?.key}`, items })),
    [templates, sideBySide],
  )
  return (
    <>
      {templates?.length === 0 ? (
        <div className={css.empty}>
          <EmptyPage icon="wifi_off">{t('ALERT_DOWNLOAD_NOT_POSSIBLE')}</EmptyPage>
        </div>
      ) : (
        <RowList
          rows={rows}
          rowHeight={400}
          disableAnimation
          drawRow={({ items }) => (
            <TileRow columns={sideBySide}>
              {items.map((template) => {
                // Compared by key, because reading the looks from the device again makes new
                // objects; the choice would be lost if the objects themselves were compared.
                const isSelected = template.key === selected?.key
                return (
                  <ChoiceTile
                    key={template.key}
                    chosen={isSelected}
                    onPress={() => onSelect(isSelected ? undefined : template)}
                    onHold={() => push('VideoModal', { videoPath: template.path })}
                  >
                    <TemplatePreview path={template.path} format={format} />
                    <span className={css.name}>{template.name}</span>
                  </ChoiceTile>
                )
              })}
            </TileRow>
          )}
        />
      )}
      <PageFooter text={t('SETTINGS_MIRTELO_CREATE_SELECTED')} disabled={!selected} onPress={onNext} />
    </>
  )
}

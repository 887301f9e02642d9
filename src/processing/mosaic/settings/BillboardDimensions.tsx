import { useTranslation } from '../../../i18n/i18n.ts'
import css from './BillboardDimensions.module.css'
import { measureBillboard } from './billboard.ts'
import { useReadable } from './useReadable.ts'

/** How many photos the mosaic's wall has, and how large it becomes when they are printed. */
export function BillboardDimensions() {
  const { t } = useTranslation()
  const wall = useReadable(measureBillboard)
  if (!wall) return null
  const rows = [
    [t('SETTINGS_MOSAIC_BB_TOTAL'), wall.photos],
    [t('SETTINGS_MOSAIC_BB_WIDTH'), wall.width],
    [t('SETTINGS_MOSAIC_BB_HEIGHT'), wall.height],
  ]
  return (
    <dl className={css.sizes}>
      {rows.map(([title, value]) => (
        <div key={title}>
          <dt>{title}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  )
}

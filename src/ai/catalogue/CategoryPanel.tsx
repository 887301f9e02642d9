import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import css from './CategoryPanel.module.css'

export type Category = { key: string; title: string }

type Props = {
  categories: readonly Category[]
  /** The keys of those that are shown; none for all. */
  chosen: readonly string[]
  /** Without a key for "All". `toggleCategory` tells what is shown then. */
  onChoose: (key?: string) => void
  open: boolean
  onToggle: () => void
  /** Between the title and the numbers. */
  gap?: string
}

/** Says how many categories a list shows, and lets the operator choose them. */
export function CategoryPanel({ categories, chosen, onChoose, open, onToggle, gap = ' ' }: Props) {
  const { t } = useTranslation()
  const total = categories.length
  return (
    <div className={css.panel}>
      <button type="button" className={css.title} aria-expanded={open} onClick={onToggle}>
        {`${t('SETTINGS_AI_PHOTO_CATEGORY')}${gap}(${chosen.length || total}/${total})`}
        <Icon name={open ? 'arrow_up' : 'arrow_down'} size={18} />
      </button>
      {open && total > 0 && (
        <div className={css.chips}>
          <Chip title={t('SETTINGS_AI_FILTER_ALL')} on={!chosen.length} onPress={() => onChoose()} />
          <hr />
          {categories.map(({ key, title }) => (
            <Chip key={key} title={title} on={chosen.includes(key)} onPress={() => onChoose(key)} />
          ))}
        </div>
      )}
    </div>
  )
}

const Chip = ({ title, on, onPress }: { title: string; on: boolean; onPress: () => void }) => (
  <button type="button" className={css.chip} aria-pressed={on} onClick={onPress}>
    {on && <Icon name="check" size={16} />}
    {title}
  </button>
)

/** The chosen ones after a tap on one of them, or on "All". Who has chosen each sees all again. */
export function toggleCategory(chosen: readonly string[], key: string | undefined, total: number): readonly string[] {
  if (key === undefined) return []
  const next = chosen.includes(key) ? chosen.filter((other) => other !== key) : [...chosen, key]
  return next.length === total ? [] : next
}

import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../Icon.tsx'
import css from './AddButton.module.css'

/** Beside a guest's field: takes what stands there, and makes room for the next one. */
export function AddButton({ disabled, onPress }: { disabled?: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <button
      type="button"
      aria-label={t('SETTINGS_PHOTO_OVERLAYS_ADD')}
      className={css.add}
      disabled={disabled}
      onClick={onPress}
    >
      <Icon name="plus" size={28} />
    </button>
  )
}

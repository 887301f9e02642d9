import { Icon } from '../Icon.tsx'
import css from './AddButton.module.css'

/** Beside a guest's field: takes what stands there, and makes room for the next one. */
export const AddButton = ({ disabled, onPress }: { disabled?: boolean; onPress: () => void }) => (
  <button type="button" aria-label="Add" className={css.add} disabled={disabled} onClick={onPress}>
    <Icon name="plus" size={28} />
  </button>
)

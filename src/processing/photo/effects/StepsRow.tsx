/*
 * Shows the undo and redo buttons of an open editor. It keeps no state: a press hands the result
 * of undoChange or redoChange to onChange. Each button is disabled while there is no step in its
 * direction.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { type Editing, redoChange, undoChange } from './editing.ts'
import css from './StepsRow.module.css'

type Props = {
  editing: Editing
  onChange: (editing: Editing) => void
}

/** Goes a step back, and forth again. */
export function StepsRow({ editing, onChange }: Props) {
  const { t } = useTranslation()
  return (
    <div className={css.steps}>
      <button type="button" disabled={!editing.undo} onClick={() => onChange(undoChange(editing))}>
        <Icon name="undo" size={20} />
        {t('PHOTO_EFFECT_UNDO')}
      </button>
      <button type="button" className={css.redo} disabled={!editing.redo} onClick={() => onChange(redoChange(editing))}>
        <Icon name="undo" size={20} />
        {t('PHOTO_EFFECT_REDO')}
      </button>
    </div>
  )
}

import { useEffect, useRef } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../Icon.tsx'
import css from './SearchBar.module.css'

type Props = {
  searchTerm: string
  onChangeText: (text: string) => void
  /** Stands in the empty field. */
  searchText?: string
  autoFocus?: boolean
  /** Takes the room beside a header's left button instead of a line of its own. */
  inHeader?: boolean
}

export function SearchBar({ searchTerm, onChangeText, searchText, autoFocus, inHeader }: Props) {
  const { t } = useTranslation()
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => {
    if (autoFocus) field.current?.focus()
  }, [autoFocus])

  return (
    <div className={`${css.bar} ${inHeader ? css.inHeader : ''}`}>
      <Icon name="search" size={20} className={css.icon} />
      <input
        ref={field}
        className={css.field}
        value={searchTerm}
        placeholder={searchText}
        aria-label={searchText}
        autoComplete="off"
        spellCheck={false}
        onChange={(event) => onChangeText(event.target.value)}
      />
      {searchTerm && (
        <button
          type="button"
          aria-label={t('LABEL_CLEAR')}
          className={css.clear}
          // Who clears the field goes on typing there.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => onChangeText('')}
        >
          <Icon name="close" size={14} />
        </button>
      )}
    </div>
  )
}

import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { useKeyboardHeight } from '../../platform/browser/keyboard.ts'
import { SearchBar } from '../../ui/header/SearchBar.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { chosenValue } from '../../ui/sheet/selection.ts'
import css from './CountryPicker.module.css'
import { searchCountries } from './countries.ts'

type Props = {
  show: boolean
  /** The code of the one that was picked last, or nothing. */
  country: string
  onPick: (country: string) => void
  onClose: () => void
}

/** All countries with their dial codes, and a search. */
export function CountryPicker({ show, country, onPick, onClose }: Props) {
  const { t } = useTranslation()
  const [term, search] = useState('')
  return (
    <div className={useKeyboardHeight() > 0 ? css.typing : undefined}>
      <SettingsBottomSheet
        show={show}
        title={t('SHARE_SMS_SELECT_NUMBER')}
        minHeight={500}
        extraComponent={
          <div className={css.search}>
            <SearchBar autoFocus searchTerm={term} onChangeText={search} searchText={t('SHARE_COUNTRY_SEARCH')} />
          </div>
        }
        options={searchCountries(term)}
        value={country}
        onConfirm={(choice) => onPick(String(chosenValue(choice)))}
        onClose={() => {
          search('')
          onClose()
        }}
      />
    </div>
  )
}

import { useState } from 'react'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { CountryPicker } from './CountryPicker.tsx'
import { findCountry, findEventCountry, sharedCodes } from './countries.ts'

type Options = {
  /** Told when the picker opens and when it closes, for pages that count down. */
  onOpen?: () => void
  onClose?: () => void
}

/**
 * Where a guest's phone is from: the event's country, until the guest picks another one. `code` is empty as long as nobody
 * knows. `sheets` belong into the page, beside what covers it.
 */
export function useDialCode({ onOpen, onClose }: Options = {}) {
  const { t } = useTranslation()
  const home = findEventCountry(usePreference('country'))
  const [picked, pick] = useState('')
  const [picking, setPicking] = useState(false)
  const [chosen, choose] = useState('')

  const country = findCountry(picked) ?? home
  const codes = sharedCodes[country?.dial_code ?? '']
  const code = codes ? codes.find((code) => code === chosen) : country?.dial_code

  function show(picking: boolean) {
    setPicking(picking)
    ;(picking ? onOpen : onClose)?.()
  }

  return {
    code: code ?? '',
    flag: country?.flag ?? '',
    openPicker: () => show(true),
    sheets: (
      <>
        <CountryPicker
          show={picking}
          country={picked}
          onPick={(country) => {
            pick(country)
            // Who picks such a country again wants another of its codes.
            choose('')
          }}
          onClose={() => show(false)}
        />
        <SettingsBottomSheet
          infoWindow
          disableClose
          show={!!codes && !code}
          title={t('SHARE_SMS_SELECT_NUMBER')}
          onClose={() => {}}
          infoButtons={(codes ?? []).map((code) => ({ title: code, altStyle: true, onPress: () => choose(code) }))}
        />
      </>
    ),
  }
}

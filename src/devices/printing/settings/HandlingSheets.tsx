import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { chosenValue } from '../../../ui/sheet/selection.ts'
import type { ExtraButton, SheetOption } from '../../../ui/sheet/types.ts'

export type HandlingSheet = 'handling' | 'address'

export type Shown = {
  shown: HandlingSheet | undefined
  show: (sheet?: HandlingSheet) => void
}

type Props = Shown & {
  value: string
  /** Ways to find the device. One more is an address that the operator enters. */
  options: readonly SheetOption[]
  onChoose: (value: string) => void
  addressTitle: string
  address: string | undefined
  /** Addresses to fill in. */
  usual: readonly ExtraButton[]
  onEnter: (address: string) => void
}

/** Four numbers up to 255. */
const ipAddress = /^(?:(?:25[0-5]|2[0-4]\d|[01]?\d?\d)(?:\.(?!$)|$)){4}$/

/** Zeros before a number would make it an octal one. */
const withoutZeros = (address: string) => address.split('.').map(Number).join('.')

/** Operators choose how a device is found, or enter its address. */
export function HandlingSheets({ shown, show, addressTitle, address, usual, onEnter, ...handling }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <SettingsBottomSheet
        show={shown === 'handling'}
        title={t('SETTINGS_PRINTER_CONNECTION_HANDELING')}
        subtitle={t('SETTINGS_PRINTER_CONNECTION_HANDELING_DESCRIPTION')}
        value={handling.value}
        options={[
          ...handling.options,
          { value: 'manual', label: t('SETTINGS_PRINTER_QUENVAR_MANUAL'), extraMenu: true },
        ]}
        onExtraMenuPress={() => show('address')}
        onConfirm={(choice) => handling.onChoose(String(chosenValue(choice)))}
        onClose={() => show()}
      />
      <SettingsBottomSheet
        inputField
        show={shown === 'address'}
        title={addressTitle}
        value={address}
        valueRegExRequirements={ipAddress}
        extraButtons={usual}
        onConfirm={(text) => onEnter(withoutZeros(text))}
        onClose={() => show()}
      />
    </>
  )
}

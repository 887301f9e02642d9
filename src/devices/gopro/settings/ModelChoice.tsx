import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsRowSelector } from '../../../ui/rows/SettingsRowSelector.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useGoPro } from '../goPro.ts'

type Props = {
  title: string
  description: string
  value: number
  /** What the connected model has. */
  options: readonly number[]
  nameOf: (value: number) => string
  onChoose: (value: number) => void
}

/** A setting whose choices depend on the model: without a camera there are none. */
export function ModelChoice({ title, description, value, options, nameOf, onChoose }: Props) {
  const { t } = useTranslation()
  const { modelName } = useGoPro()
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <SettingsRowSelector
        title={title}
        description={description}
        value={nameOf(value)}
        disabled={!modelName}
        onPress={() => setOpen(true)}
      />
      <SettingsBottomSheet
        scrollWheel
        show={isOpen}
        title={title}
        options={options.map((value) => ({ value, label: nameOf(value) }))}
        // Another model may have had more. A wheel would offer whatever it starts from.
        value={options.includes(value) ? value : (options.at(-1) ?? value)}
        // "Off" is 0.
        allowEmpty
        buttonText={t('BTN_DONE')}
        onConfirm={(value) => onChoose(Number(value))}
        onClose={() => setOpen(false)}
      />
    </>
  )
}

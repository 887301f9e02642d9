import type { TemplateLayout } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'

type Props = {
  template: TemplateLayout | null
  onClose: () => void
  /** Takes the catalogue's id of a scene, or the address of its picture. */
  onConfirm: (value: number | string) => void
}

/** The event's scenes, to choose one. */
export function AISelector({ onClose }: Props) {
  const { t } = useTranslation()
  return <SettingsHeader title={t('AI_SELECTOR_TEXT')} enableClose onClose={onClose} />
}

import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import type { AIWizardOptions } from '../../workflows.ts'

type Props = { onClose: () => void; onConfirm: (options: AIWizardOptions) => void }

/** The guests choose a style, and write on it where it is a toy box. */
export function StyleWizard({ onClose }: Props) {
  const { t } = useTranslation()
  return <SettingsHeader title={t('SESSION_AI_STYLE_TITLE')} enableClose onClose={onClose} />
}

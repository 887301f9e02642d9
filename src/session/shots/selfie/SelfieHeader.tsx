/*
 * Puts a transparent settings header with a white, translated title over whatever lies beneath,
 * and passes a press on its close button to the caller's onClose; it keeps no state itself.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import css from './SelfieHeader.module.css'

/** Lies over the guests' picture, live and taken, and always leads out. */
export function SelfieHeader({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation()
  return (
    <div className={css.over}>
      <SettingsHeader
        title={t('SESSION_AI_SELFIE_TITLE')}
        transparentHeader
        customTextColor="var(--pure-white)"
        enableClose
        closeColor="var(--text)"
        closeColorBg="var(--close-button-bg)"
        onClose={onClose}
      />
    </div>
  )
}

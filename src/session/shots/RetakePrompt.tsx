import { useWait } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { GuestButton } from '../../ui/GuestButton.tsx'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/** The guests look at their last photo, and may take it again. Without an answer they go on. */
export function RetakePrompt({ state: { shots }, answer }: PageProps) {
  const { t } = useTranslation()
  const path = shots.at(-1)?.path
  useWait(1000 * Math.max(1, readPreferences().timeoutRetake ?? 5), () => answer({ accepted: true }))
  return (
    <div className={css.prompt}>
      {path && <img src={fileAddress(path)} alt="" />}
      <div className={css.buttons}>
        <GuestButton outlined onDark onPress={() => answer({ accepted: false })}>
          {t('SESSION_AI_RETAKE')}
        </GuestButton>
        <GuestButton onDark onPress={() => answer({ accepted: true })}>
          {t('SHARE_CONTINUE')}
        </GuestButton>
      </div>
    </div>
  )
}

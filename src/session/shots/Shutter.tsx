import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/** The countdown of a selfie waits until the guests are ready. */
export function Shutter({ answer }: PageProps) {
  const { t } = useTranslation()
  return (
    <button type="button" className={css.shutter} aria-label={t('SESSION_AI_SELFIE_TITLE')} onClick={() => answer()} />
  )
}

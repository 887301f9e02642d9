import { usePreference } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/** For a photo the screen lights the guests' faces. A clip is over by now, and becomes a file. */
export function Capture({ session: { sessionType } }: PageProps) {
  const { t } = useTranslation()
  const screenFlash = usePreference('screenFlash')
  if (isPhotoType(sessionType)) return screenFlash && <div className={css.flash} />
  return <output className={css.notice}>{t('PROCESS_MEDIA')}…</output>
}

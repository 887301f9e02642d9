import { useState } from 'react'
import { useWait } from '../../core/clock.ts'
import { usePreference } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Status } from '../../processing/waiting/Status.tsx'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/**
 * For a photo the screen lights the guests' faces. A clip is over by now. Mostly either is a file within a second; whoever
 * waits longer reads what for.
 */
export function Capture({ session: { sessionType } }: PageProps) {
  const { t } = useTranslation()
  const screenFlash = usePreference('screenFlash')
  const [isLong, setLong] = useState(false)
  useWait(1000, () => setLong(true))
  if (!isLong) return screenFlash && isPhotoType(sessionType) && <div className={css.flash} />
  return (
    <div className={css.notice}>
      <Status onPicture>{t('PROCESS_MEDIA')}</Status>
    </div>
  )
}

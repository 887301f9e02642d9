import { useState } from 'react'
import { useWait } from '../../core/clock.ts'
import { usePreference } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Status } from '../../processing/waiting/Status.tsx'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/** For a photo the screen lights the guests' faces. A clip is over by now, and becomes a file. */
export function Capture({ session: { sessionType } }: PageProps) {
  const screenFlash = usePreference('screenFlash')
  if (isPhotoType(sessionType)) return screenFlash && <div className={css.flash} />
  return <Filing />
}

/** Mostly it takes less than a second. */
function Filing() {
  const { t } = useTranslation()
  const [isLong, setLong] = useState(false)
  useWait(1000, () => setLong(true))
  return <div className={css.notice}>{isLong && <Status onPicture>{t('PROCESS_MEDIA')}</Status>}</div>
}

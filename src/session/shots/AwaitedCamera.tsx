import { useState } from 'react'
import { useWait } from '../../core/clock.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/** A camera that opens slowly, was pulled out or never was there: after a while the guests read what they wait for. */
export function AwaitedCamera({ session }: PageProps) {
  const { t } = useTranslation()
  const [late, setLate] = useState(false)
  // A GoPro is set up first.
  useWait(session.camera.alert === 'goPro' ? 5000 : 2000, () => setLate(true))
  return (
    <output className={css.notice}>
      {late && (
        <>
          <Icon name="liveview_off" size={48} />
          {t('DROVANA_RECONNECTING')}…
        </>
      )}
    </output>
  )
}

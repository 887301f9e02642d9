import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import type { PageProps } from '../stagePages.tsx'
import css from './shots.module.css'

/** Between two clips of a video the guests change places, and begin the next one when they are ready. */
export function NextClip({ answer }: PageProps) {
  const { t } = useTranslation()
  return (
    <button type="button" className={css.nextClip} aria-label={t('SHARE_CONTINUE')} onClick={() => answer()}>
      <Icon name="arrow" size={40} />
    </button>
  )
}

import { useTranslation } from '../../i18n/i18n.ts'
import css from './CloseEvent.module.css'
import type { Unfinished } from './unfinished.ts'

/** "Currently you have 2 pending media files in the queue." */
export function UnfinishedText({ pending, failed }: Unfinished) {
  const { t } = useTranslation()
  const counts = failed
    ? t(pending ? 'CLOSE_EVENT_WARNING_PENDIN_FAILED_FILES' : 'CLOSE_EVENT_WARNING_FAILED_FILES')
    : t('CLOSE_EVENT_WARNING_PENDING_FILES')
  return (
    <>
      {t('CLOSE_EVENT_WARNING_START')}{' '}
      <b className={css.counts}>{counts.replace('[y]', `${failed}`).replace('[x]', `${pending}`)}</b>{' '}
      {t('CLOSE_EVENT_WARNING_END')}
    </>
  )
}

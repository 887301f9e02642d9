import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Loader } from '../../ui/Loader.tsx'
import css from './CloseEvent.module.css'
import { UnfinishedText } from './UnfinishedText.tsx'
import type { Unfinished } from './unfinished.ts'

type Props = {
  uploading: boolean
  unfinished: Unfinished
}

/** Whether the event's files are online. While nothing moves, what is left is no success. */
export function UploadStatus({ uploading, unfinished }: Props) {
  const { t } = useTranslation()
  const isDone = !unfinished.pending && !unfinished.failed
  return (
    <div className={css.status} role="status">
      <div className={css.sign}>
        {uploading && <Loader big />}
        {!uploading && <Icon name={isDone ? 'success' : 'error'} size={56} className={isDone ? css.done : css.left} />}
      </div>
      <h2>
        {uploading && t('CLOSE_EVENT_LOADER_TITLE')}
        {!uploading && (isDone ? t('CLOSE_EVENT_LOADER_DONE') : <UnfinishedText {...unfinished} />)}
      </h2>
      <p>{t('CLOSE_EVENT_LOADER_TEXT')}</p>
    </div>
  )
}

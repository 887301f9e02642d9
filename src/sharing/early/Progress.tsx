import { type Message, useTranslation } from '../../i18n/i18n.ts'
import { Loader } from '../../ui/Loader.tsx'
import css from './Progress.module.css'

/** How far the result is; without a status it is there. Nothing below moves then, since a guest may be typing. */
export function Progress({ status }: { status?: Message }) {
  const { t, messageText } = useTranslation()
  return (
    <section className={css.progress} aria-live="polite">
      <h1 data-text>
        {status && <Loader />}
        {status ? messageText(status) : t('EARLY_SHARING_PAGE_PROCESSING_DONE')}
      </h1>
      <p data-text data-done={!status || undefined}>
        {t('EARLY_SHARING_PAGE_PROCESSING_PROGRESS')}
      </p>
    </section>
  )
}

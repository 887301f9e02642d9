import { useTranslation } from '../i18n/i18n.ts'
import css from './TakenOver.module.css'

/** All that is left of a page after another one has become the booth: camera, timers and screens are gone. */
export function TakenOver() {
  const { t } = useTranslation()
  return (
    <main className={css.page}>
      <h1>{t('BOOTH_ELSEWHERE')}</h1>
      <button type="button" onClick={() => location.reload()}>
        {t('BOOTH_USE_HERE')}
      </button>
    </main>
  )
}

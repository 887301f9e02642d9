import { useTranslation } from '../../i18n/i18n.ts'
import { EmptyPage } from '../../ui/page/EmptyPage.tsx'

/** In place of tiles: there are none, or the AI service doesn't tell which. */
export function NoTiles({ isSilent }: { isSilent: boolean }) {
  const { t } = useTranslation()
  return isSilent ? (
    <EmptyPage icon="web">{t('ALERT_NO_INTERNET_ALT')}</EmptyPage>
  ) : (
    <EmptyPage icon="ai">{t('AI_SELECTOR_EMPTY')}</EmptyPage>
  )
}

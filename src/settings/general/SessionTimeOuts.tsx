import { t } from '../../i18n/i18n.ts'
import { wheel } from '../page/editors.ts'
import { RowsPage } from '../page/RowsPage.tsx'
import type { PageProps } from '../registry.ts'

const edits = {
  dialpicker: wheel({
    sheet: ({ key, title }) => ({
      title: `${t('SETTINGS_TIMEOUT_FOR')} ${key === 'timeout_attract' ? t('SETTING_TIMEOUT_ATTRACT_SCREEN') : title}`,
    }),
  }),
}

/** How long screens wait for guests, and the main screen for the next ones. */
export const SessionTimeOuts = (props: PageProps) => (
  <RowsPage {...props} edits={edits} withoutTree={['timeout_sharing', 'timeout_thanks', 'timeout_attract']} />
)

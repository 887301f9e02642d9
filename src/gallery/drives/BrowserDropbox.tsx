import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { DrawnPage } from '../../ui/page/DrawnPage.tsx'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import css from './BrowserDropbox.module.css'

type Props = {
  /** Where the operator signs in. */
  uri: string
  onBack: () => void
  onCode: (code: string) => void
}

/** Operators look up a password or wait for a second code. After that the account must not stay open. */
const PATIENCE = 2 * ABANDONED

/** Dropbox's own pages, above all others, until they show the code that lets the booth in. */
export function BrowserDropbox({ uri, onBack, onCode }: Props) {
  const { t } = useTranslation()
  const title = t('SETTING_CLOUD_DROPBOX')
  useIdle(true, PATIENCE, onBack)
  return (
    <section className={css.browser}>
      <SettingsHeader title={title} enableClose onClose={onBack} />
      <DrawnPage address={uri} title={title} wantedId="auth-code-input" onValue={onCode} />
    </section>
  )
}

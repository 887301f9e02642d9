import type { ReactNode } from 'react'
import { downloadQR } from '../core/media/album.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { showBanner } from '../shell/banner.ts'
import { SettingsHeader } from '../ui/header/SettingsHeader.tsx'
import { PageFooter } from '../ui/page/PageFooter.tsx'
import layout from '../ui/page/ScrollingPage.module.css'
import { QRCode } from '../ui/QRCode.tsx'
import { useTapGuard } from '../ui/touch/useTapGuard.ts'
import css from './QRPage.module.css'
import type { PageProps } from './registry.ts'

type Props = PageProps & {
  /** What the code says. */
  text?: string
  /** Shown while there is no code. */
  missing: string
  /** How the saved picture's name begins. */
  fileName: string
  /** Under the code, while there is one. */
  children?: ReactNode
}

/** Shows a code that the operator can save, to print it. */
export function QRPage({ text, missing, fileName, pageTitle, children }: Props) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)

  async function saveToGallery(text: string) {
    if (await downloadQR(fileName, text)) showBanner('SETTINGS_DROVANA_SAVE_TO_GALLERY_SUCCESS', 'success')
    else showBanner('ERROR_GENERIC')
  }

  return (
    <main className={layout.page}>
      <SettingsHeader title={pageTitle} enableBack />
      <div className={`${layout.body} ${css.place}`}>
        {text ? (
          <>
            <QRCode text={text} className={css.code} />
            {children && <p className={css.note}>{children}</p>}
          </>
        ) : (
          <p>{missing}</p>
        )}
      </div>
      {text && (
        <PageFooter text={t('SETTINGS_DROVANA_SAVE_TO_GALLERY')} onPress={() => guard(() => saveToGallery(text))} />
      )}
    </main>
  )
}

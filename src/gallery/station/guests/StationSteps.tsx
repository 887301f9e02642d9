/*
 * Draws numbered steps, each with an optional code and a sentence, under a header that can be
 * closed. The header's button and an unseen layer share one way back.
 */
import type { ReactNode } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { goBack } from '../../../shell/navigation.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { QRCode } from '../../../ui/QRCode.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './StationSteps.module.css'

/**
 * A step without a code keeps its number and its sentence.
 */
export type Step = {
  /** What the code says. */
  code?: string
  text: ReactNode
}

/** The way to a station's pictures, one code after the other. A tap anywhere leads back. */
export function StationSteps({ steps }: { steps: readonly Step[] }) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  // Both ways out pass the same guard, so neither gets around it.
  const close = () => guard(goBack)
  return (
    <main className={css.page}>
      <SettingsHeader title={t('DROVANA_SCREENSAVER_TITLE')} enableClose onClose={close} />
      <ol className={css.steps}>
        {steps.map(({ code, text }, index) => (
          <li key={index}>
            <h2>
              {t('DROVANA_STEP')} {index + 1}
            </h2>
            {code && <QRCode text={code} className={css.code} />}
            <p>{text}</p>
          </li>
        ))}
      </ol>
      <button type="button" className={css.layer} tabIndex={-1} aria-hidden onClick={close} />
    </main>
  )
}

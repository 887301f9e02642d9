import { useState } from 'react'
import type { WorkflowStyle } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Covered } from '../../../ui/Covered.tsx'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import type { AIWizardOptions } from '../../workflows.ts'
import { CustomizeStyle } from './CustomizeStyle.tsx'
import { StyleSelector } from './StyleSelector.tsx'
import css from './StyleWizard.module.css'
import { WizardFooter } from './WizardFooter.tsx'

type Props = { onClose: () => void; onConfirm: (options: AIWizardOptions) => void }

/** The guests choose a style, and write on it where it is a toy box. */
export function StyleWizard({ onClose, onConfirm }: Props) {
  const { t } = useTranslation()
  const [choice, setChoice] = useState<AIWizardOptions | null>(null)
  const [toyBox, setToyBox] = useState<WorkflowStyle | null>(null)

  function leaveToyBox(written?: AIWizardOptions) {
    if (written) setChoice(written)
    setToyBox(null)
  }

  return (
    <>
      {/* It stays below the toy box, so the guests come back to where they were. */}
      <Covered when={!!toyBox}>
        <main className={css.page} aria-hidden={!!toyBox}>
          <SettingsHeader title={t('SESSION_AI_STYLE_TITLE')} enableClose onClose={onClose} />
          <StyleSelector
            styleChoice={choice?.styleChoice ?? null}
            setStyleChoice={(style) => setChoice(style && { styleChoice: style, customStyleChoice: null })}
            setCustomizeStyle={setToyBox}
            onClose={onClose}
          />
          <WizardFooter progress={0} disabled={!choice} onNext={() => choice && onConfirm(choice)} />
        </main>
      </Covered>
      {toyBox && <CustomizeStyle style={toyBox} onClose={leaveToyBox} onConfirm={onConfirm} />}
    </>
  )
}

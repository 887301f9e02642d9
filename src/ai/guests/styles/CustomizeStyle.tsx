import { useState } from 'react'
import type { WorkflowStyle } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { CountedField } from '../../../ui/guests/CountedField.tsx'
import { GuestForm } from '../../../ui/guests/GuestForm.tsx'
import { useKeyboardVisible } from '../../../ui/keyboard/useKeyboardVisible.ts'
import { Media } from '../../../ui/media/Media.tsx'
import type { AIWizardOptions } from '../../workflows.ts'
import css from './CustomizeStyle.module.css'

type Props = {
  /** A toy box. */
  style: WorkflowStyle
  /** Takes it only when something stands in both fields. */
  onClose: (written?: AIWizardOptions) => void
  onConfirm: (written: AIWizardOptions) => void
}

/** The guests say what stands on their toy box, and in which colour it comes. */
export function CustomizeStyle({ style, onClose, onConfirm }: Props) {
  const { t } = useTranslation()
  const { isKeyboardVisible } = useKeyboardVisible()
  const [logo, setLogo] = useState('')
  const [color, setColor] = useState('')
  const written = logo && color ? { styleChoice: style, customStyleChoice: [logo, color] as const } : undefined
  return (
    <div className={`${css.toyBox} ${isKeyboardVisible ? css.typing : ''}`}>
      <GuestForm
        over
        title={t('SESSION_AI_STYLE_CUSTOM_TITLE')}
        button={t('SESSION_AI_NEXT')}
        disabled={!written}
        onConfirm={() => written && onConfirm(written)}
        onClose={() => onClose(written)}
      >
        <div className={css.preview}>
          <Media address={style.preview} resizeMode="contain" />
        </div>
        <h2>{t('SESSION_AI_STYLE_CUSTOM_QUERY')}</h2>
        <CountedField
          title={t('SESSION_AI_STYLE_CUSTOM_LOGO')}
          placeholder={t('SESSION_AI_STYLE_CUSTOM_LOGO_PH')}
          limit={10}
          hasSentences
          value={logo}
          onChange={setLogo}
        />
        <CountedField
          title={t('SESSION_AI_STYLE_CUSTOM_COLOR')}
          placeholder={t('SESSION_AI_STYLE_CUSTOM_COLOR_PH')}
          limit={20}
          hasSentences
          value={color}
          onChange={setColor}
        />
      </GuestForm>
    </div>
  )
}

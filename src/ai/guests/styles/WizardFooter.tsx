import { useTranslation } from '../../../i18n/i18n.ts'
import { GuestButton } from '../../../ui/guests/GuestButton.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './WizardFooter.module.css'

type Props = {
  onNext: () => void
  disabled?: boolean
  /** The guests may take their selfie again. */
  onRetake?: () => void
  /** How far they have come, in percent. */
  progress: number
}

/** Lies over the bottom of its page, and leads on to the selfie, and from there to the picture. */
export function WizardFooter({ onNext, disabled, onRetake, progress }: Props) {
  const { t } = useTranslation()
  const guard = useTapGuard(100)
  return (
    <footer className={`${css.footer} ${onRetake ? css.sheet : ''}`}>
      {onRetake && (
        <GuestButton outlined onPress={() => guard(onRetake)}>
          <Icon name="retake" size={20} />
          {t('SESSION_AI_RETAKE')}
        </GuestButton>
      )}
      <GuestButton disabled={disabled} onPress={() => guard(onNext)}>
        {t('SESSION_AI_NEXT')}
      </GuestButton>
      <progress className={css.progress} max={100} value={progress} />
    </footer>
  )
}

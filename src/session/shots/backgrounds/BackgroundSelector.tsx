/*
 * Shows the backgrounds that are present next to a preview, and hands the chosen path to the
 * caller. A tap changes just this component's state, which feeds both the preview and the marked
 * entry; the path leaves it when the guests press the button. Closing calls onCancel without the
 * path.
 */
import { useState } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Backgrounds } from '../../../processing/background/Backgrounds.tsx'
import { listPresent } from '../../../processing/background/backgroundFiles.ts'
import { GuestButton } from '../../../ui/guests/GuestButton.tsx'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { Media } from '../../../ui/media/Media.tsx'
import css from './BackgroundSelector.module.css'

type Props = {
  /** Takes the path of the background; empty when none was chosen. */
  onConfirm: (path: string) => void
  onCancel: () => void
  /** The guests as they are, in view until they choose a background. */
  photo?: string
}

/** The guests choose what stands behind them. */
export function BackgroundSelector({ onConfirm, onCancel, photo }: Props) {
  const { t } = useTranslation()
  // Undefined until the files are listed; the choice below shows an empty list meanwhile.
  const files = useAnswer(listPresent)
  // Starts empty, and the button works without a tap, so confirming at once hands over an empty
  // path.
  const [chosen, setChosen] = useState('')
  const isWide = useLayoutVariant().endsWith('landscape')
  return (
    <div className={css.page}>
      <SettingsHeader title={t('PHOTO_SELECT_BG_SESSION')} enableClose onClose={onCancel} />
      <div className={css.preview}>
        {photo && <Media address={photo} resizeMode="contain" />}
        {chosen && <Media address={chosen} />}
      </div>
      <div className={css.choice}>
        <Backgrounds
          backgroundFiles={files ?? []}
          selectedBackground={chosen}
          editValue={setChosen}
          hideOptions
          hideLabels
          landscape={isWide}
        />
        <div className={css.button}>
          <GuestButton onPress={() => onConfirm(chosen)}>{t('SHARE_CONTINUE')}</GuestButton>
        </div>
      </div>
    </div>
  )
}

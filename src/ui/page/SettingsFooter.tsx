import type { ReactNode } from 'react'
import { useTapGuard } from '../touch/useTapGuard.ts'
import { SettingsButton } from './SettingsButton.tsx'
import css from './SettingsFooter.module.css'

type Props = {
  /** Above the buttons. */
  children?: ReactNode
  /** What lies beneath shines through. */
  transparentBackground?: boolean
  /** On a screen that lies, the buttons stand beside each other. */
  sideBySide?: boolean
  /** A button without a text is not there. */
  topButtonText?: string
  topButtonPress?: () => void
  topButtonDisabled?: boolean
  topbuttonAltStyle?: boolean
  bottomButtonText?: string
  bottomButtonPress?: () => void
  bottomButtonDisabled?: boolean
  bottombuttonAltStyle?: boolean
}

/** Lies over the bottom of its parent, which leaves room for it, and holds up to two buttons. */
export function SettingsFooter(props: Props) {
  const guard = useTapGuard(100)
  const guarded = (press?: () => void) => () => guard(() => press?.())
  return (
    <footer
      className={`${css.footer} ${props.transparentBackground ? css.transparent : ''} ${props.sideBySide ? css.beside : ''}`}
    >
      {props.children && <p>{props.children}</p>}
      {props.topButtonText && (
        <SettingsButton
          text={props.topButtonText}
          disabled={props.topButtonDisabled}
          altStyle={props.topbuttonAltStyle}
          onPress={guarded(props.topButtonPress)}
        />
      )}
      {props.bottomButtonText && (
        <SettingsButton
          text={props.bottomButtonText}
          disabled={props.bottomButtonDisabled}
          altStyle={props.bottombuttonAltStyle}
          onPress={guarded(props.bottomButtonPress)}
        />
      )}
    </footer>
  )
}

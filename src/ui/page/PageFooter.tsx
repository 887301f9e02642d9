import css from './PageFooter.module.css'
import layout from './ScrollingPage.module.css'
import { SettingsButton } from './SettingsButton.tsx'

type Props = {
  text: string
  /** Drawn as inactive, yet it can be pressed. */
  pale?: boolean
  disabled?: boolean
  onPress: () => void
}

/** The one button below a list that is being edited. */
export const PageFooter = ({ text, pale, disabled, onPress }: Props) => (
  <footer className={`${css.footer} ${layout.outside} ${pale ? css.pale : ''}`}>
    <SettingsButton text={text} disabled={disabled} onPress={onPress} />
  </footer>
)

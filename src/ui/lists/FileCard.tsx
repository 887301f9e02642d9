import type { ReactNode } from 'react'
import { SettingsButton } from '../page/SettingsButton.tsx'
import css from './FileCard.module.css'

type Props = {
  title?: string
  /** The file itself, as large as its frame. */
  children: ReactNode
  /** Of the frame, in points. Without it, the frame is as wide as the card. */
  height?: number
  /** The first one is the main one. */
  buttons?: readonly { text: string; onPress: () => void }[]
  disabled?: boolean
  /** Below all of it. */
  note?: string
}

/** An entry of a list: a film, a picture or an animation, and what can be done about it. */
export const FileCard = ({ title, children, height, buttons = [], disabled, note }: Props) => (
  <li className={css.card}>
    {title && <p>{title}</p>}
    <div className={css.frame} style={height ? { height } : { width: '100%' }}>
      {children}
    </div>
    {buttons.length > 0 && (
      <div className={css.buttons}>
        {buttons.map(({ text, onPress }, position) => (
          <SettingsButton key={text} text={text} altStyle={position > 0} disabled={disabled} onPress={onPress} />
        ))}
      </div>
    )}
    {note && <p>{note}</p>}
  </li>
)

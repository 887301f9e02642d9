/*
 * Shows a text, a component of the owner's and a row of buttons that run their own actions.
 * Nothing here closes the sheet, so that is left to those actions.
 */
import type { ReactNode } from 'react'
import { SheetButton } from '../SheetButton.tsx'
import type { InfoButton } from '../types.ts'
import css from './BottomSheetInfoWindow.module.css'

type Props = { text?: string; infoComponent?: ReactNode; buttons: readonly InfoButton[] }

/** A message with any number of actions. */
export function BottomSheetInfoWindow({ text, infoComponent, buttons }: Props) {
  return (
    <div className={css.info}>
      {text && <p>{text}</p>}
      {infoComponent}
      <div className={css.buttons}>
        {buttons.map((button, index) => (
          <SheetButton key={index} title={button.title} look={lookOf(button, index)} onPress={button.onPress} />
        ))}
      </div>
    </div>
  )
}

/** Without a wish of its own every second button is outlined. */
function lookOf({ altStyle, normalStyle, alertStyle }: InfoButton, index: number) {
  // The first flag that is set wins.
  if (altStyle) return 'outlined'
  if (normalStyle) return 'filled'
  if (alertStyle) return 'alert'
  // Buttons with a flag count too: 0 and 2 are filled, 1 and 3 outlined.
  return index % 2 ? 'outlined' : 'filled'
}

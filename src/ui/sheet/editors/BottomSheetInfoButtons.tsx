import type { ReactNode } from 'react'
import { SheetButton } from '../SheetButton.tsx'
import css from './BottomSheetInfoWindow.module.css'

type Props = {
  text?: string
  /** Above the text. */
  textComponent?: ReactNode
  confirmText?: string
  cancelText?: string
  /** The confirm button deletes something. */
  confirmAlertStyle?: boolean
  onConfirm: () => void
  /** Called by the cancel button instead of `onClose`. */
  onCancelAction?: () => void
  onClose: () => void
}

/** A question with yes and no. */
export function BottomSheetInfoButtons({ text, textComponent, confirmText, cancelText, ...props }: Props) {
  return (
    <div className={css.alert}>
      {textComponent}
      {text && <p>{text}</p>}
      <div className={css.buttons}>
        <SheetButton
          title={confirmText}
          look={props.confirmAlertStyle ? 'alert' : 'accent'}
          onPress={props.onConfirm}
        />
        <SheetButton title={cancelText} look="outlined" onPress={props.onCancelAction ?? props.onClose} />
      </div>
    </div>
  )
}

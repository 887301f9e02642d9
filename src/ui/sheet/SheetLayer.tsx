import { type CSSProperties, type KeyboardEvent, type ReactNode, useEffect, useRef, useState } from 'react'
import { after } from '../../core/clock.ts'
import { useBackKey } from '../../shell/navigation.ts'
import css from './SheetLayer.module.css'
import { useDragDown } from './useDragDown.ts'

type Props = {
  show: boolean
  label?: string
  /** The back key, a tap beside the sheet, or a drag. */
  onDismiss: () => void
  /** The Enter key in a line of text. */
  onEnter: () => void
  disableClose?: boolean
  /** Neither fingers nor the back key are kept from what lies beneath. */
  modeless?: boolean
  draggable: boolean
  style?: CSSProperties
  children: ReactNode
}

/** As long as the movement in the styles. */
const LEAVE = 200

/** Rises from the bottom edge over its screen, and sinks again. It stays part of the screen, and is covered with it. */
export function SheetLayer({ show, ...sheet }: Props) {
  const [present, setPresent] = useState(show)
  const [openings, setOpenings] = useState(0)
  if (show && !present) {
    setPresent(true)
    setOpenings(openings + 1)
  }
  useEffect(() => {
    if (!show && present) return after(LEAVE, () => setPresent(false))
  }, [show, present])

  const still = matchMedia('(prefers-reduced-motion: reduce)').matches
  if (!show && (!present || still)) return null
  return <Layer key={openings} {...sheet} leaving={!show} />
}

type LayerProps = Omit<Props, 'show'> & { leaving: boolean }

function Layer({ label, leaving, onDismiss, onEnter, disableClose, modeless, draggable, style, children }: LayerProps) {
  const sheet = useRef<HTMLElement>(null)
  const drag = useDragDown(sheet, onDismiss)

  useBackKey(() => {
    if (leaving || modeless) return false
    if (!disableClose) onDismiss()
    return true
  })

  useEffect(() => {
    if (leaving || modeless) return
    const before = document.activeElement as HTMLElement | null
    const byKeyboard = before?.matches(':focus-visible')
    if (!sheet.current?.contains(before)) sheet.current?.focus({ preventScroll: true })
    // Who came by touch would only wonder about the outline that the focus brings back.
    return () => {
      if (byKeyboard) before?.focus({ preventScroll: true })
    }
  }, [leaving, modeless])

  return (
    <div className={css.layer} data-leaving={leaving || undefined} data-modeless={modeless} inert={leaving}>
      {/* biome-ignore lint/a11y: The close button and the back key do the same. */}
      <div className={css.veil} onClick={disableClose ? undefined : onDismiss} />
      <section
        ref={sheet}
        className={css.sheet}
        style={style}
        role="dialog"
        aria-modal={!modeless}
        aria-label={label}
        tabIndex={-1}
        onKeyDown={(event) => {
          if (event.key === 'Tab') keepFocus(event)
          if (event.key === 'Enter' && event.target instanceof HTMLInputElement) onEnter()
        }}
        {...(draggable && drag)}
      >
        {children}
      </section>
    </div>
  )
}

/** Tab goes round within the sheet. */
function keepFocus(event: KeyboardEvent<HTMLElement>) {
  const stops = event.currentTarget.querySelectorAll<HTMLElement>(
    ':is(button:enabled, input, textarea, [tabindex]):not([tabindex="-1"])',
  )
  const [first, last] = [stops[0], stops[stops.length - 1]]
  const [edge, next] = event.shiftKey ? [first, last] : [last, first]
  if (document.activeElement !== edge) return
  event.preventDefault()
  next?.focus()
}

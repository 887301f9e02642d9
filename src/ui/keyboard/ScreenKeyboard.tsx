import { useMemo, useSyncExternalStore } from 'react'
import { hideKeyboard, setDrawnHeight, useSystemHasKeyboard } from '../../platform/browser/keyboard.ts'
import { KeyboardPanel } from './KeyboardPanel.tsx'
import css from './ScreenKeyboard.module.css'
import { type TextField, typeInto } from './typeInto.ts'
import { useTouchedField } from './useTouchedField.ts'

/** Rises for each text field that a finger opens, unless the system or the field's screen brings a keyboard. */
export function ScreenKeyboard() {
  const field = useTouchedField()
  const bySystem = useSystemHasKeyboard()
  return field && !bySystem && <Panel field={field} />
}

function Panel({ field }: { field: TextField }) {
  const keys = useMemo(() => typeInto(() => field), [field])
  const capital = useSyncExternalStore(followCursor, () => beginsSentence(field))
  return (
    <KeyboardPanel
      ref={tellHeight}
      className={css.panel}
      {...keys}
      field={field}
      hide={hideKeyboard}
      capital={capital}
    />
  )
}

function followCursor(listener: () => void) {
  document.addEventListener('selectionchange', listener)
  return () => document.removeEventListener('selectionchange', listener)
}

/** Whether the field wants a capital where its cursor is. */
const beginsSentence = ({ autocapitalize, value, selectionStart }: TextField) =>
  autocapitalize === 'sentences' && /(^|[.!?]\s)\s*$/.test(value.slice(0, selectionStart ?? 0))

function tellHeight(panel: HTMLElement | null) {
  if (!panel) return
  const size = new ResizeObserver(() => setDrawnHeight(panel.offsetHeight))
  size.observe(panel)
  return () => {
    size.disconnect()
    setDrawnHeight(0)
  }
}

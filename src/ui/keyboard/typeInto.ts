import { hideKeyboard } from '../../platform/browser/keyboard.ts'

export type TextField = HTMLInputElement | HTMLTextAreaElement

/** What the keys of an on-screen keyboard do to a field, which takes the focus for it. */
export function typeInto(getField: () => TextField | null) {
  const change = (act: (field: TextField) => void) => () => {
    const field = getField()
    if (!field) return
    field.focus({ preventScroll: true })
    act(field)
    showCursor(field)
  }
  return {
    addLetter: (letter: string) => change(() => edit('insertText', letter))(),
    removeLetter: change(() => edit('delete')),
    moveBack: change(() => getSelection()?.modify('move', 'backward', 'character')),
    moveForward: change(() => getSelection()?.modify('move', 'forward', 'character')),
    enter: change(pressEnter),
  }
}

/** As a real key would: nothing else heeds selection, `maxLength` and undo, and reaches into fields for numbers. */
const edit = (command: 'insertText' | 'delete', text?: string) => document.execCommand(command, false, text)

function pressEnter(field: TextField) {
  if (field instanceof HTMLTextAreaElement) return edit('insertText', '\n')
  const key = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true })
  if (field.dispatchEvent(key)) field.form?.requestSubmit()
  hideKeyboard()
}

const focusEvents = ['blur', 'focusout', 'focus', 'focusin', 'change']

/** Scrolls a long text to its cursor. Fields do so only for real keys and for a new focus: nobody hears of this one. */
function showCursor(field: TextField) {
  if (field !== document.activeElement) return
  if (field.scrollWidth <= field.clientWidth && field.scrollHeight <= field.clientHeight) return
  const mute = (event: Event) => event.stopImmediatePropagation()
  for (const name of focusEvents) window.addEventListener(name, mute, true)
  field.blur()
  field.focus()
  for (const name of focusEvents) window.removeEventListener(name, mute, true)
}

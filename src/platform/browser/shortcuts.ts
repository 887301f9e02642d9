/** What people need in a text field. */
const editing = ['a', 'c', 'v', 'x', 'z']

/**
 * Keeps a keyboard from opening anything but the booth: help pages, tabs, new windows, the tools of developers. Chromium
 * leaves such keys to the page that prevents them.
 */
export function blockShortcuts() {
  function block(event: KeyboardEvent) {
    const { key, ctrlKey, shiftKey, altKey, metaKey } = event
    const edits = ctrlKey && !shiftKey && !altKey && !metaKey && editing.includes(key.toLowerCase())
    if (!edits && (ctrlKey || altKey || metaKey || /^F\d/.test(key))) event.preventDefault()
  }
  window.addEventListener('keydown', block, true)
}

/** What people need in a text field. */
const editing = ['a', 'c', 'v', 'x', 'z']

/**
 * Keeps keyboard and mouse from opening anything but the booth: help pages, tabs, new windows, the tools of developers, or
 * what is dropped on it. Chromium leaves all of them to the page that prevents them.
 */
export function blockShortcuts() {
  function block(event: KeyboardEvent) {
    const { key, ctrlKey, shiftKey, altKey, metaKey } = event
    const edits = ctrlKey && !shiftKey && !altKey && !metaKey && editing.includes(key.toLowerCase())
    if (!edits && (ctrlKey || altKey || metaKey || /^F\d/.test(key))) event.preventDefault()
  }
  window.addEventListener('keydown', block, true)
  for (const type of ['contextmenu', 'dragover', 'drop'])
    window.addEventListener(type, (event) => event.preventDefault(), true)
}

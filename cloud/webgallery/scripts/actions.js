// @ts-check
// Save and Share below a picture.

const SECOND = 1000
let savedAt = Number.NEGATIVE_INFINITY

document.addEventListener('click', (event) => {
  const target = event.target instanceof Element ? event.target : undefined
  if (!target?.closest('.note')) document.querySelector('.note')?.replaceChildren()
  const button = target?.closest('a')
  if (!button) return
  if (button.classList.contains('save')) {
    // Nobody needs the file twice.
    if (event.timeStamp - savedAt < 2 * SECOND) event.preventDefault()
    else savedAt = event.timeStamp
  }
  if (button.classList.contains('share')) {
    event.preventDefault()
    share(button.href)
  }
})

/** @param {string} url */
async function share(url) {
  try {
    if (navigator.share) return await navigator.share({ url, title: document.title })
  } catch (error) {
    // The guest has thought better of it, or the phone's sheet is still open.
    if (error instanceof DOMException && ['AbortError', 'InvalidStateError'].includes(error.name)) return
  }
  const note = /** @type {HTMLElement} */ (document.querySelector('.note'))
  try {
    await navigator.clipboard.writeText(url)
    note.textContent = note.dataset.copied ?? ''
    setTimeout(() => note.replaceChildren(), 3 * SECOND)
  } catch {
    // A page within another one may not copy. Guests can.
    note.textContent = url
  }
}

export {}

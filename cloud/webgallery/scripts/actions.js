// @ts-check
// Save and Share below a picture.

const SECOND = 1000
let savedAt = Number.NEGATIVE_INFINITY
const isApple =
  /iP(hone|ad|od)/.test(navigator.userAgent) || (/Mac/.test(navigator.platform) && navigator.maxTouchPoints > 1)

document.addEventListener('click', (event) => {
  const target = event.target instanceof Element ? event.target : undefined
  if (!target?.closest('.note')) document.querySelector('.note')?.replaceChildren()
  const button = target?.closest('a')
  if (!button) return
  if (button.classList.contains('save')) {
    // Nobody needs the file twice.
    const isAgain = event.timeStamp - savedAt < 2 * SECOND || button.ariaBusy === 'true'
    const hasSheet = isApple && 'canShare' in navigator
    if (isAgain || hasSheet) event.preventDefault()
    if (isAgain) return
    savedAt = event.timeStamp
    if (hasSheet) saveInSheet(button)
  }
  if (button.classList.contains('share')) {
    event.preventDefault()
    share(button.href)
  }
})

/** The guest has thought better of it, or the phone's sheet is still open. @param {unknown} error */
const isDismissed = (error) => error instanceof DOMException && ['AbortError', 'InvalidStateError'].includes(error.name)

/**
 * iPhones put downloads where few guests look. From the sheet they save a picture or film among the others.
 * @param {HTMLAnchorElement} button
 */
async function saveInSheet(button) {
  const { href } = button
  button.ariaBusy = 'true'
  try {
    const answer = await fetch(href)
    const query = new URL(href).searchParams
    const name = query.get('picture') ?? query.get('reel') ?? query.get('file') ?? ''
    const files = [new File([await answer.blob()], name, { type: answer.headers.get('content-type') ?? '' })]
    // The gallery leads to a page where the file is missing.
    if (answer.redirected || !navigator.canShare({ files })) location.assign(href)
    else await navigator.share({ files })
  } catch (error) {
    // The sheet opens only soon after a tap. A download always works.
    if (!isDismissed(error)) location.assign(href)
  } finally {
    button.ariaBusy = null
  }
}

/** @param {string} url */
async function share(url) {
  try {
    if (navigator.share) return await navigator.share({ url, title: document.title })
  } catch (error) {
    if (isDismissed(error)) return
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

// @ts-check
// Save and Share below a picture.

const SECOND = 1000
/** iPhones open their sheet only within five seconds after a tap. */
const LONGEST_LOAD = 4 * SECOND
let saved = { href: '', at: Number.NEGATIVE_INFINITY }
let isLoading = false
const isApple =
  /iP(hone|ad|od)/.test(navigator.userAgent) || (/Mac/.test(navigator.platform) && navigator.maxTouchPoints > 1)

/** Not within another website's page, for one. */
const hasSheet = () =>
  isApple &&
  'canShare' in navigator &&
  navigator.canShare({ files: [new File([], 'photo.jpg', { type: 'image/jpeg' })] })

document.addEventListener('click', (event) => {
  const target = event.target instanceof Element ? event.target : undefined
  if (!target?.closest('.note')) document.querySelector('.note')?.replaceChildren()
  const button = target?.closest('a')
  if (!button) return
  if (button.classList.contains('save')) {
    // Nobody needs the file twice.
    const isAgain = isLoading || (button.href === saved.href && event.timeStamp - saved.at < 2 * SECOND)
    if (isAgain) return event.preventDefault()
    saved = { href: button.href, at: event.timeStamp }
    if (!hasSheet()) return
    event.preventDefault()
    saveInSheet(button)
  }
  if (button.classList.contains('share')) {
    event.preventDefault()
    share(button.href)
  }
})

/** The guest has thought better of it, or the phone's sheet is still open. @param {unknown} error */
const isDismissed = (error) => error instanceof DOMException && ['AbortError', 'InvalidStateError'].includes(error.name)

/**
 * iPhones put downloads where few guests look. From the sheet they save a picture or film among the others. What is too large
 * for the line is downloaded after all: the phone shows how far it is, and goes on behind other pages.
 * @param {HTMLAnchorElement} button
 */
async function saveInSheet(button) {
  const { href } = button
  isLoading = true
  button.ariaBusy = 'true'
  const file = await load(href)
  isLoading = false
  button.ariaBusy = null
  const isDone = file && (await navigator.share({ files: [file] }).then(() => true, isDismissed))
  if (!isDone) location.assign(href)
}

/** Undefined when it doesn't come in time, or not at all: then the gallery leads to a page. @param {string} href */
async function load(href) {
  try {
    const answer = await fetch(href, { signal: AbortSignal.timeout(LONGEST_LOAD) })
    if (!answer.ok || answer.redirected) return undefined
    const query = new URL(href).searchParams
    const name = query.get('picture') ?? query.get('reel') ?? query.get('file') ?? ''
    return new File([await answer.blob()], name, { type: answer.headers.get('content-type') ?? '' })
  } catch {
    return undefined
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

// @ts-check
// Puts the guest's picture in its place as soon as it has come.

const FIRST = 3000
const LONGEST = 5 * 60 * 1000
let pause = FIRST
let timer = 0
let latest = new AbortController()

async function look() {
  clearTimeout(timer)
  latest.abort()
  latest = new AbortController()
  const { signal } = latest
  try {
    const answer = await fetch(location.href, { signal })
    if (answer.status === 200) return await show(await answer.text())
    // It will never come.
    if (answer.status === 404) return location.reload()
  } catch {
    // Another look has begun, or the internet is away.
    if (signal.aborted) return
  }
  // A booth can be without internet for hours.
  pause = Math.min(pause * 1.25, LONGEST)
  plan()
}

const plan = () => {
  timer = window.setTimeout(look, pause)
}

/** @param {string} text */
async function show(text) {
  const page = new DOMParser().parseFromString(text, 'text/html')
  const take = (/** @type {string} */ part) =>
    document.importNode(/** @type {Element} */ (page.querySelector(part)), true)
  const print = take('.stage .print')
  const film = print.querySelector('video')
  if (film) film.muted = film.defaultMuted
  await print.querySelector('img')?.decode()
  document.removeEventListener('visibilitychange', attend)
  print.classList.add('fresh')
  document.querySelector('.stage')?.replaceChildren(print)
  const panel = document.querySelector('.panel')
  panel?.prepend(take('.act'))
  // An event can keep the way to all pictures to itself.
  if (page.querySelector('.more')) panel?.insertBefore(take('.more'), panel.querySelector('.links'))
}

/** Only pages that somebody looks at ask, and at once. */
function attend() {
  clearTimeout(timer)
  pause = FIRST
  if (!document.hidden) look()
}
document.addEventListener('visibilitychange', attend)
plan()

export {}

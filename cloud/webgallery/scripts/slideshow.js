// @ts-check
// Runs for a whole party on a display that nobody watches. New pictures come first, then all others, again and again.
/** @typedef {{ source: string, isFilm: boolean, print?: HTMLImageElement | HTMLVideoElement }} Picture */

/** Milliseconds. */
const SEEN = 6000
const TICK = 250
/** A picture that takes longer to load is passed over, and a film that stands still for so long is left. */
const PATIENCE = 15_000
/** Who paused it has walked away. */
const FORGOTTEN = 5 * 60_000
const KEPT = 20

const show = /** @type {HTMLElement} */ (document.querySelector('.show'))
const frame = /** @type {HTMLElement} */ (show.querySelector('.frame'))
const pause = /** @type {HTMLElement} */ (show.querySelector('.pause'))
const close = /** @type {HTMLAnchorElement} */ (show.querySelector('.controls a'))

/** All of the event, the latest first. @type {Picture[]} */
let pictures = []
let version = ''
/** The sources of those that have had their turn in this round. */
const shown = new Set()
/** The last ones, the latest at the end: the way back, and what there is to see without internet. @type {Picture[]} */
let past = []
/** @type {Picture | undefined} */
let now
/** Which way a key leads: 1 is on, -1 back. */
let step = 0
let isPaused = false

/** @param {number} time */
const wait = (time) => new Promise((resolve) => setTimeout(resolve, time))

/** False when the gallery doesn't answer. */
async function readNews() {
  try {
    const address = `${location.pathname}${location.search}&known=${version}`
    const answer = await fetch(address, { signal: AbortSignal.timeout(PATIENCE) })
    if (answer.status === 204) return true
    if (!answer.ok) return false
    const isNews = answer.headers.get('content-type')?.includes('json')
    const news = isNews ? await answer.json() : {}
    // The operator has changed the look, or who may see the pictures.
    if (news.look !== show.dataset.look) location.reload()
    else ({ pictures, version } = news)
    const sources = new Set(pictures.map(({ source }) => source))
    past = past.filter((picture) => picture === now || sources.has(picture.source))
    return true
  } catch {
    return false
  }
}

/** The next one, loaded; undefined when there is no other. */
async function findNext() {
  const isThere = await readNews()
  for (let tries = 0; isThere && tries < 5; tries++) {
    const isNew = (/** @type {Picture} */ { source }) => !shown.has(source)
    if (!pictures.some(isNew)) {
      shown.clear()
      if (now) shown.add(now.source)
    }
    const next = pictures.find(isNew)
    if (!next) return
    shown.add(next.source)
    const picture = past.find(({ source }) => source === next.source) ?? { ...next }
    if (await load(picture)) return picture
  }
  return past.find((picture) => picture !== now && picture.print)
}

/** False when it is deleted, broken, or too slow. @param {Picture} picture */
async function load(picture) {
  if (picture.print) return true
  const { source, isFilm } = picture
  const print = document.createElement(isFilm ? 'video' : 'img')
  print.className = 'print'
  print.src = source
  picture.print = print
  return prepare(picture)
}

/** @param {Picture} picture */
async function prepare(picture) {
  const { print } = picture
  const late = wait(PATIENCE).then(() => Promise.reject())
  try {
    if (print instanceof HTMLVideoElement) {
      print.muted = true
      print.playsInline = true
      // Some phones load nothing of a film before it plays.
      await Promise.race([print.play(), late])
      print.pause()
      setShape(print, print.videoWidth, print.videoHeight)
    } else if (print) {
      await Promise.race([print.decode(), late])
      setShape(print, print.naturalWidth, print.naturalHeight)
    }
    return true
  } catch {
    release(picture)
    picture.print = undefined
    return false
  }
}

/** @param {HTMLElement} print @param {number} width @param {number} height */
function setShape(print, width, height) {
  print.style.setProperty('--w', String(width))
  print.style.setProperty('--h', String(height))
}

/** Browsers play only so many films, and keep each until they are told to let go. @param {Picture} picture */
function release(picture) {
  const { print } = picture
  print?.remove()
  if (!(print instanceof HTMLVideoElement)) return
  print.removeAttribute('src')
  print.load()
  picture.print = undefined
}

/** Lets one give way to the other, as the operator wants it. @param {Picture} next @param {Picture | undefined} last */
async function exchange({ print }, last) {
  if (!print) return
  frame.querySelector('.soon')?.remove()
  print.classList.remove('gone')
  last?.print?.classList.add('gone')
  frame.append(print)
  if (print instanceof HTMLVideoElement) {
    print.currentTime = 0
    if (!isPaused) play(print)
  }
  await Promise.allSettled(frame.getAnimations({ subtree: true }).map(({ finished }) => finished))
  if (last) release(last)
}

/** @param {HTMLVideoElement} film */
const play = (film) => film.play().catch(() => {})

/** Waits until it was seen, a film to its end. Answers which way to go on. @param {Picture} picture */
async function beSeen({ print }) {
  const film = print instanceof HTMLVideoElement ? print : undefined
  let left = SEEN
  let still = 0
  let at = -1
  while (!step) {
    await wait(TICK)
    if (isPaused || document.hidden) continue
    left -= TICK
    still = film?.currentTime === at ? still + TICK : 0
    at = film?.currentTime ?? 0
    if (left <= 0 && (!film || film.ended || still > PATIENCE)) return 1
    // A boomerang lasts a second.
    if (film?.ended) play(film)
  }
  const way = step
  step = 0
  return way
}

async function run() {
  // The page came with the latest.
  const print = /** @type {Picture['print']} */ (frame.querySelector('.print') ?? undefined)
  if (print) {
    const first = { source: print.getAttribute('src') ?? '', isFilm: print instanceof HTMLVideoElement, print }
    shown.add(first.source)
    if (await prepare(first)) {
      now = first
      past = [first]
      if (print instanceof HTMLVideoElement) play(print)
    }
  }
  /** @type {ReturnType<typeof findNext> | undefined} */
  let coming
  for (;;) {
    coming ??= findNext()
    const way = now ? await beSeen(now) : 1
    const beside = now && past[past.indexOf(now) + way]
    const next = beside ?? (way > 0 ? await coming : undefined)
    if (!beside && way > 0) coming = undefined
    if (!next || next === now) {
      if (!now) await wait(SEEN)
      continue
    }
    if (await load(next)) {
      const last = now
      now = next
      if (!beside) past = [...past.filter((picture) => picture !== next), next].slice(-KEPT)
      await exchange(next, last)
    } else past = past.filter((picture) => picture !== next)
  }
}

/** @type {ReturnType<typeof setTimeout>} */
let forgotten
function togglePause() {
  isPaused = !isPaused
  show.classList.toggle('paused', isPaused)
  pause.ariaPressed = String(isPaused)
  const film = now?.print
  if (film instanceof HTMLVideoElement) isPaused ? film.pause() : play(film)
  clearTimeout(forgotten)
  if (isPaused) forgotten = setTimeout(togglePause, FORGOTTEN)
}

/** @type {ReturnType<typeof setTimeout>} */
let hiding
function showControls() {
  show.classList.add('touched')
  clearTimeout(hiding)
  hiding = setTimeout(() => show.classList.remove('touched'), 3000)
}

/** @type {Record<string, () => void>} */
const keys = {
  ' ': togglePause,
  ArrowRight: () => {
    step = 1
  },
  ArrowLeft: () => {
    step = -1
  },
  Escape: () => close.click(),
}

// The second half of a double tap would undo the first.
pause.addEventListener('click', ({ detail }) => detail < 2 && togglePause())
addEventListener('keydown', (event) => {
  const isOnButton = event.target instanceof Element && event.target.closest('.controls')
  if (event.key === ' ' && isOnButton) return
  keys[event.key]?.()
})
for (const touch of ['pointerdown', 'pointermove', 'keydown']) addEventListener(touch, showControls)

/** The browser lets the display sleep again whenever the page was hidden. */
const stayAwake = () => document.hidden || navigator.wakeLock?.request('screen').catch(() => {})
document.addEventListener('visibilitychange', stayAwake)

show.classList.add('running')
showControls()
stayAwake()
run()

export {}

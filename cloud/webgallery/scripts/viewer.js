// @ts-check
// Leads from picture to picture without a new page. Each side gets more neighbours before guests come to its end.

const reel = /** @type {HTMLElement} */ (document.querySelector('.reel'))
const link = (/** @type {string} */ name) =>
  /** @type {HTMLAnchorElement} */ (document.querySelector(`.viewer .${name}`))
const back = link('back')
const nameOf = (/** @type {Element} */ print) => /** @type {HTMLElement} */ (print).dataset.name ?? ''
const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches

let now = /** @type {HTMLElement} */ (reel.querySelector('.now'))
/** Where the arrows lead to, until it is there: several quick taps go several pictures on. @type {HTMLElement | undefined} */
let aim
let timer = 0

/** @param {HTMLElement} print @param {ScrollBehavior} behavior */
function center(print, behavior = 'instant') {
  reel.scrollTo({ left: print.offsetLeft + (print.offsetWidth - reel.clientWidth) / 2, behavior })
}

/** @param {HTMLElement} print */
const glide = (print) => center(print, isCalm ? 'instant' : 'smooth')

/** @param {string} href @param {string} key @param {Element} print */
function rename(href, key, print) {
  const address = new URL(href)
  address.searchParams.set(key, nameOf(print))
  return address.href
}

/** @param {HTMLElement} print */
function enter(print) {
  now.classList.remove('now')
  const film = now.querySelector('video')
  if (film) {
    film.autoplay = false
    film.load()
  }
  now = print
  now.classList.add('now')
  dress()
  grow(!!aim)
}

/** What depends on the picture in the middle. */
function dress() {
  const film = now.querySelector('video')
  if (film?.loop && !isCalm) film.play().catch(() => {})
  const here = [...reel.children].indexOf(now)
  // On a slow line the neighbours would hold it up.
  const isSeen = now.querySelector('img')?.complete ?? true
  if (isSeen) reel.classList.add('seen')
  for (const [position, print] of [...reel.children].entries()) {
    const distance = Math.abs(position - here)
    const near = print.querySelector('video')
    if (isSeen && near?.dataset.small && !near.poster) near.poster = near.dataset.small
    const picture = print.querySelector('img')
    if (!picture) continue
    // Phones have little memory: only those around are large.
    const { source = '', small = '' } = picture.dataset
    const isLarge = !distance || (isSeen && distance < 3)
    const wanted = isLarge ? source : distance > 5 ? small : picture.src
    if (isLarge) picture.loading = 'eager'
    if (wanted && picture.src !== new URL(wanted, location.href).href) picture.src = wanted
  }
  link('save').href = rename(link('save').href, 'picture', now)
  link('share').href = rename(link('share').href, 'file', now)
  for (const [name, print] of /** @type {const} */ ([
    ['prev', now.previousElementSibling],
    ['next', now.nextElementSibling],
  ])) {
    link(name).hidden = !print
    if (print) link(name).href = rename(link(name).href, 'picture', print)
  }
}

const plan = () => {
  clearTimeout(timer)
  timer = window.setTimeout(settle, 200)
}

/** Once the reel stands still. */
function settle() {
  // A change of the reel can end what the arrows had begun.
  if (aim && aim !== now) {
    glide(aim)
    return plan()
  }
  const { offsetLeft, offsetWidth } = now
  if (Math.abs(offsetLeft + (offsetWidth - reel.clientWidth) / 2 - reel.scrollLeft) > 2) return plan()
  aim = undefined
  const address = rename(location.href, 'picture', now)
  if (address !== location.href) history.replaceState(null, '', address)
  grow(true)
}

/** More pictures on the left push the others aside, which a finger would feel. @param {boolean} isLeftFree */
function grow(isLeftFree) {
  const prints = [...reel.children]
  const here = prints.indexOf(now)
  if (here < 4 && isLeftFree) extend(prints[0])
  if (here > prints.length - 5) extend(prints.at(-1))
}

/** The ends that have no more neighbours for now. @type {Set<string>} */
const ends = new Set()

/** Takes the neighbours of the outermost picture from its own page. @param {Element | undefined} edge */
async function extend(edge) {
  if (!edge || ends.has(nameOf(edge))) return
  ends.add(nameOf(edge))
  const answer = await fetch(rename(location.href, 'picture', edge)).catch(() => undefined)
  if (!answer?.ok) return void ends.delete(nameOf(edge))
  const page = new DOMParser().parseFromString(await answer.text(), 'text/html')
  const found = [...page.querySelectorAll('.reel > .print')]
  const middle = found.findIndex((print) => nameOf(print) === nameOf(edge))
  const known = new Set([...reel.children].map(nameOf))
  const add = (/** @type {Element[]} */ prints) =>
    prints.filter((print) => !known.has(nameOf(print))).map((print) => document.importNode(print, true))
  const before = add(found.slice(0, middle))
  const after = add(found.slice(middle + 1))
  if (edge === reel.firstElementChild) keepPlace(() => edge.before(...before))
  if (edge === reel.lastElementChild) edge.after(...after)
  for (const print of [...before, ...after]) if (print.isConnected) middleOf.observe(print)
  dress()
}

/** @param {() => void} change */
function keepPlace(change) {
  const left = now.offsetLeft - reel.scrollLeft
  change()
  reel.scrollTo({ left: now.offsetLeft - left, behavior: 'instant' })
  if (aim) glide(aim)
  plan()
}

const middleOf = new IntersectionObserver(
  (entries) => {
    const entry = entries.find(({ isIntersecting }) => isIntersecting)
    if (entry && entry.target !== now) enter(/** @type {HTMLElement} */ (entry.target))
  },
  { root: reel, rootMargin: '0px -50%' },
)

/** @param {'previousElementSibling' | 'nextElementSibling'} side */
function step(side) {
  const from = aim ?? now
  aim = /** @type {HTMLElement} */ (from[side] ?? from)
  glide(aim)
}

reel.classList.add('ready')
center(now)
for (const print of reel.children) middleOf.observe(print)
dress()
settle()

reel.addEventListener('scroll', plan)
for (const event of ['pointerdown', 'wheel']) {
  reel.addEventListener(
    event,
    () => {
      aim = undefined
    },
    { passive: true },
  )
}
reel.addEventListener('load', ({ target }) => now.contains(/** @type {Node} */ (target)) && dress(), true)
window.addEventListener('resize', () => center(now))
window.addEventListener('online', dress)

document.addEventListener('click', (event) => {
  const button = event.target instanceof Element && event.target.closest('.tile')
  if (!button) return
  const isWallBehind = history.length > 1 && document.referrer === back.href
  if (button === back && !isWallBehind) return
  event.preventDefault()
  if (button === back) history.back()
  else step(button === link('prev') ? 'previousElementSibling' : 'nextElementSibling')
})
document.addEventListener('keydown', ({ key, target }) => {
  if (key === 'Escape') back.click()
  // A film's own controls use them, too.
  if (target instanceof HTMLVideoElement) return
  if (key === 'ArrowLeft') step('previousElementSibling')
  if (key === 'ArrowRight') step('nextElementSibling')
})

// A picture that was deleted meanwhile leaves the reel. One that the internet has lost stays.
reel.addEventListener(
  'error',
  async ({ target }) => {
    const print = target instanceof Element && target.closest('.print')
    if (!(print instanceof HTMLElement)) return
    const answer = await fetch(rename(location.href, 'picture', print), { method: 'HEAD' }).catch(() => undefined)
    if (answer?.status !== 404) {
      // The next look asks for it again.
      print.querySelector('img')?.removeAttribute('src')
      return
    }
    const next = /** @type {HTMLElement | null} */ (print.nextElementSibling ?? print.previousElementSibling)
    if (!next) return location.reload()
    if (aim === print) aim = next
    if (now === print) enter(next)
    keepPlace(() => print.remove())
    if (!aim) center(now)
    dress()
  },
  true,
)

export {}

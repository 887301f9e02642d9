// @ts-check
// The wall while somebody looks at it: more pictures at its end, new ones at its beginning, without a page that comes anew.

const wall = document.querySelector('.wall')

/** Undefined when the gallery doesn't answer, or has nothing to show. @param {URL | string} address */
async function fetchPage(address) {
  try {
    const answer = await fetch(address, { cache: 'no-cache' })
    return answer.ok ? new DOMParser().parseFromString(await answer.text(), 'text/html') : undefined
  } catch {
    return undefined
  }
}

/** @param {Document} page */
const listTiles = (page) => [...page.querySelectorAll('.wall > a')]

// ---- its end

const findFurther = () => /** @type {HTMLAnchorElement | null} */ (document.querySelector('.wall ~ .further'))
const end = new IntersectionObserver((seen) => seen.some(({ isIntersecting }) => isIntersecting) && extend(), {
  rootMargin: '1500px',
})

function watchEnd() {
  end.disconnect()
  const further = findFurther()
  if (further) end.observe(further)
}

async function extend() {
  const further = findFurther()
  const page = further && (await fetchPage(further.href))
  // The beginning may have changed meanwhile, and the end with it.
  if (!page || further !== findFurther()) return setTimeout(watchEnd, 5000)
  append(page)
}

/** @param {Document} page */
function append(page) {
  wall?.append(...listTiles(page).filter(({ id }) => !document.getElementById(id)))
  replaceFurther(page)
}

/** @param {Document} page */
function replaceFurther(page) {
  findFurther()?.remove()
  const further = page.querySelector('.wall ~ .further')
  if (further) wall?.after(further)
  watchEnd()
}

// ---- its beginning

/** Whoever looks at older pictures keeps them where they are. */
const isAtBeginning = () => !wall || wall.getBoundingClientRect().top > -100

async function look() {
  if (document.hidden || !isAtBeginning()) return
  const page = await fetchPage(location.href)
  if (!page || !isAtBeginning()) return
  if (wall && page.querySelector('.wall')) renew(page)
  else if (page.querySelector('main')?.textContent !== document.querySelector('main')?.textContent) location.reload()
}

/** @param {Document} page */
function renew(page) {
  const tiles = listTiles(page)
  const ids = new Set(tiles.map(({ id }) => id))
  const shown = listTiles(document)
  const last = shown.findIndex(({ id }) => id === tiles.at(-1)?.id)
  for (const tile of last < 0 ? shown : shown.slice(0, last)) if (!ids.has(tile.id)) tile.remove()
  for (const [position, tile] of tiles.entries()) {
    const present = wall?.children[position]
    if (present?.id === tile.id) continue
    const known = document.getElementById(tile.id)
    if (!known) tile.classList.add('new')
    wall?.insertBefore(known ?? tile, present ?? null)
  }
  // It tells how many there are.
  wall?.setAttribute('style', page.querySelector('.wall')?.getAttribute('style') ?? '')
  if (last < 0) replaceFurther(page)
}

// ---- the way back

// Phones with little memory ask for the wall again when a guest comes back from a picture. It finds its place by itself.
wall?.addEventListener('click', ({ target }) => {
  const tile = target instanceof Element && target.closest('.wall > a')
  if (!tile) return
  history.replaceState({ picture: tile.id, top: tile.getBoundingClientRect().top }, '')
  history.scrollRestoration = 'manual'
})

/** @param {{ picture: string, top: number }} place */
async function comeBack({ picture, top }) {
  history.replaceState(null, '')
  history.scrollRestoration = 'auto'
  if (!document.getElementById(picture)) {
    const address = new URL(location.href)
    address.searchParams.set('at', picture)
    const page = await fetchPage(address)
    if (page) append(page)
  }
  const tile = document.getElementById(picture)
  if (tile) scrollBy({ top: tile.getBoundingClientRect().top - top, behavior: 'instant' })
}

// A wall that the phone has kept comes back without its style's own pause for a second tap. iPhones don't keep its place.
addEventListener('pageshow', ({ persisted }) => {
  if (!persisted) return
  document.querySelector('main')?.animate({ pointerEvents: ['none', 'none'] }, 400)
  if (history.state?.picture) comeBack(history.state)
})

if (history.state?.picture) comeBack(history.state)
watchEnd()
setInterval(look, 10_000)
document.addEventListener('visibilitychange', look)

export {}

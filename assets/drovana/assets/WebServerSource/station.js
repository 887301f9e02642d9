// What guests see on their phones. Phones at parties are old, so this is plain JavaScript of 2017.

const find = (id) => document.getElementById(id)
const isFilm = (name) => /\.mp4$/.test(name)
/** They keep pictures among their photos only when somebody holds one. */
const isApple =
  /iP(hone|ad|od)/.test(navigator.userAgent) || (/Mac/.test(navigator.platform) && navigator.maxTouchPoints > 1)

// ---- texts

const language = (navigator.languages || [navigator.language])
  .map((code) => code.slice(0, 2))
  .find((code) => window.texts[code])
const say = window.texts[language || 'en']
document.documentElement.lang = language || 'en'
for (const element of document.querySelectorAll('[data-text]')) element.textContent = say[element.dataset.text]
find('close').setAttribute('aria-label', say.close)

const clock = new Intl.DateTimeFormat([], { hour: 'numeric', minute: '2-digit' })

/** "12-20260101-184205.123-photo-4x6.jpg" is of 18:42. */
function timeOf(name) {
  const [, hours, minutes] = /-(\d\d)(\d\d)\d\d\./.exec(name) || []
  return hours ? clock.format(new Date(2000, 0, 1, hours, minutes)) : ''
}

// ---- photos and films

/** @type {{ name: string, size: string, link: string, file: string, small: string, ratio: number }[]} */
let media = []
let tiles = new Map()

function readMedia(page) {
  const read = (id) => JSON.parse(page.getElementById(id).textContent)
  const shapes = read('shapes')
  return read('resources').map(({ name, size }, index) => {
    const code = encodeURIComponent(name)
    const [width, height] = shapes[index].split('x')
    const small = height ? `/small/${code}-${shapes[index]}.jpg` : ''
    return { name, size, link: `#${code}`, file: `/Gallery/${code}`, small, ratio: height ? width / height : 0.75 }
  })
}

function draw() {
  const before = tiles
  tiles = new Map()
  media.forEach((item, index) => {
    const key = item.small || item.name
    const tile = before.get(key) || createTile(item)
    tiles.set(key, tile)
    before.delete(key)
    const { children } = find('photos')
    if (children[index] !== tile) find('photos').insertBefore(tile, children[index])
  })
  for (const tile of before.values()) tile.remove()
  // Strips need high rows, and photos that lie low ones: a phone shows two or three of them side by side.
  const shape = media.reduce((sum, { ratio }) => sum + ratio, 0) / media.length
  find('photos').style.setProperty('--height', Math.min(220, Math.max(105, 100 / shape)))
  find('photos').style.setProperty('--ratio', shape)
  find('title').textContent = media.every(({ name }) => isFilm(name)) ? say.films : say.photos
  document.body.className = media.length === 0 ? 'none' : media.length < 5 ? 'few' : ''
}

function createTile({ name, link, file, small, ratio }) {
  const tile = document.createElement('a')
  tile.href = link
  tile.className = isFilm(name) ? 'film' : ''
  tile.setAttribute('aria-label', `${isFilm(name) ? say.film : say.photo} ${timeOf(name)}`)
  tile.style.setProperty('--ratio', ratio)
  if (small || !isFilm(name)) {
    const picture = new Image()
    picture.loading = 'lazy'
    picture.alt = ''
    // One that stands alone is larger than its small picture.
    picture.src = media.length > 1 && small ? small : file
    tile.appendChild(picture)
  }
  return tile
}

// ---- one of them, large

/** The tile that led here: the way back leads to it. */
let origin

function show() {
  const item = media.find(({ link }) => link === location.hash)
  document.documentElement.className = item ? 'viewing' : ''
  find('viewer').hidden = !item
  find('stage').textContent = ''
  if (!item) {
    if (origin) origin.focus()
    return
  }
  const { name, size, file, small } = item
  const content = document.createElement(isFilm(name) ? 'video' : 'img')
  if (isFilm(name))
    Object.assign(content, { controls: true, autoplay: true, loop: true, playsInline: true, poster: small })
  else if (small) content.style.backgroundImage = `url("${small}")`
  content.onerror = look
  content.src = file
  find('stage').appendChild(content)
  const megabytes = size ? `${Number(size.replace(',', '.')).toLocaleString()} MB` : ''
  find('time').textContent = [timeOf(name), megabytes].filter(Boolean).join(' · ')
  find('save').href = file
  find('save').download = name
  find('save').hidden = isApple && !isFilm(name)
  find('hint').textContent = find('save').hidden ? say.hold : ''
  find('close').focus()
}

function step(by) {
  const next = media[media.findIndex(({ link }) => link === location.hash) + by]
  if (next && location.hash) location.replace(next.link)
}

function close(event) {
  event.preventDefault()
  if (origin) history.back()
  else location.hash = ''
}

addEventListener('hashchange', show)
find('photos').addEventListener('click', ({ target }) => {
  origin = target.closest('a')
})
find('close').addEventListener('click', close)
find('save').addEventListener('click', () => {
  find('hint').textContent = isFilm(location.hash) ? say.saved : `${say.saved} ${say.missing}`
})
addEventListener('keydown', (event) => {
  if (find('viewer').hidden) return
  if (event.key === 'Escape') close(event)
  if (event.key === 'ArrowLeft') step(-1)
  if (event.key === 'ArrowRight') step(1)
})

let start
find('stage').addEventListener('touchstart', ({ touches, target }) => {
  // A finger on a film looks for a moment in it, and two of them enlarge a photo.
  const isFree =
    touches.length === 1 && target.tagName !== 'VIDEO' && !(window.visualViewport && visualViewport.scale > 1)
  start = isFree ? touches[0] : undefined
})
find('stage').addEventListener('touchend', ({ changedTouches: [end] }) => {
  if (!start) return
  const [right, down] = [end.clientX - start.clientX, end.clientY - start.clientY]
  if (Math.abs(right) > 50 && Math.abs(right) > 2 * Math.abs(down)) step(right > 0 ? -1 : 1)
})

// ---- whom they may thank

for (const id of ['name', 'organization', 'phone', 'url']) if (find(id).textContent) find('contact').hidden = false
find('phone').href = `tel:${find('phone').textContent}`
find('url').href = find('url').textContent.replace(/^(?!https?:)/i, 'http://')

// ---- what is new

let failures = 0
let timer

/** Asks for this page again. The station answers briefly while it hasn't changed. */
function look() {
  clearTimeout(timer)
  if (document.hidden) return
  const request = new XMLHttpRequest()
  request.open('GET', '/')
  request.responseType = 'document'
  request.timeout = 5000
  request.onloadend = () => {
    const page = request.status === 200 && request.response
    failures = page ? 0 : failures + 1
    // A single one gets lost now and then.
    find('lost').hidden = failures < 2
    // Nobody who looks through older ones loses their place.
    if (page && pageYOffset < innerHeight / 2) {
      media = readMedia(page)
      draw()
    }
    clearTimeout(timer)
    timer = setTimeout(look, failures === 1 ? 1000 : 8000)
  }
  request.send()
}
document.addEventListener('visibilitychange', look)

media = readMedia(document)
draw()
show()
timer = setTimeout(look, 8000)

// ---- the logo

/** A logo may be made for dark ground or for light, and phones have both. Its outline tells which. */
function findGround() {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 64
  const context = canvas.getContext('2d', { willReadFrequently: true })
  context.drawImage(find('logo'), 0, 0, 64, 64)
  const { data } = context.getImageData(0, 0, 64, 64)
  const isClear = (pixel) => data[4 * pixel + 3] < 64
  let [outline, light, dark] = [0, 0, 0]
  for (let pixel = 0; pixel < 64 * 64; pixel++) {
    if (isClear(pixel) || ![-64, -1, 1, 64].some((step) => isClear(pixel + step))) continue
    const brightness = (data[4 * pixel] + 2 * data[4 * pixel + 1] + data[4 * pixel + 2]) / 1020
    outline++
    if (brightness > 0.8) light++
    if (brightness < 0.4) dark++
  }
  find('logo').className = light > outline / 2 ? 'light' : dark > outline / 2 ? 'dark' : ''
}
if (find('logo').complete) findGround()
else find('logo').onload = findGround

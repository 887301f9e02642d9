// @ts-check
// Pictures and films in their real shape, and what a tap does to a film.

/** @param {EventTarget | null} target */
function shape(target) {
  const [width, height] =
    target instanceof HTMLVideoElement
      ? [target.videoWidth, target.videoHeight]
      : target instanceof HTMLImageElement
        ? [target.naturalWidth, target.naturalHeight]
        : []
  const print = target instanceof Element && target.closest('.print')
  if (!width || !(print instanceof HTMLElement) || !print.dataset.name) return
  print.style.setProperty('--w', String(width))
  print.style.setProperty('--h', String(height))
}
for (const content of document.querySelectorAll('.print img, .print video')) shape(content)
for (const event of ['load', 'loadedmetadata']) document.addEventListener(event, ({ target }) => shape(target), true)

document.addEventListener('click', (event) => {
  const target = event.target instanceof Element ? event.target : undefined
  const film = target?.closest('.print')?.querySelector('video')
  if (!film || film.controls) return
  event.preventDefault()
  // A loop can have a song.
  film.muted = false
  film.controls = true
  film.play()
})

// The others wait until guests see their own picture, or what stands for their film: on a slow line they would hold it up.
const film = document.querySelector('.stage video')
const own =
  film instanceof HTMLVideoElement
    ? Object.assign(new Image(), { src: film.poster })
    : document.querySelector('.stage img')
const showOthers = () => document.querySelector('.single')?.classList.add('seen')
if (own instanceof HTMLImageElement && !own.complete) {
  for (const event of ['load', 'error']) own.addEventListener(event, showOthers)
  // Lines can stall.
  setTimeout(showOthers, 30_000)
} else showOthers()

/** Without its button while it runs, and as at first when it is over. */
const follow = (/** @type {Pick<Event, 'type' | 'target'>} */ { type, target }) => {
  if (!(target instanceof HTMLVideoElement)) return
  target.closest('.print')?.classList.toggle('running', type === 'play')
  if (type !== 'play') target.controls = false
}
for (const event of ['play', 'ended', 'emptied']) document.addEventListener(event, follow, true)
for (const film of document.querySelectorAll('video')) if (!film.paused) follow({ type: 'play', target: film })

if (matchMedia('(prefers-reduced-motion: reduce)').matches) {
  for (const film of document.querySelectorAll('video')) {
    film.autoplay = false
    film.load()
  }
}

export {}

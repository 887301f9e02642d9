/**
 * The `ref` of an area that fingers fling aside. Its style keeps the browser from scrolling there, but not from letting the
 * fling glide on where nobody sees it, and for most of a second a tap would only stop that. Nothing glides once the page has
 * claimed the movement.
 */
export function claimSideways(area: HTMLElement | null) {
  const end = new AbortController()
  const { signal } = end
  let start: Touch | undefined
  function begin({ touches }: TouchEvent) {
    start = touches[0]
  }
  function claim(event: TouchEvent) {
    const [finger] = event.touches
    // What the browser scrolls already can't be claimed.
    if (!start || !finger || !event.cancelable) return
    const [x, y] = [finger.clientX - start.clientX, finger.clientY - start.clientY]
    if (Math.abs(x) > Math.abs(y)) event.preventDefault()
  }
  area?.addEventListener('touchstart', begin, { passive: true, signal })
  // React's own listeners can't claim anything.
  area?.addEventListener('touchmove', claim, { passive: false, signal })
  return () => end.abort()
}

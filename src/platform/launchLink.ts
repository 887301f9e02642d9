/**
 * The link that opened the booth, if it names an event (`info`); told once, so that a page that is loaded again, as after an
 * error, doesn't follow it a second time. A further link opens the page anew.
 */
export function takeLaunchLink() {
  if (typeof location === 'undefined' || !new URLSearchParams(location.search).has('info')) return undefined
  const { href } = location
  history.replaceState(null, '', location.pathname)
  return href
}

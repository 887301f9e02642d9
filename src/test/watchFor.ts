/** Answers a function that tells whether the text has been on the screen since then, however briefly. */
export function watchFor(text: string) {
  let seen = false
  const look = () => {
    const places = document.evaluate(`//*[text()[contains(., "${text}")]]`, document.body)
    for (let place = places.iterateNext(); place; place = places.iterateNext())
      seen ||= (place as Element).checkVisibility({ visibilityProperty: true })
    if (seen) observer.disconnect()
  }
  const observer = new MutationObserver(look)
  observer.observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true })
  return () => seen
}

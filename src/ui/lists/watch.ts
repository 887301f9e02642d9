/** One for all elements, however many lists there are. */
let observer: IntersectionObserver | undefined
const reports = new WeakMap<Element, (visible: boolean) => void>()

/** Tells whether the element is in view, now and whenever it scrolls in or out, until the answered function is called. */
export function watch(element: Element, report: (visible: boolean) => void) {
  observer ??= new IntersectionObserver((changes) => {
    for (const { target, isIntersecting } of changes) reports.get(target)?.(isIntersecting)
  })
  reports.set(element, report)
  observer.observe(element)
  return () => observer?.unobserve(element)
}

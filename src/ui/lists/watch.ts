/** An element with less of it in view, as a share of its area, has only an edge there. */
const EDGE = 0.25

/** One for all elements, however many lists there are. */
let observer: IntersectionObserver | undefined
const reports = new WeakMap<Element, (visible: boolean, edge: boolean) => void>()

/**
 * Tells whether the element is in view, and whether only an edge of it is: now and at each change, until the answered
 * function is called.
 */
export function watch(element: Element, report: (visible: boolean, edge: boolean) => void) {
  observer ??= new IntersectionObserver(
    (changes) => {
      for (const { target, isIntersecting, intersectionRatio } of changes)
        reports.get(target)?.(isIntersecting, intersectionRatio < EDGE)
    },
    { threshold: [0, EDGE] },
  )
  reports.set(element, report)
  observer.observe(element)
  return () => observer?.unobserve(element)
}

// Which of the four layouts the window asks for. Styles read it from the root element: [data-layout='tablet'].
import { useSyncExternalStore } from 'react'

export type LayoutVariant = 'portrait' | 'landscape' | 'tablet' | 'tablet-landscape'

/** A window whose shorter side reaches this is a tablet's. */
const TABLET = 600

/** The layout for a window of this size. */
export function layoutVariant(width: number, height: number): LayoutVariant {
  const wide = width > height
  if (Math.min(width, height) >= TABLET) return wide ? 'tablet-landscape' : 'tablet'
  return wide ? 'landscape' : 'portrait'
}

export const getLayoutVariant = () => layoutVariant(window.innerWidth, window.innerHeight)

function onResize(listener: () => void) {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

/** The layout of the window, now and after each turn. */
export const useLayoutVariant = () => useSyncExternalStore(onResize, getLayoutVariant)

/** Keeps the attribute on the root element that the styles use. */
export function followWindow() {
  const mark = () => {
    document.documentElement.dataset.layout = getLayoutVariant()
  }
  mark()
  return onResize(mark)
}

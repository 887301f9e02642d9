import { useSyncExternalStore } from 'react'
import type { Size } from '../core/media/boxes.ts'
import { onOrientation } from '../platform/browser/orientation.ts'

let size: Size = { width: 0, height: 0 }

/** The same record until the window changes. */
function getScreenSize() {
  const [width, height] = [Math.round(innerWidth), Math.round(innerHeight)]
  if (size.width !== width || size.height !== height) size = { width, height }
  return size
}

/** The window's width and height, now and after each turn. */
export const useScreenSize = () => useSyncExternalStore(onOrientation, getScreenSize)

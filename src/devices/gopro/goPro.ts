import { useSyncExternalStore } from 'react'
import { createListeners } from '../../core/listeners.ts'

/** The names that the cameras give themselves. Stored lists hold them. */
export const GoproModel = {
  HERO7: 'HERO7 Black',
  HERO8: 'HERO8 Black',
  HERO9: 'HERO9 Black',
  HERO10: 'HERO10 Black',
  HERO11: 'HERO11 Black',
  HERO11MINI: 'HERO11 Black Mini',
  HERO12: 'HERO12 Black',
  HERO_LEGACY: 'Other model',
  HERO13: 'HERO13 Black',
} as const
export type GoproModel = (typeof GoproModel)[keyof typeof GoproModel]

/** The GoPro that the booth works with. Without an id there is none, or it is being connected. */
export type GoPro = {
  connectionMethod?: 'wired' | 'wireless'
  idConnected?: string
  /** As operators read it. */
  goProName?: string
  modelName?: GoproModel
}

let current: GoPro = {}
const changes = createListeners()

/** It lasts as long as the page. */
export const readGoPro = () => current
export const useGoPro = () => useSyncExternalStore(changes.add, readGoPro)

export function changeGoPro(change: GoPro) {
  current = { ...current, ...change }
  changes.tell()
}

/** One model only films. */
export const takesPhotos = ({ modelName }: GoPro) => modelName !== GoproModel.HERO11MINI

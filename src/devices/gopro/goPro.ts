import { useSyncExternalStore } from 'react'
import { createListeners } from '../../core/listeners.ts'

/** The GoPro that the booth works with. Without an id there is none, or it is being connected. */
export type GoPro = {
  connectionMethod?: 'wired' | 'wireless'
  idConnected?: string
  /** As operators read it. */
  goProName?: string
  modelName?: string
}

export const noGoPro: GoPro = {}

let current = noGoPro
const changes = createListeners()

/** It lasts as long as the page: after a start the booth is connected to nothing. */
export const readGoPro = () => current
export const useGoPro = () => useSyncExternalStore(changes.add, readGoPro)

export function changeGoPro(change: GoPro) {
  current = { ...current, ...change }
  changes.tell()
}

/** One model only films. */
export const takesPhotos = ({ modelName }: GoPro) => modelName !== 'HERO11 Black Mini'

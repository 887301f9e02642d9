import type { SharedResult } from '../sharedResult.ts'

/** A face in a photo. Places and sizes are parts of the photo's, from 0 to 1. */
export type FaceRecord = {
  id: number
  left: number
  top: number
  width: number
  height: number
  /** Someone has left an address for it. */
  infoShared: boolean
}

/** The faces in the photo on show, where the event looks for them. */
export const useFaces = (_result: SharedResult): readonly FaceRecord[] => []

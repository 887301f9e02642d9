import type { SharedResult } from '../sharedResult.ts'
import type { FaceRecord } from './useFaces.ts'

type Props = { result: SharedResult; faces: readonly FaceRecord[] }

/** Frames the faces in a photo, and lets their owners ask for the other photos of them. It lies exactly over the photo. */
export const FaceBoxes = (_: Props) => null

// The cameras that can take a session's shots.
import type { ReactNode } from 'react'
import { CameraType, type KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import { isPhotoType } from '../core/sessionTypes.ts'
import type { Orientation } from '../platform/browser/orientation.ts'
import type { Sound } from '../platform/devices/camera.ts'
import { remove } from '../platform/files.ts'
import { backCamera, frontCamera } from './camera/ownCamera.tsx'
import { dslrCamera } from './dslr/dslrCamera.ts'
import { goProCamera } from './gopro/goProCamera.ts'

/** A photo or clip: in a file, or still on its camera, as the `place`th that it took since the session began. */
export type Shot = ShotFile | { path?: undefined; place: number }

/** `orientation` of the screen, for a photo of the booth's own camera; `duration` in seconds, of a clip. */
export type ShotFile = { path: string; width?: number; height?: number; orientation?: Orientation; duration?: number }

/** The camera doesn't answer, or gives nothing. */
export class CameraProblem extends Error {}

/** What a camera is about to take, as the `taken`th of its session, counted from 0. */
export type NextShot = { sessionType: KalvionSessionType; template: TemplateLayout | null; taken: number }

export interface SessionCamera {
  /** The guests read what is wrong with it. Without one they only learn that it did not work. */
  alert?: 'goPro' | 'dslr'
  /** Takes the camera for one session. The answered function gives it back. */
  open(sessionType: KalvionSessionType): () => void
  /** Answers false when the camera stays away. Without a shot it is only asked whether it is there. */
  getReady(next?: NextShot): Promise<boolean>
  /** A hook. Undefined while there is no picture, or for good. */
  useLivePicture(): { picture: ReactNode; shape: number } | undefined
  takePhoto(): Promise<Shot | undefined>
  /** A photo in which guests see themselves before the first shot, where `takePhoto` would leave it on the camera. */
  takePreview?(): Promise<ShotFile | undefined>
  /** A photo in which guests see themselves after a clip, until their film is there. Only from cameras that are quick. */
  takeStill?(): Promise<ShotFile | undefined>
  /** Answers the function that ends the clip. It throws when a second try would be in vain, too. */
  startClip(sound?: Sound): Promise<(() => Promise<Shot | undefined>) | undefined>
}

/** Nobody knows how to reach one. */
const noCamera: SessionCamera = {
  open: () => () => {},
  getReady: async () => false,
  useLivePicture: () => undefined,
  takePhoto: async () => undefined,
  startClip: async () => undefined,
}

export const cameras: Record<CameraType, SessionCamera> = {
  [CameraType.FRONT]: frontCamera,
  [CameraType.BACK]: backCamera,
  [CameraType.GOPRO]: goProCamera,
  [CameraType.DSLR]: dslrCamera,
  [CameraType.EXT]: noCamera,
}

/** A DSLR takes no clips: where the operator allows it, the booth's own camera does. */
export const chooseCamera = (
  { camera, dslrUseDeviceFrontCamera }: Readonly<Preferences>,
  sessionType: KalvionSessionType,
): SessionCamera =>
  camera === CameraType.DSLR && dslrUseDeviceFrontCamera && !isPhotoType(sessionType) ? frontCamera : cameras[camera]

/** Nobody wants them. Those on a camera stay there: the operator may keep them. */
export function removeShots(shots: readonly Shot[]) {
  for (const { path } of shots) if (path) remove(path)
}

/** Width by height, of a shot whose size is known. */
export const getShape = (shot?: Shot) =>
  shot?.path && shot.width && shot.height ? shot.width / shot.height : undefined

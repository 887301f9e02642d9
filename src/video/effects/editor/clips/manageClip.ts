// The clips that a video is to consist of, as an operator plans them.
import type { Preferences } from '../../../../core/preferences.ts'
import { type PlannedClip, readClips } from '../../../clipPlan.ts'

export type VideoClipSetting = Required<PlannedClip> & { id: string }

export type ClipEdit =
  | { action: 'add' }
  | { action: 'delete'; id: string }
  | { action: 'update'; id: string; change: Partial<VideoClipSetting> }

type Settings = Readonly<Preferences>

/** The first clip, which stays. */
export const DEFAULT_CLIP = 'default-clip'

export const MOST_CLIPS = 10

/** Until the operator plans anything, a video is a single clip. */
export function listClips({ videoExtraClips, videoMaximumDuration }: Settings): readonly VideoClipSetting[] {
  const clips = readClips<VideoClipSetting>(videoExtraClips)
  return clips.length ? clips : [{ id: DEFAULT_CLIP, recordTime: videoMaximumDuration, reverse: false, speed: 1 }]
}

/** The clips after an edit. */
export function manageClip(settings: Settings, edit: ClipEdit): readonly VideoClipSetting[] {
  const clips = listClips(settings)
  switch (edit.action) {
    case 'add': {
      const recordTime = Math.min(3, settings.videoMaximumDuration)
      const clip = { id: crypto.randomUUID(), recordTime, reverse: false, speed: '1' }
      return clips.length < MOST_CLIPS ? [...clips, clip] : clips
    }
    case 'delete':
      return clips.filter(({ id }) => id !== edit.id)
    case 'update':
      return clips.map((clip) => (clip.id === edit.id ? { ...clip, ...edit.change } : clip))
  }
}

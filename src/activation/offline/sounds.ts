import { VideoEffect } from '../../core/media/videoEffects.ts'
import { allSessionTypes, sessionTypes } from '../../core/sessionTypes.ts'
import { createEntry } from '../../event/effectEntries.ts'
import { copy, externalFiles } from '../../platform/files.ts'
import { leadsOut } from './document.ts'

/**
 * Gives each kind of video a copy of the event's sound. Without a copy a video does without: one that names a file that
 * is missing could not be made.
 */
export async function copySounds(folderName: string, sound: unknown) {
  if (typeof sound !== 'string' || !sound) return []
  const name = sound.replace('.mp3', '').replace('audio/', '')
  // Without these words the rest may be another path.
  if (leadsOut(name)) return []
  const entries = allSessionTypes.map(async (type) => {
    const { word, effects } = sessionTypes[type]
    if (!effects) return []
    const ending = word === 'gif_animated' ? 'animatedgif' : word
    const path = `${externalFiles}/config/${folderName}/${name}-Audio-${ending}.mp3`
    const { ok } = await copy(`${externalFiles}/event/${folderName}/${sound}`, path)
    return ok ? [createEntry(VideoEffect.AUDIO, `${word}_audio`, [path])] : []
  })
  return (await Promise.all(entries)).flat()
}

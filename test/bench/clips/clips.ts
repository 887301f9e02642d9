// Records clips and does nothing else, which measures how quickly they are there.
import { executeWithArguments } from '../../../src/core/media/ffmpeg.ts'
import { defaultPreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { startClip } from '../../../src/devices/camera/startClip.ts'
import { borrowCamera, getCamera, onCamera, recordFilm } from '../../../src/platform/devices/camera.ts'
import { externalCache, put } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'

declare global {
  /** Milliseconds from the end of a recording to its clip, and for what FFmpeg alone does with a film. */
  function film(seconds: number): Promise<{ clip: number; remux: number }>
}

connect()
await openStore()
borrowCamera({ side: 'front', ...defaultPreferences.cameraRecordingResolution, frameRate: 30 })

globalThis.film = async (seconds) => {
  if (!getCamera()) await new Promise<void>((resolve) => onCamera(() => resolve()))
  return { clip: await timeClip(seconds), remux: await timeRemux(seconds) }
}

async function timeClip(seconds: number) {
  const stop = await startClip()
  await sleepReally(seconds)
  const stopped = performance.now()
  if (!(await stop?.())) throw new Error('There is no clip')
  return performance.now() - stopped
}

async function timeRemux(seconds: number) {
  const parts: Blob[] = []
  const stop = await recordFilm('voices', (part) => parts.push(part))
  await sleepReally(seconds)
  await stop?.()
  const [raw, clip] = [`${externalCache}/raw.mp4`, `${externalCache}/clip.mp4`]
  await put(raw, new Blob(parts))
  const begun = performance.now()
  await executeWithArguments(['-i', raw, '-c:v', 'copy', '-c:a', 'aac', '-movflags', '+faststart', clip, '-y'])
  return performance.now() - begun
}

const sleepReally = (seconds: number) => new Promise((resolve) => setTimeout(resolve, 1000 * seconds))

// Gives films another sound and does nothing else.
import { setSpeed } from '../../../src/core/clock.ts'
import { executeWithArguments } from '../../../src/core/media/ffmpeg.ts'
import { defaultPreferences, setPreferences } from '../../../src/core/preferences.ts'
import { OLD_SOUNDS } from '../../../src/core/storageKeys.ts'
import { openStore, readJson } from '../../../src/core/store.ts'
import { copy, externalCache, externalFiles } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'
import { handleChooseFile } from '../../../src/settings/tools/audio/replaceAudio.ts'
import { listRuns, runAgain, time } from '../films/ffmpegRuns.ts'

declare global {
  /** Milliseconds for all films, and for FFmpeg's runs alone. */
  function replaceSounds(): Promise<{ all: number; runs: number }>
}

const lists = listRuns()
// The song is needed again: a clock that stands removes nothing.
setSpeed(0)
connect()
await openStore()
setPreferences({ ...defaultPreferences, eventID: 1 })

const film = `${externalFiles}/gallery/0-20260912-201500.000-video.mp4`
const source = ['-f', 'lavfi', '-i', 'testsrc2=s=1080x1920:r=30:d=10', '-f', 'lavfi', '-i', 'sine=d=10']
await executeWithArguments([...source, '-preset', 'ultrafast', '-pix_fmt', 'yuv420p', `${externalCache}/film.mp4`])
for (let number = 0; number < 10; number++) await copy(`${externalCache}/film.mp4`, film.replace('0-', `${number}-`))
const song = `${externalFiles}/song.mp3`
await executeWithArguments(['-f', 'lavfi', '-i', 'sine=f=900:d=20', song])

globalThis.replaceSounds = async () => {
  lists.length = 0
  const all = await time(() => handleChooseFile([{ uri: song, name: 'song.mp3' }]))
  if (readJson(OLD_SOUNDS) !== 0) throw new Error('Some films have their old sound')
  const runs = await time(() => runAgain([...lists]))
  return { all, runs }
}

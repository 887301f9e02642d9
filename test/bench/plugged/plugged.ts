// Prints and photographs with what is plugged in, and does nothing else, which measures what the booth adds to the devices.
import { executeWithArguments } from '../../../src/core/media/ffmpeg.ts'
import { defaultPreferences, setPreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { dslrCamera } from '../../../src/devices/dslr/dslrCamera.ts'
import { addPrintMarginsPaddings } from '../../../src/devices/printing/addPrintMarginsPaddings.ts'
import { ManageQuenvar } from '../../../src/devices/printing/ManageQuenvar.ts'
import { externalCache } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'

declare global {
  /** The time at which a print was asked for, in milliseconds since 1970, and how long its pass through FFmpeg takes alone. */
  function print(): Promise<{ begun: number; pass: number }>
  /** Milliseconds from the shutter to the session's photo. */
  function photograph(): Promise<number>
}

connect()
await openStore()
setPreferences({
  ...defaultPreferences,
  printingSelectorQuenvarConnectionHandling: 'manual',
  quenvarManualIp: '127.0.0.1',
})
const picture = `${externalCache}/picture-4x6.jpg`
await executeWithArguments(['-f', 'lavfi', '-i', 'testsrc2=s=1240x1844', '-frames:v', '1', '-q:v', '2', picture, '-y'])

globalThis.print = async () => {
  await ManageQuenvar.shared.connect()
  const before = performance.now()
  await addPrintMarginsPaddings(picture, `${externalCache}/alone.jpg`)
  const pass = performance.now() - before
  const begun = performance.timeOrigin + performance.now()
  const done = await ManageQuenvar.shared.print(picture, 1)
  if (!done.ok) throw new Error(done.reason)
  return { begun, pass }
}

globalThis.photograph = async () => {
  const begun = performance.now()
  if (!(await dslrCamera.takePhoto())) throw new Error('There is no photo')
  return performance.now() - begun
}

import { expect } from 'vitest'
import { executeWithArguments } from '../core/media/ffmpeg.ts'
import { externalFiles, fileAddress, makeFolder } from '../platform/files.ts'

/** A colourful strip in the gallery, and what printers should get of it. */
export async function makeStrip(name = '7-20260912-200000.000-photo-4x6split.jpg') {
  const path = `${externalFiles}/gallery/${name}`
  await makeFolder(`${externalFiles}/gallery`)
  const source = ['-f', 'lavfi', '-i', 'testsrc2=s=1240x1844', '-frames:v', '1']
  expect(await executeWithArguments([...source, path, '-y'])).toBe(true)
  return { path, picture: Buffer.from(await (await fetch(fileAddress(path))).arrayBuffer()) }
}

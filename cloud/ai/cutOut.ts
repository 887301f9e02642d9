import { execFile } from 'node:child_process'
import { promisify } from 'node:util'

/** Small, since drawing it takes FFmpeg long. */
const oval = "scale=96:96,format=gray,geq='255*lte(hypot(X-48,Y-48),46)'"
const graph = `split[all][small];[small]${oval}[mask];[mask][all]scale2ref[mask][all];[all][mask]alphamerge`
const args = ['-v', 'error', '-i', 'pipe:0', '-filter_complex', graph, '-f', 'image2pipe', '-c:v', 'png', '-']

/** A PNG of what lies in the largest oval of a picture; undefined when it isn't one. */
export async function cutOut(picture: Buffer) {
  const run = promisify(execFile)('ffmpeg', args, { encoding: 'buffer', maxBuffer: 100_000_000 })
  // FFmpeg may end before it has read everything.
  run.child.stdin?.on('error', () => {}).end(picture)
  return run.then(({ stdout }) => stdout).catch(() => undefined)
}

// What the booth asks FFmpeg for, to measure the same without the booth.
import { executeWithArguments } from '../../../src/core/media/ffmpeg.ts'

/** Answers a list that gets the arguments of each run from now on. */
export function listRuns() {
  const lists: string[][] = []
  const { send } = WebSocket.prototype
  WebSocket.prototype.send = function (text) {
    const { name, args } = JSON.parse(String(text))
    if (`${name}` === 'ffmpeg,run') lists.push(args[0])
    send.call(this, text)
  }
  return lists
}

export async function runAgain(lists: readonly string[][]) {
  for (const list of lists)
    if (!(await executeWithArguments([...list, '-y']))) throw new Error(`FFmpeg refuses ${list}`)
}

/** Milliseconds. */
export async function time(work: () => Promise<unknown>) {
  const begun = performance.now()
  await work()
  return performance.now() - begun
}

// The system camera that is attached to this machine.
import type { Done } from '../../../host/results.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { config } from '../config.ts'
import { ask, gone, host } from '../host.ts'

/** While it is searched for, the same answer comes every second. */
let lastProblem: string | undefined

/** The name of the camera, which is asked whether it is still there; an empty text without one. */
export const getDeviceName = joinable(async () => {
  const answer = await ask(() => host.dslr.getName(config.DSLR_PORT), { ...gone, name: '' }, true)
  const problem = answer.ok ? undefined : answer.reason
  if (problem && problem !== lastProblem) debugLog(`Error connecting: ${problem}`)
  lastProblem = problem
  return answer.name
})

/** Takes a photo. Its file is there, and whole, when this answers true. */
export async function capture(path: string) {
  const answer = await ask<Done>(() => host.dslr.takePhoto(config.DSLR_PORT, path), gone)
  if (!answer.ok) debugLog(`Error capture: ${answer.reason}`)
  return answer.ok
}

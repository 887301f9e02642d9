// Starts processing. It makes the result of what a session has captured, and leads on to the screen that shares it.
import { getGuestFolder } from '../core/guest.ts'
import { getEntries, onNavigation, push } from '../shell/navigation.ts'
import { ProcessingRun } from './ProcessingRun.ts'
import type { ProcessParams } from './params.ts'

export { canProcess } from './flows.ts'
export { canReplaceBackground } from './steps.ts'

/** The guests see one result at a time. */
let current: ProcessingRun | undefined

// However its screen was closed: nobody is there any more for whom to go on to the next one.
onNavigation(() => {
  if (!getEntries().some(({ name, phase }) => name === 'Process' && phase !== 'leaving')) current?.cancel()
})

/** The run with this id, unless another one has begun since. */
export const getProcessing = (id: number) => (current?.id === id ? current : undefined)

export function startProcessing(params: ProcessParams) {
  current?.cancel()
  // The same guests again: those whom they have named for the last result get this one.
  current = new ProcessingRun(params, current?.folder === getGuestFolder() ? current.named : [])
  // The screen reads its run from here, so it must be there first.
  push('Process', { run: current.id })
  current.start()
}

import { navigate } from '../app/navigation.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import type { ProcessParams } from '../session/start.ts'

/** Makes the result of what a session has captured, and leads on to the screen that shares it. */
export function startProcessing(params: ProcessParams) {
  notBuilt('startProcessing')
  navigate('Process', params)
}

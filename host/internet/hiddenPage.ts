import type { Paths } from '../paths.ts'
import { createDrivenPage, type OnReport } from './drivenPage.ts'

/** A page that nobody sees: a script of the booth's reads it, and presses what it needs. */
export const createHiddenPage = (paths: Paths, left: AbortSignal) => {
  const { open, close } = createDrivenPage(paths, left)
  return {
    drive: (address: string, script: string, onReport: OnReport) => open(address, script, onReport),
    close,
  }
}

import type { PickedFile } from '../../platform/filePicker.ts'
import { close, getEntries, getRoute, onNavigation, push } from '../../shell/navigation.ts'

type Options = {
  /** Media types such as "image/*" or "application/json"; any file without them. */
  types?: readonly string[]
  several?: boolean
  /** Where guests may come to it: what lies on this machine is none of their business. */
  sticksOnly?: boolean
}

/** Lets the operator choose a file, or several. Answers none when they changed their mind, or have walked away. */
export function pickFiles({ types = [], several = false, sticksOnly = false }: Options = {}) {
  return new Promise<PickedFile[]>((resolve) => {
    // The second tap of a double one.
    if (getRoute() === 'FilePicker') return resolve([])
    const params = { types, several, sticksOnly, onPick: answer }
    const find = () => getEntries().find((entry) => entry.params === params && entry.phase !== 'leaving')
    push('FilePicker', params)
    const stop = onNavigation(() => find() ?? answer([]))

    function answer(files: PickedFile[]) {
      stop()
      const screen = find()
      if (screen) close(screen.key)
      resolve(files)
    }
  })
}

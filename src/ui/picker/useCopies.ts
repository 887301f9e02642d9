import { useEffect, useRef, useState } from 'react'
import { keep } from '../../platform/filePicker.ts'
import type { FileEntry } from '../../platform/files.ts'

/** Copies chosen files. `percent` is there as long as that takes, and when the screen is left it ends. */
export function useCopies() {
  const [percent, setPercent] = useState<number>()
  const current = useRef(new AbortController())
  useEffect(() => () => current.current.abort(), [])

  async function copy(files: readonly FileEntry[]) {
    const { signal } = current.current
    setPercent(0)
    const copies = await keep(files, signal, (done, total) => setPercent(Math.floor((100 * done) / (total || 1))))
    setPercent(undefined)
    return signal.aborted ? 'cancelled' : copies
  }

  function cancel() {
    current.current.abort()
    current.current = new AbortController()
  }
  return { percent, copy, cancel }
}

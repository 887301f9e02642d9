import { useEffect, useRef } from 'react'
import { remove } from '../../../platform/files.ts'
import type { SheetFile } from '../../../ui/sheet/types.ts'

/** Answers the function that notes a picked file. The copies of all that were noted go with the page. */
export function usePickedFiles() {
  const copies = useRef(new Set<string>())
  useEffect(() => {
    const { current } = copies
    return () => {
      for (const uri of current) remove(uri)
    }
  }, [])
  return ({ uri }: SheetFile) => uri && copies.current.add(uri)
}

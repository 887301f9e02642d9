import { useEffect, useState } from 'react'
import { getMediaType } from '../../core/media/fileTypes.ts'
import { fileAddress } from '../../platform/files.ts'
import { useIsRacing } from '../lists/RowList.tsx'
import { findSmallCopy, makeSmallCopy, type Original } from './smallCopies.ts'

/** The address of a small picture of the file, once there is one. */
export function usePreview(file: Original) {
  const [address, setAddress] = useState(() => findSmallCopy(file))
  const type = getMediaType(file.name)
  const isDrawing = type === 'image/svg+xml'
  // Nobody sees what only flies past.
  const wanted = !useIsRacing() && !address && !isDrawing && /^(image|video)/.test(type)
  useEffect(() => (wanted ? makeSmallCopy(file, setAddress) : undefined), [wanted, file])
  return isDrawing ? fileAddress(file.path) : address
}

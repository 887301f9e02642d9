import { useEffect, useState } from 'react'
import { getMediaType } from '../../core/media/fileTypes.ts'
import { type FileEntry, fileAddress } from '../../platform/files.ts'
import { useIsRacing } from '../lists/RowList.tsx'
import { findSmallCopy, makeSmallCopy } from './smallCopies.ts'

/** The address of a small picture of the file, once there is one. */
export function usePreview(file: FileEntry) {
  const [address, setAddress] = useState(() => findSmallCopy(file))
  const type = getMediaType(file.name)
  const isDrawing = type === 'image/svg+xml'
  // Nobody sees what only flies past.
  const wanted = !useIsRacing() && !address && !isDrawing && /^(image|video)/.test(type)
  useEffect(() => (wanted ? makeSmallCopy(file, setAddress) : undefined), [wanted, file])
  return isDrawing ? fileAddress(file.path) : address
}

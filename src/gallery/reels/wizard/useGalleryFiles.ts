import { useEffect, useState } from 'react'
import { useQueue } from '../../../queue/records.ts'
import { readGallery } from '../../files/localGallery.ts'
import { type MirteloMediaChoice, selectUploaded } from './choices.ts'

/** What the reel can be made of, the newest first. What comes later would move the tiles under the operator's finger. */
export function useGalleryFiles(isWanted: boolean) {
  const { queue } = useQueue()
  const [files, setFiles] = useState<readonly MirteloMediaChoice[]>()
  const isMissing = isWanted && !files?.length

  useEffect(() => {
    if (!isMissing) return
    let current = true
    readGallery().then(({ content }) => {
      if (current) setFiles(selectUploaded(content, queue).map((file) => ({ ...file, key: file.path })))
    })
    return () => {
      current = false
    }
  }, [isMissing, queue])
  return files
}

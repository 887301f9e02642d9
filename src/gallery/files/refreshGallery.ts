import { RetrieveAWSQueue } from './RetrieveAWSQueue.ts'

/**
 * Reads the booth's own gallery, and brings the send-out queue and the number of the next session up to date with it.
 * `cloudOrigin` tells that new files come from other booths.
 */
export async function refreshGallery(_cloudOrigin: boolean) {
  return RetrieveAWSQueue.shared.getGalleryFiles()
}

// What the event's other booths have put online.
import { notBuilt } from '../../platform/notBuilt.ts'
import { getAWSFiles } from '../../queue/bucket.ts'
import { readGallery } from './localGallery.ts'
import type { LocalGalleryRecord } from './records.ts'

export class RetrieveAWSQueue {
  static readonly shared = new RetrieveAWSQueue()

  /** The booth's own gallery, as it was last read. */
  galleryFiles: readonly LocalGalleryRecord[] = []
  /** The keys of what is online and not here. */
  pendingFiles: readonly string[] = []
  isProcessing = false
  /** Ends a run: files under way still arrive, others don't begin. */
  requestStop = false

  getAWSFiles = getAWSFiles

  async getGalleryFiles() {
    const { content } = await readGallery()
    this.galleryFiles = content
    return content
  }

  /** Finds out what is missing here. */
  async syncOnlineFilesToInAppGallery() {
    notBuilt('syncOnlineFilesToInAppGallery')
  }

  /** Downloads it. */
  async retrieveAWSQueueAll() {
    notBuilt('retrieveAWSQueueAll')
  }

  /** The event is over: nothing of it may come any more. */
  emptyPendingFiles() {
    this.pendingFiles = []
    this.galleryFiles = []
    this.isProcessing = false
    this.requestStop = true
  }
}

// What the event's other booths have put online.
import { emit } from '../../core/events.ts'
import { getFilePathAWS } from '../../core/internet/addresses.ts'
import { getNameFromPath, isReel } from '../../core/media/fileTypes.ts'
import { getAWSFiles } from '../../queue/bucket.ts'
import { endArrivals, getEvent } from './arrivals.ts'
import { readGallery, toLocalName, writeToGallery } from './localGallery.ts'
import type { LocalGalleryRecord } from './records.ts'

/** So many files come side by side. */
const WORKERS = 10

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
    const { signal } = getEvent()
    const { content } = await readGallery()
    if (!signal.aborted) this.galleryFiles = content
    return content
  }

  /** Finds out what is missing here. When the storage doesn't tell, what was missing before still is. */
  async syncOnlineFilesToInAppGallery() {
    const { signal } = getEvent()
    const here = new Set((await this.getGalleryFiles()).map(({ name }) => name))
    const objects = await this.getAWSFiles()
    if (signal.aborted || objects.length === 0) return
    const isMissing = (name: string) => !here.has(name) && !here.has(toLocalName(name))
    this.pendingFiles = objects
      .filter(({ Key, Size }) => Size > 0 && !isReel(Key) && isMissing(getNameFromPath(Key)))
      .map(({ Key }) => Key)
  }

  /** Downloads it. What fails is found missing again. */
  async retrieveAWSQueueAll() {
    const event = getEvent()
    const { pendingFiles: keys } = this
    if (this.isProcessing || keys.length === 0) return
    this.isProcessing = true
    this.requestStop = false
    this.pendingFiles = []
    const waiting = [...keys]
    let left = keys.length
    const work = async () => {
      while (!event.signal.aborted && !this.requestStop) {
        const key = waiting.shift()
        if (key === undefined) return
        const address = getFilePathAWS(key)
        if (address) await writeToGallery(address, event)
        left--
        if (!event.signal.aborted) emit('galleryPendingFiles', left)
      }
    }
    await Promise.all(Array.from({ length: WORKERS }, work))
    if (!event.signal.aborted) this.isProcessing = false
  }

  /** The event is over: nothing of it may come any more. Settles once that is certain. */
  emptyPendingFiles() {
    this.pendingFiles = []
    this.galleryFiles = []
    this.isProcessing = false
    this.requestStop = true
    return endArrivals()
  }
}

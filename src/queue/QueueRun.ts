import { breathe, now, Run } from '../core/clock.ts'
import { SharingAction } from '../core/enums.ts'
import { joinable } from '../core/joinable.ts'
import { executeWithArguments, onePicture } from '../core/media/ffmpeg.ts'
import { getNameFromPath, thumbnailName } from '../core/media/fileTypes.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import type { MessageAction, SharingEntry } from '../core/records.ts'
import { MMKV_QUEUE, MMKV_UPLOAD_CREDS } from '../core/storageKeys.ts'
import { saved, storageGet, writeJson } from '../core/store.ts'
import { t } from '../i18n/i18n.ts'
import { exists, externalCache, externalFiles, move, remove } from '../platform/files.ts'
import { newBackendEventStatus, updateStatFileUploaded } from '../statistics/statistics.ts'
import { type BucketConfig, getAWSFiles } from './bucket.ts'
import { findRequest, mergeOutcomes, type Outcome } from './merge.ts'
import { sendMessage } from './messages/sendMessage.ts'
import { isFileOnline, nextStep } from './nextStep.ts'
import { forgetFailure, isDue, leaveAlone, noteFailure } from './patience.ts'
import { putAWSObject } from './putAWSObject.ts'
import { type Queue, readQueue } from './records.ts'
import { uploadCreds } from './uploadCreds.ts'

const readStatus = joinable(newBackendEventStatus)

/**
 * So long a run begins further requests. The next one finds the files that are online by then, whose messages can leave,
 * and those who have come since.
 */
const LONGEST_RUN = 30_000

/** What FFmpeg leaves on a full disk, or when it is killed, would go online for good: only a whole one gets its place. */
async function makeThumbnail(file: string, thumbnail: string) {
  const unfinished = `${externalCache}/${getNameFromPath(thumbnail)}`
  const list = ['-y', '-i', file, ...onePicture, '-vf', 'scale=iw/3:-1', unfinished]
  if (await executeWithArguments(list)) await move(unfinished, thumbnail)
  else await remove(unfinished)
}

/**
 * Works off the queue as it is at the start, for one service: one upload or message after the other. Once the service
 * keeps silent it is left alone, since whatever comes next would wait as long.
 *
 * A message is sent at least once. Its outcome is on the disk before the next request begins. The services know no
 * numbers by which they could tell a message that comes again: when the booth dies after a service has accepted one and
 * before the disk has it, that one message goes out a second time. So does one whose answer is lost on the way.
 */
export class QueueRun extends Run {
  private outcomes: Outcome[] = []

  constructor(
    readonly actions: readonly SharingAction[],
    private readonly event: Readonly<Preferences>,
    private readonly bucket: BucketConfig,
  ) {
    super()
  }

  private get hasEventChanged() {
    return readPreferences().eventID !== this.event.eventID
  }

  async work() {
    const { eventClosed } = await readStatus()
    const queue = readQueue() ?? []
    const isStored = await this.findStored(queue)
    await breathe()
    const facts = { actions: this.actions, eventClosed, uploadsDisabled: this.event.gdprDisableUploads }

    /** Guests stand before the code of a file that was put first meanwhile. The next run begins with it. */
    const isOvertaken = () => readQueue()?.[0]?.path !== queue[0]?.path

    /** Guests can find these files online. */
    const seen: string[] = []
    const end = now() + LONGEST_RUN

    for (const item of queue) {
      const { path } = item
      const online = isFileOnline(item)
      for (const listed of item.sharing) {
        if (this.signal.aborted || this.hasEventChanged) return this.write()
        if (isOvertaken() || now() > end) break
        const request = findRequest(readQueue() ?? [], path, listed)
        if (!request) continue
        const step = nextStep(request, { ...facts, online })
        if (!step.startsWith('refuse') && !isDue(path, request)) continue
        switch (step) {
          case 'refuseClosed':
            // Never rarely: each guest's run counts here, and the event may be opened again.
            this.note(path, request, { error: t('QUEUE_EVENT_CLOSED') })
            break
          case 'refuseDisabled':
            this.note(path, request, { error: t('QUEUE_ERROR_GDPR') })
            break
          case 'upload': {
            const status = await this.upload(path)
            const change = status === 200 ? { uploaded: true, error: null } : { error: status }
            // What lacks only its thumbnail gets one as soon as the disk has room.
            const isGone = status === 404 && !(await exists(`${externalFiles}/gallery/${path}`))
            this.note(path, request, change, isGone)
            this.write()
            break
          }
          case 'confirm':
            if (!isStored(path)) noteFailure(path, request, false)
            else {
              seen.push(path)
              this.note(path, request, { finished: true, error: null })
            }
            break
          case 'count':
            seen.push(path)
            break
          case 'send': {
            const { change, answer } = await sendMessage(request as SharingEntry<MessageAction>, path, this.event)
            // What has not reached the service, or was too much for it, has reached no guest.
            const isUndone = !answer || answer.unreached || answer.status === 429 || answer.status >= 500
            this.note(path, request, change, !isUndone)
            this.write()
            await saved()
            if (answer?.status === 0) leaveAlone(...this.actions)
            break
          }
        }
      }
    }
    await breathe()
    this.write()
    await breathe()
    if (!this.hasEventChanged) updateStatFileUploaded(seen)
  }

  /** Notes what became of a request, and when it is tried again if it must be. */
  private note(path: string, request: SharingEntry, change: Partial<SharingEntry>, rarely = false) {
    this.outcomes.push({ path, request, change })
    if (!change.error) forgetFailure(path, request)
    // The run that follows a stopped one was asked for since: it tries everything.
    else if (!this.signal.aborted) noteFailure(path, request, rarely)
  }

  /** Whether a file can be found online. Asks the storage only when there is an upload to look for. */
  private async findStored(queue: Queue) {
    const { eventToken, eventID } = this.event
    const isUpload = ({ action, uploaded, finished }: SharingEntry) =>
      action === SharingAction.aws && uploaded && !finished
    const isWanted = this.actions.includes(SharingAction.aws) && queue.some(({ sharing }) => sharing.some(isUpload))
    if (!isWanted) return () => false
    // The storage of the older backend tells nobody what it has: its answer to the upload must do.
    if (!eventToken) return () => true
    const objects = await getAWSFiles()
    const folder = `/${eventID}/`
    const names = new Set(
      objects.flatMap(({ Key }) => (Key.includes(folder) ? Key.slice(Key.lastIndexOf('/') + 1) : [])),
    )
    return (name: string) => names.has(name)
  }

  private async upload(name: string) {
    // The backend may have kept silent when the event was opened.
    if (storageGet(MMKV_UPLOAD_CREDS) === undefined) await uploadCreds()
    const { prefix } = this.bucket
    const thumbnail = thumbnailName(name)
    const file = { key: prefix + name, path: `${externalFiles}/gallery/${name}` }
    const small = { key: `${prefix}thumbs/${thumbnail}`, path: `${externalFiles}/gallery/thumbnails/${thumbnail}` }
    // The booth may have died before it was made. The guests wait for the file, not for this.
    if (!(await exists(small.path)) && (await exists(file.path))) await makeThumbnail(file.path, small.path)
    return putAWSObject(file, small, this.bucket)
  }

  /** Others may have changed the queue since. What belongs to another event stays out of this one's. */
  private write() {
    if (this.outcomes.length > 0 && !this.hasEventChanged)
      writeJson(MMKV_QUEUE, mergeOutcomes(readQueue() ?? [], this.outcomes))
    this.outcomes = []
  }
}

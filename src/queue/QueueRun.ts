import { Run } from '../core/clock.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import type { SharingEntry } from '../core/records.ts'
import { MMKV_QUEUE } from '../core/storageKeys.ts'
import { saved, writeJson } from '../core/store.ts'
import { newBackendEventStatus, updateStatFileUploaded, uploadStats } from '../event/statistics.ts'
import { t } from '../i18n/i18n.ts'
import { externalFiles } from '../platform/files.ts'
import type { BucketConfig } from './bucket.ts'
import { findRequest, mergeOutcomes, type Outcome } from './merge.ts'
import { nextStep } from './nextStep.ts'
import { putAWSObject } from './putAWSObject.ts'
import { RetrieveAWSQueue } from './RetrieveAWSQueue.ts'
import { type Queue, readQueue, SharingAction } from './records.ts'
import { sendMessage } from './sendMessage.ts'

/**
 * One pass over the queue as it is at the start: one upload or message after the other.
 *
 * A message is sent at least once. Its outcome is on the disk before the next request begins. The services know no
 * numbers by which they could tell a message that comes again: when the booth dies after a service has accepted one and
 * before the disk has it, that one message goes out a second time. So does one whose answer is lost on the way.
 */
export class QueueRun extends Run {
  /** A file has gone online: another run should follow soon, with what waits for it. */
  again = false
  private outcomes: Outcome[] = []
  /** Of each file that the run has changed, the requests that were looked at and needn't wait. */
  private readonly dealtWith = new Map<string, SharingEntry[]>()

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
    const { eventClosed } = await newBackendEventStatus()
    const objects = await RetrieveAWSQueue.shared.getAWSFiles()
    const queue = readQueue() ?? []
    const online = findOnlineFiles(queue)
    const facts = { actions: this.actions, eventClosed, uploadsDisabled: this.event.gdprDisableUploads }

    for (const { path, sharing } of queue) {
      const dealtWith: SharingEntry[] = []
      for (const listed of sharing) {
        if (this.signal.aborted || this.hasEventChanged) return this.write()
        const request = findRequest(readQueue() ?? [], path, listed)
        if (!request) continue

        const note = (change: Partial<SharingEntry>) => {
          dealtWith.push(request)
          this.dealtWith.set(path, dealtWith)
          this.outcomes.push({ path, request, change })
        }
        switch (nextStep(request, { ...facts, online: online.has(path) })) {
          case 'refuseClosed':
            note({ error: t('QUEUE_EVENT_CLOSED') })
            break
          case 'refuseDisabled':
            note({ error: t('QUEUE_ERROR_GDPR') })
            break
          case 'keep':
            dealtWith.push(request)
            break
          case 'upload': {
            const status = await this.upload(path)
            this.again = status === 200
            note(this.again ? { uploaded: true, error: null } : { error: status })
            this.write()
            break
          }
          case 'confirm':
            // The storage of the older backend tells nobody what it has: its answer to the upload must do.
            if (this.event.eventToken && !objects.some(({ Key }) => isFileOfEvent(Key, path, this.event.eventID))) break
            updateStatFileUploaded(path)
            this.again = true
            note({ finished: true })
            this.write()
            // Guests' messages don't wait for it.
            uploadStats()
            break
          case 'count':
            updateStatFileUploaded(path)
            break
          case 'send':
            note(await sendMessage(request, path, this.event))
            this.write()
            await saved()
            break
        }
      }
    }
    this.write()
  }

  private upload(name: string) {
    const { prefix } = this.bucket
    const thumbnail = name.replace('.mp4', '.png').replace('.jpg', '.png')
    return putAWSObject(
      { key: prefix + name, path: `${externalFiles}/gallery/${name}` },
      { key: `${prefix}thumbs/${thumbnail}`, path: `${externalFiles}/gallery/thumbnails/${thumbnail}` },
      this.bucket,
    )
  }

  private write() {
    if (this.outcomes.length > 0 && !this.hasEventChanged)
      writeJson(MMKV_QUEUE, mergeOutcomes(readQueue() ?? [], this.outcomes, this.dealtWith))
    this.outcomes = []
  }
}

const findOnlineFiles = (queue: Queue) =>
  new Set(
    queue
      .filter(({ sharing }) =>
        sharing.some(({ action, uploaded, finished }) => action === SharingAction.aws && uploaded && finished),
      )
      .map(({ path }) => path),
  )

function isFileOfEvent(key: string, name: string, eventID: Preferences['eventID']) {
  const [, ...rest] = key.split(String(eventID))
  return rest.join(String(eventID)).includes(name)
}

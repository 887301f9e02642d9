import { navigate, replace, reset } from '../app/navigation.ts'
import { sendLogEvent } from '../core/analytics.ts'
import { every, now, Run } from '../core/clock.ts'
import { debugLog } from '../core/debugLog.ts'
import { KalvionSessionType } from '../core/enums.ts'
import { getGuestFolder } from '../core/guest.ts'
import { createListeners } from '../core/listeners.ts'
import { createFileName } from '../core/media/mediaNames.ts'
import { readPreferences } from '../core/preferences.ts'
import { updateStats } from '../event/statistics.ts'
import type { Message } from '../i18n/i18n.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import { type FinishedResult, forgetResult, noteResult } from '../queue/results.ts'
import { openVideoEffects } from '../video/openVideoEffects.ts'
import { chooseFlow } from './flows.ts'
import type { Job } from './job.ts'
import type { ProcessParams } from './params.ts'
import { discardResult, getMediaPath } from './photo/outputFiles.ts'
import { chooseWayOut } from './waysOut.ts'

export type ProcessingState = {
  stage:
    | 'working'
    /** The guest is asked whether to go on waiting. */
    | 'late'
    /** The guest reads that it did not work, or has left before it was done. */
    | 'failed'
    /** The guest wants no result: nothing of it stays. */
    | 'stopped'
    | 'finished'
  status: Message
}

/** Whoever waits for a photo isn't asked: it takes a second, unless a device never answers. */
const PHOTO_LIMIT = 30_000
const VIDEO_LIMIT = 120_000

let lastId = 0

/**
 * Makes one guest's result: it keeps the order, the time and the note of the result, and a flow does the work. Once it has
 * ended, nothing that answers late changes what the next guest sees.
 */
export class ProcessingRun extends Run implements Job {
  readonly id = ++lastId
  readonly params: ProcessParams
  readonly preferences = readPreferences()
  readonly folder = getGuestFolder()
  readonly fileName: string
  readonly mediaPath: string
  private result: FinishedResult
  private state: ProcessingState = { stage: 'working', status: 'PROCESS_MEDIA' }
  private readonly wayOut = chooseWayOut(this.preferences)
  private readonly changes = createListeners()
  private readonly begun = now()
  private stopLimit = () => {}

  constructor(params: ProcessParams) {
    super()
    const { sessionType, template } = params
    this.params = params
    this.fileName = createFileName(this.preferences.sessionID ?? 0, sessionType, template ?? undefined)
    this.mediaPath = getMediaPath(this.fileName)
    this.result = { mediaPath: this.mediaPath, sessionType }
  }

  getState = () => this.state
  onChange = this.changes.add

  private set(change: Partial<ProcessingState>) {
    this.state = { ...this.state, ...change }
    this.changes.tell()
  }

  async start() {
    sendLogEvent('processing_start')
    const flow = chooseFlow(this.params)
    if (!flow) return this.fail('there is no way to a result')
    this.wayOut?.open?.(this.id)
    this.allow(this.params.sessionType === KalvionSessionType.photo ? PHOTO_LIMIT : VIDEO_LIMIT)
    // Before there is a file: if the booth dies as soon as it is there, the next start puts it online.
    await this.add({})
    // Templates come from outside: whatever one of them does, the guest gets a way back.
    const made = await flow.make(this).catch((error) => debugLog(`Processing ${flow.name} failed: ${error}`))
    const unwanted = this.state.stage === 'stopped'
    if (unwanted || !made) forgetResult(this.mediaPath)
    if (unwanted) await discardResult(this.result)
    else if (made) this.finish()
    else this.fail('there is no result')
  }

  // Flows take the job apart, so its functions may not need a `this`.

  add = async (files: Partial<FinishedResult>) => {
    this.result = { ...this.result, ...files }
    if (!this.isPreview) await noteResult(this.result)
  }

  say = (status: Message) => {
    if (!this.signal.aborted) this.set({ status })
  }

  allow = (milliseconds: number) => {
    this.stopLimit()
    if (!this.signal.aborted) this.stopLimit = every(milliseconds, () => this.isLate())
  }

  private isLate() {
    if (this.params.sessionType === KalvionSessionType.photo) this.fail('it takes too long')
    else this.set({ stage: 'late' })
  }

  keepWaiting() {
    if (this.state.stage === 'late') this.set({ stage: 'working' })
  }

  private endAs(stage: ProcessingState['stage']) {
    if (this.signal.aborted) return false
    this.stopLimit()
    super.cancel()
    this.set({ stage })
    return true
  }

  private finish() {
    if (!this.endAs('finished')) return
    debugLog(`Finished ${this.mediaPath} in ${Math.round(now() - this.begun)} ms`)
    sendLogEvent('processing_finished')
    if (this.wayOut?.open) return
    if (this.wayOut) notBuilt(`A result for ${this.wayOut.name}`)
    this.share()
  }

  /** On to the sharing screen, in place of one that covers the waiting: the way back for a retake stays the same. */
  share() {
    const open = this.wayOut?.open ? replace : navigate
    open('SharingPage', { ...this.result, fromProcessPage: true })
  }

  private fail(reason: string) {
    if (this.endAs('failed')) debugLog(`Processing ${this.params.sessionType} failed: ${reason}`)
  }

  /** Its screen is gone. */
  cancel() {
    this.endAs('failed')
  }

  /** The guest doesn't want to wait, or wants no result. */
  stopProcessing() {
    if (this.signal.aborted) return
    updateStats(null, 'Cancel')
    this.giveUp()
  }

  /** It took too long for the guest. */
  giveUp() {
    if (this.endAs('stopped')) this.leave()
  }

  private get isPreview() {
    return !!this.params.recordFromSettings || !!this.params.previewEffect
  }

  /** Back to where the guest or the operator came from. */
  leave() {
    if (this.isPreview) openVideoEffects()
    else reset('Main')
  }
}

import { getExperience } from '../core/booths.ts'
import { after, every, now, ofDevice, Run } from '../core/clock.ts'
import { CameraType, KalvionSessionType } from '../core/enums.ts'
import { getGuestFolder, holdFolder } from '../core/guest.ts'
import { sendLogEvent } from '../core/internet/analytics.ts'
import { createListeners } from '../core/listeners.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { createFileName } from '../core/media/mediaNames.ts'
import { readPreferences } from '../core/preferences.ts'
import type { EarlySharingOption } from '../core/records.ts'
import { deleteLastMedia } from '../devices/gopro/shots.ts'
import type { Message } from '../i18n/i18n.ts'
import { readRecipients } from '../queue/messages/recipients.ts'
import { type FinishedResult, forgetResult, noteResult, queueResult } from '../queue/results.ts'
import { navigate, push, reset } from '../shell/navigation.ts'
import { updateStats } from '../statistics/statistics.ts'
import { openVideoEffects } from '../video/openVideoEffects.ts'
import { previewPath } from './filmFiles.ts'
import { chooseFlow } from './flows.ts'
import type { Job } from './job.ts'
import { isPreview, type ProcessParams } from './params.ts'
import { discardResult, getMediaPath } from './photo/outputFiles.ts'
import { chooseWayOut } from './waysOut.ts'

export type ProcessingState = {
  stage:
    | 'working'
    /** The guest is asked whether to go on waiting. */
    | 'late'
    /** The guests have gone on without waiting: the work does so too. */
    | 'unattended'
    /** The guest reads that it did not work, or has left before it was done. */
    | 'failed'
    /** The guest wants no result: nothing of it stays. */
    | 'stopped'
    /** The result is there, until the screen on top leads on. */
    | 'finished'
    /** Another screen has it, or the queue when the guests have gone. */
    | 'handedOver'
  status: Message
  /** A picture of what it leads to. */
  goal?: string
  /** Ends what is being attempted, while it is: the guests get their result without it. */
  skip?: () => void
}

/** Whoever waits for a photo isn't asked: without a long step it takes a second, unless a device never answers. */
const PHOTO_LIMIT = 30_000
const VIDEO_LIMIT = 120_000
/** Without guests, the booth works on a result for so long. */
const LONGEST = 15 * 60_000
/** Who taps so soon after an attempt has ended still means that one. Mostly the result is there by then. */
const HASTY = 3000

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
  /** Whom the guests have named while they waited, this time or before they took their photos again. */
  named: readonly EarlySharingOption[]
  private result: FinishedResult
  private state: ProcessingState = { stage: 'working', status: 'PROCESS_MEDIA' }
  private readonly changes = createListeners()
  private readonly begun = now()
  private stopLimit = () => {}
  private attempted = Number.NEGATIVE_INFINITY
  private making = Promise.resolve()

  constructor(params: ProcessParams, named: readonly EarlySharingOption[] = []) {
    super()
    const { sessionType, template } = params
    this.params = params
    this.named = named
    this.fileName = createFileName(this.preferences.sessionID ?? 0, sessionType, template ?? undefined)
    this.mediaPath = isPreview(params) ? previewPath : getMediaPath(this.fileName)
    this.result = { mediaPath: this.mediaPath, sessionType }
  }

  getState = () => this.state
  onChange = this.changes.add

  private set(change: Partial<ProcessingState>) {
    this.state = { ...this.state, ...change }
    this.changes.tell()
  }

  start() {
    this.making = this.make()
    return this.making
  }

  private async make() {
    sendLogEvent('processing_start')
    const flow = chooseFlow(this.params)
    if (!flow) return this.fail('there is no way to a result')
    // Nobody is asked who gets what an operator tries out.
    if (!isPreview(this.params)) chooseWayOut(this.preferences)?.open(this.id)
    if (this.params.sessionType !== KalvionSessionType.photo) this.allow(VIDEO_LIMIT)
    else this.stopLimit = after(ofDevice(PHOTO_LIMIT), () => this.fail('it takes too long'))
    // Before there is a file: if the booth dies as soon as it is there, the next start puts it online.
    await this.nameRecipients(this.named)
    // Templates come from outside: whatever one of them does, the guest gets a way back.
    const made = await flow.make(this).catch((error) => debugLog(`Processing ${flow.name} failed: ${error}`))
    if (made && this.endAs('finished')) {
      return debugLog(`Finished ${this.mediaPath} in ${Math.round(now() - this.begun)} ms`)
    }
    this.fail('there is no result')
    await this.drop()
  }

  /** What guests didn't want goes altogether. Of what failed, or came too late, the camera's photos stay. */
  private async drop() {
    // First of all: after a crash nobody must find it online.
    forgetResult(this.mediaPath)
    await discardResult(this.result, this.state.stage !== 'stopped')
  }

  // Flows take the job apart, so its functions may not need a `this`.

  add = async (files: Partial<FinishedResult>) => {
    this.result = { ...this.result, ...files }
    if (!isPreview(this.params)) await noteResult(this.result)
  }

  /** Whom the guests name while they wait: all of them, each time. Their own code may have named some before. */
  nameRecipients(named: readonly EarlySharingOption[]) {
    this.named = named
    const { useQrToStart, qrToStartData } = this.preferences
    const known = useQrToStart && qrToStartData ? readRecipients(qrToStartData) : []
    return this.add({ earlySharingOptions: [...known, ...named] })
  }

  say = (status: Message, goal?: string) => {
    if (this.signal.aborted || status === this.state.status) return
    const file = JSON.stringify(this.params.originalVideo)
    debugLog(`Change process status. File: ${file}. Status: ${typeof status === 'string' ? status : status.text}`)
    this.set({ status, goal })
  }

  allow = (milliseconds: number) => {
    if (this.state.stage === 'unattended') return
    this.stopLimit()
    if (!this.signal.aborted) this.stopLimit = every(ofDevice(milliseconds), () => this.set({ stage: 'late' }))
  }

  attempt = async <Result>(work: (signal: AbortSignal) => Promise<Result>) => {
    const end = new AbortController()
    const signal = AbortSignal.any([this.signal, end.signal])
    const ended = new Promise<undefined>((resolve) => signal.addEventListener('abort', () => resolve(undefined)))
    this.set({ skip: () => end.abort() })
    try {
      return await Promise.race([work(signal), ended])
    } finally {
      this.attempted = now()
      this.set({ skip: undefined })
    }
  }

  keepWaiting() {
    if (this.state.stage === 'late') this.set({ stage: 'working' })
  }

  /** Answers false when it had ended before. A result that is there can still be handed over, or dropped. */
  private endAs(stage: 'failed' | 'stopped' | 'finished' | 'handedOver') {
    if (this.signal.aborted && this.state.stage !== 'finished') return false
    this.stopLimit()
    super.cancel()
    this.set({ stage })
    return true
  }

  /** Answers false when it isn't there, or somebody has it already. */
  private handOver() {
    if (this.state.stage !== 'finished') return false
    this.endAs('handedOver')
    sendLogEvent('processing_finished')
    const { camera, goProDeleteLastMedia } = this.preferences
    // An operator may try out effects on an old clip: the newest one on the camera is another.
    if (camera === CameraType.GOPRO && goProDeleteLastMedia && !this.params.previewEffect) deleteLastMedia()
    return true
  }

  /**
   * Gives the result, once, to who brings it online without the sharing screen. Its guests needn't wait for it: then it is
   * made all the same, whatever the next ones do, and nobody hears when that fails.
   */
  async take(use: (result: FinishedResult) => Promise<unknown>) {
    const { stage } = this.state
    if (stage !== 'working' && stage !== 'late' && stage !== 'finished') return
    const release = holdFolder(this.folder, () => this.endAs('stopped'))
    try {
      if (stage !== 'finished') await this.finishAlone()
      if (this.handOver()) await use(this.result)
    } finally {
      release()
    }
  }

  private async finishAlone() {
    this.stopLimit()
    this.stopLimit = after(ofDevice(LONGEST), () => this.fail('it takes too long without its guests'))
    this.set({ stage: 'unattended' })
    await this.making
  }

  /**
   * On to the sharing screen, past any screen over the waiting: the way back for a retake stays the same. What an operator
   * has tried out is played instead.
   */
  share() {
    if (!this.handOver()) return
    if (isPreview(this.params)) return openVideoEffects(true)
    // Who gets it stands in its note.
    const { earlySharingOptions, ...files } = this.result
    const result = { ...files, fromProcessPage: true }
    if (getExperience(this.preferences)?.backgroundMusic) return reset('SharingPage', result)
    navigate('Process', { run: this.id })
    push('SharingPage', result)
  }

  private fail(reason: string) {
    if (this.endAs('failed')) debugLog(`Processing ${this.params.sessionType} failed: ${reason}`)
  }

  /** Its screen is gone. A result that is there goes online all the same. */
  cancel() {
    if (this.state.stage === 'unattended') return
    const isThere = this.state.stage === 'finished'
    if (this.endAs(isThere ? 'handedOver' : 'failed') && isThere && !isPreview(this.params)) queueResult(this.result)
  }

  /** The guests wait no longer: for what is being attempted or, when it is nothing, for any result. */
  stopWaiting() {
    const { skip } = this.state
    if (skip) {
      skip()
      this.say('PROCESS_MEDIA')
    } else if (now() - this.attempted > ofDevice(HASTY)) this.stopProcessing()
  }

  /** The guests want no result, whether it is there already or not. */
  stopProcessing() {
    const isThere = this.state.stage === 'finished'
    if (this.state.stage === 'unattended' || !this.endAs('stopped')) return
    updateStats(null, 'Cancel')
    // A flow that is at work ends first.
    if (isThere) this.drop()
    this.leave()
  }

  /** It took too long for the guests. */
  giveUp() {
    if (this.state.stage !== 'late') return
    this.fail('the guests gave up')
    this.leave()
  }

  /** Nobody answers whether to go on. Who was promised the result gets it all the same, if it comes at all. */
  abandon() {
    const isAwaited = !!this.result.earlySharingOptions?.length
    if (isAwaited && now() - this.begun < LONGEST) this.keepWaiting()
    else this.giveUp()
  }

  /** Back to where the guest or the operator came from. */
  leave() {
    if (isPreview(this.params)) openVideoEffects()
    else reset('Main')
  }
}

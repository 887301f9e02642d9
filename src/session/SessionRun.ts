import { Run } from '../core/clock.ts'
import type { KalvionSessionType } from '../core/enums.ts'
import { createListeners } from '../core/listeners.ts'
import { debugLog } from '../core/log/debugLog.ts'
import type { TemplateAndOverlay } from '../core/media/templates.ts'
import { readPreferences } from '../core/preferences.ts'
import {
  CameraProblem,
  chooseCamera,
  removeShots,
  type SessionCamera,
  type Shot,
  type ShotFile,
} from '../devices/cameras.ts'
import { isMirrored } from '../external_screen/modes.ts'
import type { ProcessParams } from '../processing/params.ts'
import { startProcessing } from '../processing/start.ts'
import { showBanner } from '../shell/banner.ts'
import { reset } from '../shell/navigation.ts'
import { updateStats } from '../statistics/statistics.ts'
import { openVideoEffects } from '../video/openVideoEffects.ts'
import { noChoices, type SessionChoices } from './choices.ts'
import { play } from './play.ts'
import { follow, type OwnStep, ownAnswers, type Stage } from './stages.ts'
import type { SessionOptions } from './start.ts'

export interface SessionState {
  stage: Stage
  /** Seconds until the shot, while they are counted. */
  count: number
  /** The way out is on the screen, until the first shot. */
  canLeave: boolean
  /** After the end, those that processing has. */
  shots: readonly Shot[]
  /** The guests at the end of their last clip. */
  still?: ShotFile
  choices: SessionChoices
  layout: TemplateAndOverlay
  /** From the first countdown on, the television shows the session. */
  isMirrored: boolean
}

let lastId = 0

/**
 * One guest's session, from the tap on its button until processing has the shots. `play` leads it from stage to stage;
 * whoever shows a stage answers it. Once it has ended, it ignores everything.
 */
export class SessionRun extends Run {
  readonly id = ++lastId
  readonly sessionType: KalvionSessionType
  readonly options: SessionOptions
  /** It stays the same, whatever the operator changes meanwhile. */
  readonly camera: SessionCamera
  /** Ends what the booth says. That may outlast the session, but not its screen. */
  silence = () => {}
  /** Whether its screen goes on showing them when processing has the shots. */
  guestsInView = true
  private state: SessionState
  private readonly changes = createListeners()
  private endStage = () => {}
  private settle = (_choices: Partial<SessionChoices>) => {}

  constructor(
    sessionType: KalvionSessionType,
    options: SessionOptions,
    choices = noChoices,
    layout: TemplateAndOverlay = { template: null, backgroundURL: null },
  ) {
    super()
    this.sessionType = sessionType
    this.camera = chooseCamera(readPreferences(), sessionType)
    this.options = options
    this.state = {
      stage: 'preparing',
      count: 0,
      canLeave: true,
      shots: [],
      choices,
      layout,
      // Guests who take their pictures again have the television already.
      isMirrored: isMirrored(readPreferences()),
    }
  }

  getState = () => this.state
  onChange = this.changes.add

  /** Without questions, the guest goes on with the choices that were made. */
  start(withQuestions = true) {
    play(this, withQuestions).catch((problem) => this.fail(problem))
  }

  set(change: Partial<SessionState>) {
    if (this.signal.aborted) return
    const before = this.state.stage
    this.state = { ...this.state, ...change }
    if (this.state.stage !== before) {
      this.endStage()
      this.endStage = follow(this)
    }
    this.changes.tell()
  }

  choose(choices: Partial<SessionChoices>) {
    this.set({ choices: { ...this.state.choices, ...choices } })
  }

  /** Waits for something. When the guest has left meanwhile it throws, so that nothing follows. */
  async until<Answer>(answer: Promise<Answer>) {
    const settled = await answer
    this.signal.throwIfAborted()
    return settled
  }

  pause(milliseconds: number) {
    return this.until(this.wait(milliseconds))
  }

  /** Shows a stage until it is answered. */
  show(stage: Stage) {
    const answer = new Promise<Partial<SessionChoices>>((resolve) => {
      this.settle = resolve
    })
    this.set({ stage })
    return answer
  }

  /** Whoever shows the stage says that it is over, and what the guest chose there. */
  answer(stage: Stage, choices: Partial<SessionChoices> = {}) {
    if (stage === this.state.stage) this.settle(choices)
  }

  /** Notes the answer to a step: the booth's own, or that of whoever sees the stage. */
  async ask(step: Stage | OwnStep) {
    const own = await this.until(Promise.resolve(ownAnswers[step]?.(this)))
    // Only stages can be without one.
    this.choose(own ?? (await this.until(this.show(step as Stage))))
  }

  handOver(params: ProcessParams) {
    this.guestsInView = !!params.guestsInView
    this.finish()
    startProcessing(params)
  }

  /** Leaves the session. `cancelled`: the guest did it, not the booth. */
  onBack(cancelled: boolean) {
    if (this.signal.aborted) return
    this.cancel()
    if (cancelled && !readPreferences().eventToken) updateStats(null, 'Cancel')
    if (this.options.recordFromSettings) openVideoEffects()
    else reset('Main')
  }

  /** Tells the guest that it did not work, and leads back. After the end nobody needs to hear of it. */
  fail(problem: unknown) {
    if (this.signal.aborted) return
    debugLog(`Session ${this.sessionType} can't go on: ${problem}`)
    if (problem instanceof CameraProblem && this.camera.alert) return this.set({ stage: 'cameraAlert' })
    this.onBack(false)
    showBanner('ERROR_GENERIC')
  }

  /** The guest has left, whichever way: nobody wants the shots. */
  cancel() {
    // Processing reads them when the session has handed them over.
    if (!this.signal.aborted) removeShots(this.state.shots)
    this.set({ shots: [] })
    this.finish()
  }

  private finish() {
    this.set({ stage: 'ended' })
    super.cancel()
  }
}

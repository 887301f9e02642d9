import { showBanner } from '../app/banner.ts'
import { reset } from '../app/navigation.ts'
import { Run } from '../core/clock.ts'
import { debugLog } from '../core/debugLog.ts'
import { CameraType, type KalvionSessionType } from '../core/enums.ts'
import { createListeners } from '../core/listeners.ts'
import { type Preferences, readPreferences, updatePreferences } from '../core/preferences.ts'
import { takePhoto } from '../devices/camera/takePhoto.ts'
import { updateStats } from '../event/statistics.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import type { CapturedFile } from '../processing/params.ts'
import { startProcessing } from '../processing/start.ts'
import { openVideoEffects } from '../video/openVideoEffects.ts'
import { countPhotosDue, stepAfterPhoto } from './afterPhoto.ts'
import { noChoices, preselectOverlay, type SessionChoices } from './choices.ts'
import { isPhotoType, nextGate } from './gates.ts'
import type { SessionOptions } from './start.ts'
import { loadTemplateAndOverlay, type TemplateAndOverlay } from './templates.ts'

export type SessionStage =
  /** Its template is read, and the gates are asked. */
  | 'preparing'
  | 'overlaySelector'
  | 'countdown'
  /** From the shutter until the photo is in its file. */
  | 'capture'
  /** A screen between two photos tells how many are left. */
  | 'interlude'
  /** The guest has left, or processing has the photos. */
  | 'ended'

export interface SessionState {
  stage: SessionStage
  photoArray: readonly CapturedFile[]
  choices: SessionChoices
  layout: TemplateAndOverlay
}

/** Before the first countdown, so that guests can look up. */
const BEFORE_COUNTDOWN = 500
const INTERLUDE = 1500
/** The light of the white screen needs as long to reach the picture. */
const FLASH_LEAD = 100

let lastId = 0

/**
 * One guest's session, from the tap on its button until processing has the photos. The screen draws its state and tells
 * it what the guest does. Once it has ended, nothing that answers late changes anything.
 */
export class SessionRun extends Run {
  readonly id = ++lastId
  readonly sessionType: KalvionSessionType
  readonly options: SessionOptions
  /** The device's camera that films the guests. It stays the same, whatever the operator changes meanwhile. */
  readonly facing = chooseFacing(readPreferences())
  private state: SessionState
  private readonly changes = createListeners()

  constructor(sessionType: KalvionSessionType, options: SessionOptions, choices = noChoices) {
    super()
    this.sessionType = sessionType
    this.options = options
    this.state = { stage: 'preparing', photoArray: [], choices, layout: { template: null, backgroundURL: null } }
  }

  getState = () => this.state
  onChange = this.changes.add

  private set(change: Partial<SessionState>) {
    this.state = { ...this.state, ...change }
    this.changes.tell()
  }

  private choose(choices: Partial<SessionChoices>) {
    this.set({ choices: { ...this.state.choices, ...choices } })
  }

  /** What stays for the next guest when the session starts over: the template and scene, but nothing personal. */
  getLastingChoices(): SessionChoices {
    return { ...this.state.choices, captionResult: undefined, songJukebox: '' }
  }

  /** Reads the template that is chosen by now, and opens the next gate. Each gate's answer leads here again. */
  async preparingSession() {
    debugLog(`Started session ${this.sessionType}`)
    updatePreferences((now) => markSession(now, this.sessionType))
    if (this.state.choices.templateIndex < 0) this.choose(preselectOverlay(readPreferences(), this.sessionType))
    if (!(await this.loadTemplate())) return

    const gate = nextGate({ ...this.state.choices, sessionType: this.sessionType }, readPreferences())
    if (gate === 'overlaySelector') return this.set({ stage: gate })
    if (gate !== 'countdown') notBuilt(`Session gate ${gate}`)
    if (gate === 'aiSelector' || gate === 'aiProSelector') return this.fail('there is no scene')
    if (await this.wait(BEFORE_COUNTDOWN)) this.startCountingDown()
  }

  /** Goes on with the choices that were made, without asking again. */
  async repeat() {
    if (await this.loadTemplate()) this.startCountingDown()
  }

  private async loadTemplate() {
    const { templateIndex, printableGifIndex } = this.state.choices
    const layout = await loadTemplateAndOverlay(readPreferences(), this.sessionType, templateIndex, printableGifIndex)
    if (this.signal.aborted) return false
    if (!layout.template) {
      this.fail('there is no template')
      return false
    }
    this.set({ layout })
    return true
  }

  /** The guest has picked a template: its position in the design, and the address of its frame. */
  pickOverlay(templateIndex: number, overlayURL: string) {
    if (this.state.stage !== 'overlaySelector') return
    this.choose({ templateIndex, overlayURL })
    this.set({ stage: 'preparing' })
    this.preparingSession()
  }

  startCountingDown() {
    this.set({ stage: 'countdown' })
  }

  /** The countdown is over. */
  async capture() {
    if (this.state.stage !== 'countdown') return
    this.set({ stage: 'capture' })
    if (readPreferences().screenFlash && !(await this.wait(FLASH_LEAD))) return
    const photo = await this.takePhoto()
    if (this.signal.aborted) return
    if (!photo) return this.fail('there is no photo')
    this.set({ photoArray: [...this.state.photoArray, photo] })
    this.photosLeftCheck()
  }

  private async takePhoto(): Promise<CapturedFile | undefined> {
    const { camera } = readPreferences()
    const ofDevice = camera === CameraType.FRONT || camera === CameraType.BACK
    if (ofDevice && isPhotoType(this.sessionType)) return takePhoto()
    notBuilt(`Session ${this.sessionType} with the camera ${camera}`)
    return undefined
  }

  private async photosLeftCheck() {
    const { photoArray, layout } = this.state
    const { sessionType } = this
    const preferences = readPreferences()
    const taken = photoArray.length
    const due = countPhotosDue(sessionType, layout, preferences)
    const step = stepAfterPhoto({ sessionType, taken, due }, preferences)
    const built = step === 'interlude' || step === 'nextPhoto' || step === 'finished'
    if (!built) notBuilt(`Session step ${step}`)
    if (taken >= due) return this.navToProcessing()

    this.set({ stage: step === 'nextPhoto' ? 'preparing' : 'interlude' })
    if (await this.wait(INTERLUDE)) this.startCountingDown()
  }

  private navToProcessing() {
    const { photoArray, choices, layout } = this.state
    const { template, templatePrintableGif, backgroundURL } = layout
    if (!template) return
    this.cancel()
    startProcessing({
      originalVideo: null,
      fileArray: photoArray,
      sessionType: this.sessionType,
      template,
      templatePrintableGif,
      overlayURL: choices.overlayURL,
      overlayURLPrintableGif: choices.overlayURLPrintableGif,
      backgroundURL,
      recordFromSettings: this.options.recordFromSettings,
      songJukebox: choices.songJukebox,
      isMosaic: choices.isMosaic,
    })
  }

  /** Leaves the session. `cancelled`: the guest did it, not the booth. */
  onBack(cancelled: boolean) {
    if (this.state.stage === 'ended') return
    this.cancel()
    updatePreferences({
      exScreenPhotoSessionInProgress: false,
      exScreenVideoSessionInProgress: false,
      exScreenPhotosTaken: [],
      experienceSessionData: null,
    })
    if (cancelled && !readPreferences().eventToken) updateStats(null, 'Cancel')
    if (this.options.recordFromSettings) openVideoEffects()
    else reset('Main')
  }

  /** Tells the guest that it did not work, and leads back. */
  fail(reason: string) {
    debugLog(`Session ${this.sessionType} can't go on: ${reason}`)
    this.onBack(false)
    showBanner('ERROR_GENERIC')
  }

  /** Whatever answers from now on is too late. */
  cancel() {
    super.cancel()
    this.set({ stage: 'ended' })
  }
}

/** What other screens must know of a session that begins. */
function markSession(now: Readonly<Preferences>, sessionType: KalvionSessionType): Partial<Preferences> {
  const { backgroundGallery } = now.selectedPhotoFilters
  const onTelevision = now.externalScreen && (now.tvFunctionsShowSession || now.tvFunctionsShowBoth)
  return {
    selectedPhotoFilters: {
      ...now.selectedPhotoFilters,
      backgroundGallery: { ...backgroundGallery, selectedPaths: [] },
    },
    ...(onTelevision && {
      exScreenSessionType: sessionType,
      [isPhotoType(sessionType) ? 'exScreenPhotoSessionInProgress' : 'exScreenVideoSessionInProgress']: true,
    }),
  }
}

function chooseFacing({ camera, dslrUseDeviceFrontCamera }: Readonly<Preferences>) {
  if (camera === CameraType.DSLR && dslrUseDeviceFrontCamera) return CameraType.FRONT
  return camera === CameraType.FRONT || camera === CameraType.BACK ? camera : CameraType.EXT
}

// What happens in a session, in its order. Each wait goes through `until`, which throws once the guest has left.
import { ofDevice } from '../core/clock.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { loadTemplateAndOverlay } from '../core/media/templates.ts'
import { readPreferences, updatePreferences } from '../core/preferences.ts'
import { isPhotoType } from '../core/sessionTypes.ts'
import { CameraProblem, removeShots, type Shot } from '../devices/cameras.ts'
import { measureCountdown } from '../external_screen/animations/countdown.ts'
import { beginMirroring } from '../external_screen/beginMirroring.ts'
import { isMirrored } from '../external_screen/modes.ts'
import { opensOnTelevision } from '../external_screen/session/photos.ts'
import { preparePicture } from '../platform/pictures.ts'
import type { ProcessParams } from '../processing/params.ts'
import { getAdjustments, getClipPlan } from '../video/clipPlan.ts'
import { getFrames } from './choices.ts'
import { type Gate, nextGate } from './gates/nextGate.ts'
import { renewChoice } from './gates/templates/preselectOverlay.ts'
import { getLastPicture, takeStill } from './lastPicture.ts'
import { markChoices, markSession } from './markSession.ts'
import type { SessionRun } from './SessionRun.ts'
import { closesWayOut, getCountdownLength } from './shots/countdown/countdown.ts'
import { getLongestClip, getSound } from './shots/recording/recording.ts'
import { countShotsDue, type StepAfterShot, stepAfterShot } from './shots/stepAfterShot.ts'

/** Before the first countdown, so that guests can look up. */
const BEFORE_COUNTDOWN = 500
/** The light of the white screen needs as long to reach the picture. */
const FLASH_LEAD = 100
const LONGEST_STILL = 2000

/** Without questions, the guest goes on with the choices that were made. */
export async function play(session: SessionRun, withQuestions: boolean) {
  debugLog(`Started session ${session.sessionType}`)
  updatePreferences(markSession)
  session.signal.addEventListener('abort', session.camera.open(session.sessionType))
  if (withQuestions) await askGates(session)
  prepareFrame(session)
  do {
    // A cable that came loose gets a second chance.
    const shot = (await takeShot(session)) ?? (await takeShot(session))
    if (!shot) throw new CameraProblem('the camera gives nothing')
    session.set({ shots: [...session.getState().shots, shot] })
  } while (await leadsToNextShot(session))
  const params = collectParams(session)
  updatePreferences((now) => markChoices(now, session))
  session.handOver(params)
}

async function loadTemplate(session: SessionRun) {
  const { templateIndex, printableGifIndex } = session.getState().choices
  const layout = await session.until(
    loadTemplateAndOverlay(readPreferences(), session.sessionType, templateIndex, printableGifIndex),
  )
  if (!layout.template) throw new Error('there is no template')
  session.set({ layout })
}

/** It is drawn right after the last photo. */
function prepareFrame({ sessionType, getState }: SessionRun) {
  const { choices, layout } = getState()
  if (!isPhotoType(sessionType)) return
  for (const path of [getFrames(sessionType, choices).overlayURL, layout.backgroundURL]) if (path) preparePicture(path)
}

/** Nobody may come for hours. */
const invitations: readonly Gate[] = ['qrToStart', 'motionTrigger']

async function askGates(session: SessionRun) {
  const { sessionType } = session
  const answered: Gate[] = []
  for (;;) {
    // From the guests' first answer on they keep their template, whatever becomes of the event's.
    const isNew = answered.every((gate) => invitations.includes(gate))
    if (isNew) session.choose(renewChoice(readPreferences(), sessionType, session.getState().choices))
    if (isNew || answered.at(-1) === 'overlaySelector') await loadTemplate(session)
    const gate = nextGate({ ...session.getState().choices, sessionType }, readPreferences(), answered)
    if (gate === 'countdown') break
    await session.ask(gate)
    answered.push(gate)
  }
  if (!awaitsShutter(session)) lookUp(session)
  session.set({ stage: 'preparing' })
  await session.pause(BEFORE_COUNTDOWN)
}

/** Until now the guests looked at the booth, and the television at whom it calls. */
function lookUp(session: SessionRun) {
  const { sessionType, options } = session
  if (!options.recordFromSettings) updatePreferences((now) => beginMirroring(now, sessionType))
  session.set({ isMirrored: isMirrored(readPreferences()) })
}

/** Whoever takes a selfie says when they are ready. */
const awaitsShutter = ({ getState }: SessionRun) => !!getState().choices.options && !readPreferences().peAiAutoStart

async function takeShot(session: SessionRun): Promise<Shot | undefined> {
  await countDown(session)
  // What the camera gives is awaited to its end: a late clip must still be stopped, and a late file goes.
  const shot = await (isPhotoType(session.sessionType) ? takePhoto(session) : takeClip(session))
  if (session.signal.aborted && shot) removeShots([shot])
  session.signal.throwIfAborted()
  return shot
}

async function countDown(session: SessionRun) {
  const { sessionType } = session
  if (awaitsShutter(session)) {
    session.set({ isMirrored: false })
    await awaitCamera(session)
    await session.ask('shutter')
    lookUp(session)
  }
  // Once more after the shutter: it may have gone while they made up their minds.
  await awaitCamera(session)
  if (opensOnTelevision(session)) await session.ask('televisionStart')
  const { seconds, rest } = await measureCount(session)
  for (let count = seconds; count > 0; count--) {
    session.set({ stage: 'countdown', count })
    if (closesWayOut(sessionType, count, readPreferences())) session.set({ canLeave: false })
    await session.pause(count === 0.5 ? 500 : 1000)
  }
  if (rest > 0) {
    session.set({ stage: 'countdown' })
    await session.pause(1000 * rest)
  }
  session.set({ count: 0, canLeave: false })
}

/** The television's count ends a moment after its last number, and an operator's own when it likes. */
async function measureCount(session: SessionRun) {
  const { shots, isMirrored } = session.getState()
  const seconds = getCountdownLength(session.sessionType, shots.length, readPreferences())
  if (!isMirrored) return { seconds, rest: 0 }
  const lasts = await session.until(measureCountdown(seconds))
  const counted = Math.min(seconds, Math.floor(lasts))
  return { seconds: counted, rest: lasts - counted }
}

async function awaitCamera(session: SessionRun) {
  const { sessionType, camera, getState } = session
  session.set({ stage: 'preparing' })
  const { shots, layout } = getState()
  const next = { sessionType, template: layout.template, taken: shots.length }
  if (!(await session.until(camera.getReady(next)))) throw new CameraProblem('the camera does not answer')
}

async function takePhoto(session: SessionRun) {
  session.set({ stage: 'capture' })
  if (readPreferences().screenFlash) await session.pause(FLASH_LEAD)
  const { takePhoto, takePreview = takePhoto } = session.camera
  // Guests look at their selfie, wherever the camera keeps its photos.
  return session.getState().choices.options ? takePreview() : takePhoto()
}

async function takeClip(session: SessionRun) {
  const { sessionType, camera } = session
  const preferences = readPreferences()
  const stop = await camera.startClip(getSound(preferences))
  if (!stop) return undefined
  // The end of the session ends the wait, too, so the camera always stops.
  await Promise.race([
    session.show('recording'),
    session.wait(1000 * getLongestClip(sessionType, session.getState().shots.length, preferences)),
  ])
  session.set({ stage: 'capture', still: undefined })
  // A camera that has stopped delivering gives no still.
  const still = Promise.race([takeStill(session), session.wait(ofDevice(LONGEST_STILL))])
  const [shot] = await Promise.all([stop(), still])
  return shot
}

/** Does what follows a shot. Answers false after the last one. */
async function leadsToNextShot(session: SessionRun) {
  const { sessionType } = session
  const due = countShotsDue(sessionType, session.getState().layout, readPreferences())
  const done: StepAfterShot[] = []
  session.choose({ accepted: undefined })
  for (;;) {
    const { shots, choices } = session.getState()
    const { backgrounds, options } = choices
    const taken = { sessionType, taken: shots.length, due, backgrounds: backgrounds.length, isSelfie: !!options }
    const step = stepAfterShot(taken, readPreferences(), done)
    if (!step) return shots.length < due
    await session.ask(step)
    if (session.getState().choices.accepted === false) {
      removeShots(shots.slice(-1))
      session.set({ shots: shots.slice(0, -1) })
      return true
    }
    done.push(step)
  }
}

function collectParams({ sessionType, options, getState }: SessionRun): ProcessParams {
  const { stage, shots, choices, layout } = getState()
  const { template, templatePrintableGif, backgroundURL } = layout
  if (!template) throw new Error('there is no template')
  return {
    ...collectShots(sessionType, shots),
    ...getFrames(sessionType, choices),
    sessionType,
    template,
    templatePrintableGif,
    backgroundURL,
    recordFromSettings: options.recordFromSettings,
    songJukebox: choices.songJukebox,
    isMosaic: choices.isMosaic,
    options: choices.options,
    // Whoever saw the camera's place again after a mirror's praise would pose once more.
    guestsInView: stage !== 'greatJob' && !!getLastPicture(sessionType, getState()),
  }
}

function collectShots(sessionType: SessionRun['sessionType'], shots: readonly Shot[]) {
  const none = { fileArray: null, originalVideo: null, clips: null }
  if (isPhotoType(sessionType)) return { ...none, fileArray: shots }
  const plan = getClipPlan(sessionType, readPreferences())
  // The event's owner may have given the plan up after the first clip.
  if (plan.length === 0 && shots.length < 2) return { ...none, originalVideo: shots[0] }
  return { ...none, clips: shots.map((shot, index) => ({ ...shot, adjustments: getAdjustments(plan[index] ?? {}) })) }
}

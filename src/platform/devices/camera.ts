// The booth's own camera. It opens only once, since that takes a USB camera up to a second: everybody who shows it
// borrows the same stream, and the format that was asked for last holds for all.
import { after, now, ofDevice, sleep } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { encodePicture } from '../workers/encoder.ts'
import { type CameraDevice, findCamera, type Side } from './cameraList.ts'

export type CameraFormat = {
  side: Side
  width: number
  height: number
  frameRate: number
}

/** What the camera shows. Its real size and rate may differ from the wanted ones. */
export type LiveCamera = {
  device: CameraDevice
  stream: MediaStream
  track: MediaStreamTrack
  format: CameraFormat
  width: number
  height: number
  /** Out of sight, for photos: the browser's own ways to a single picture sometimes never answer. */
  viewer: HTMLVideoElement
}

/** The next screen borrows the stream before the device has closed. */
const KEEP_OPEN = 5000
/** Some systems don't tell when a camera returns. */
const TRY_AGAIN = 2000
/** Guests push a loose cable back in. The booth's other camera, which looks elsewhere, serves only when they don't. */
const REPLACE_AFTER = 10_000
/** A camera that has stopped delivering gives no picture, and no error either. On a busy machine a picture takes seconds. */
const LONGEST_PICTURE = 10_000

let live: LiveCamera | undefined
const loans = new Set<{ format: CameraFormat }>()
const changes = createListeners()
let opening = false
let cancelWait = () => {}
let lastProblem = ''
/** The one that was pulled out. */
let lost = { name: '', side: '', until: 0 }
/** Another one has come, or come back, that serves this side from the next loan on. */
let isReplaced = false

/** The open camera; undefined while it opens, and while there is none. */
export const getCamera = () => live

/** Whether it was tried in vain to open one. */
export const isCameraAway = () => lastProblem !== ''

/** Calls the listener when the camera has opened, closed or not opened. Answers the function that removes it. */
export const onCamera = changes.add

/** Keeps the camera open in this format until the answered function is called. A missing one opens when it returns. */
export function borrowCamera(format: CameraFormat) {
  const loan = { format }
  loans.add(loan)
  follow()
  return () => {
    loans.delete(loan)
    follow()
  }
}

const isSame = (one: CameraFormat, other: CameraFormat) => JSON.stringify(one) === JSON.stringify(other)

/** Brings the device to what its borrowers want. One opening is under way at a time. */
async function follow() {
  cancelWait()
  if (opening) return
  const wanted = [...loans].at(-1)?.format
  if (!wanted) {
    cancelWait = after(KEEP_OPEN, close)
    return
  }
  if (live && !isReplaced && isSame(live.format, wanted)) return
  close()
  opening = true
  live = await open(wanted)
  opening = false
  changes.tell()
  if (live) follow()
  else cancelWait = after(TRY_AGAIN, follow)
}

async function open(format: CameraFormat): Promise<LiveCamera | undefined> {
  const { side, width, height, frameRate } = format
  isReplaced = false
  try {
    const device = await findCamera(side)
    if (!device) throw new Error('There is none')
    if (side === lost.side && device.name !== lost.name && now() < lost.until) throw new Error(`${lost.name} is gone`)
    const asked = navigator.mediaDevices.getUserMedia({
      video: {
        deviceId: device.id ? { exact: device.id } : undefined,
        width: { ideal: width },
        height: { ideal: height },
        frameRate: { ideal: frameRate },
        // Many deliver higher rates only for small pictures: the size goes first.
        advanced: [{ width, height }],
      },
    })
    const stream = await inTime(asked).catch((error) => {
      // One that comes too late would keep the camera from the next try.
      asked.then(stopTracks).catch(() => {})
      throw error
    })
    const [track] = stream.getVideoTracks() as [MediaStreamTrack]
    track.addEventListener('ended', () => {
      if (live?.stream !== stream) return
      debugLog('The camera is gone')
      lost = { name: device.name, side, until: now() + ofDevice(REPLACE_AFTER) }
      close()
      follow()
    })
    const viewer = document.createElement('video')
    viewer.muted = true
    viewer.srcObject = stream
    await inTime(viewer.play()).catch((error) => {
      track.stop()
      throw error
    })
    lastProblem = ''
    return { device, stream, track, format, width: viewer.videoWidth, height: viewer.videoHeight, viewer }
  } catch (error) {
    const problem = `The camera does not open. ${error}`
    if (problem !== lastProblem) debugLog(problem)
    lastProblem = problem
    return undefined
  }
}

function stopTracks(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop()
}

function close() {
  if (!live) return
  live.track.stop()
  live.viewer.srcObject = null
  live = undefined
  changes.tell()
}

if (typeof navigator !== 'undefined') {
  navigator.mediaDevices?.addEventListener('devicechange', async () => {
    const found = live && (await findCamera(live.format.side))
    if (live) isReplaced = found?.id !== live.device.id
    // Somebody waits for it.
    else if (loans.size > 0) follow()
  })
}

export type Shot = { picture: Blob; width: number; height: number }

/** The next picture of the camera as a JPEG in its full size, never mirrored. Undefined when there is none. */
export async function takePicture(): Promise<Shot | undefined> {
  if (!live) return undefined
  const camera = live
  const { viewer } = camera
  try {
    await inTime(new Promise((resolve) => viewer.requestVideoFrameCallback(resolve)))
    const { videoWidth: width, videoHeight: height } = viewer
    const canvas = new OffscreenCanvas(width, height)
    canvas.getContext('2d')?.drawImage(viewer, 0, 0)
    const picture = await encodePicture(canvas.transferToImageBitmap(), { type: 'image/jpeg', quality: 0.95 })
    return picture && { picture, width, height }
  } catch (error) {
    debugLog(`The camera gives no picture. ${error}`)
    openAnew(camera)
    return undefined
  }
}

/** It has stopped delivering. After that, it serves at least the next guests. */
function openAnew(camera: LiveCamera) {
  if (live !== camera) return
  close()
  follow()
}

/** The only film that plays everywhere and loses no pictures. Its sound still needs another form. */
const FILM = 'video/mp4;codecs=avc1.640028,opus'
const BITS_PER_PICTURE = 530_000

/** The encoder drops what it still has when it is stopped, but finishes it in a pause. On a busy machine it takes longer. */
const LAST_PICTURES = 50

/** Whether this machine can record films at all. */
export const canFilm = () => MediaRecorder.isTypeSupported(FILM)

/** A part comes every few seconds: to move a long film at its end would take as long as all that follows. */
const PART = 1000

export type Film = {
  silent: boolean
  width: number
  height: number
  /** Seconds that its parts have before it begins. */
  lead: number
  /** Seconds that it lasts, whatever a busy machine has lost of it. */
  length: number
}

const cuts = createListeners()

/** Calls the listener when the camera has gone while it was recorded. Only its sound goes on then. */
export const onFilmCut = cuts.add

/** What is said, free of echo and noise; or all that is heard: where music plays, cleaning would take that for an echo. */
export type Sound = 'voices' | 'music'

const soundOf = {
  voices: true,
  music: { echoCancellation: false, noiseSuppression: false, autoGainControl: false },
} satisfies Record<Sound, MediaStreamConstraints['audio']>

/** The last film has waited in vain for a microphone that was open and gave nothing. The next one does without. */
let isDeaf = false

/**
 * Begins to record what the camera shows, with sound where there is a microphone. `keep` gets the parts of the film, which
 * make one file. Answers once it films, with the function that ends it after its last part; undefined when no camera does.
 */
export async function recordFilm(hears: Sound, keep: (part: Blob) => void): Promise<(() => Promise<Film>) | undefined> {
  const sound = isDeaf
    ? undefined
    : await inTime(navigator.mediaDevices.getUserMedia({ audio: soundOf[hears] })).catch((error) =>
        debugLog(`The microphone does not open. ${error}`),
      )
  isDeaf = false
  const tracks = sound?.getTracks() ?? []
  if (!live) {
    for (const track of tracks) track.stop()
    return undefined
  }
  const camera = live
  const { track, width, height } = camera
  const recorder = new MediaRecorder(new MediaStream([track, ...tracks]), {
    mimeType: FILM,
    videoBitsPerSecond: BITS_PER_PICTURE * live.format.frameRate,
  })
  recorder.addEventListener('dataavailable', ({ data }) => data.size > 0 && keep(data))
  // It also ends by itself, when the camera is pulled out and there is no microphone.
  const ended = new Promise((resolve) => recorder.addEventListener('stop', resolve))
  // Told when the encoder has finished the first picture, for which that of a busy machine takes a second. It keeps three
  // more meanwhile and loses the others: a film that began here would first stand still, and a short one would be over.
  const begun = new Promise((resolve) => recorder.addEventListener('start', resolve))
  const asked = performance.now()
  let delivers = false
  camera.viewer.requestVideoFrameCallback(() => {
    delivers = true
  })
  recorder.start(PART)
  const isFilming = await inTime(Promise.race([begun, ended])).then(
    () => live?.track === track,
    () => false,
  )
  async function end() {
    if (recorder.state !== 'inactive') recorder.stop()
    for (const track of tracks) track.stop()
    await ended
  }
  if (!isFilming) {
    await end()
    if (sound && delivers && live === camera) isDeaf = true
    else openAnew(camera)
    return undefined
  }
  const filming = performance.now()
  const lead = filming - asked
  const stopWatching = changes.add(() => live?.track !== track && cuts.tell())
  return async () => {
    stopWatching()
    const length = performance.now() - filming
    if (recorder.state === 'recording') {
      recorder.pause()
      // It took twice as long to begin.
      await sleep(ofDevice(Math.max(LAST_PICTURES, lead / 2)))
    }
    await end()
    return { silent: !sound, width, height, lead: lead / 1000, length: length / 1000 }
  }
}

const inTime = <Value>(answer: Promise<Value>) =>
  new Promise<Value>((resolve, reject) => {
    const cancel = after(ofDevice(LONGEST_PICTURE), () => reject(new Error('It took too long')))
    answer.then(resolve, reject).finally(cancel)
  })

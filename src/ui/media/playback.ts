import lottie, { type AnimationItem } from 'lottie-web/build/player/lottie_light'
import { after, now, ofDevice } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readDocument } from '../../platform/documents.ts'
import { getKept } from './atHand.ts'
import { type LottieDocument, prepare } from './prepare.ts'

type Settings = {
  loop: boolean
  cover: boolean
  /** Called once, when the first frame is there or none will ever be. */
  onReady: () => void
  /** Called once for each play that doesn't go on for ever; `cancelled` when something else ended it. */
  onFinish: (cancelled: boolean) => void
}

/** A file that takes longer to arrive can't be played. */
const ARRIVAL = 5000
/** Guests wait no longer for an animation to end, whatever its file says. */
const LONGEST = 120_000
/** The last frame is drawn just before the end, where layers already stop. */
const LAST = 0.01

/**
 * One document in one place on the screen. It follows the application's clock, so an animation ends on time even where
 * nothing is drawn, and every play of a document that is broken or missing ends too.
 */
export class Playback {
  private readonly place: HTMLElement
  private readonly settings: Settings
  /** Stays in sight until this one can be seen. */
  private before: Playback | null
  private readonly closed = new AbortController()
  private animation: AnimationItem | undefined
  private broken = false
  /** The document's own frames, and the one that shows. */
  private first = 0
  private last = 0
  private rate = 1
  private frame = 0
  /** The play under way, or waiting for its document. */
  private range: { from?: number; to?: number } | undefined
  private cancelEnd = () => {}
  private drawing = 0

  constructor(place: HTMLElement, source: LottieDocument | string, settings: Settings, before: Playback | null = null) {
    this.place = place
    this.settings = settings
    this.before = before
    if (typeof source === 'string') this.load(source)
    else this.open(source, 'a document')
  }

  /** From the frame that shows, or the first after the end; or from one frame of the document to another. */
  play(from?: number, to?: number) {
    this.pause()
    this.range = { from, to }
    if (this.animation || this.broken) this.start()
  }

  pause() {
    if (!this.range) return
    this.stop()
    this.settings.onFinish(true)
  }

  reset() {
    this.pause()
    this.show(this.first)
  }

  showAt(milliseconds: number) {
    this.pause()
    this.show(this.first + ((milliseconds * this.rate) % (this.last - this.first)))
  }

  /** Nothing more comes of it. The frame that shows stays until it is closed. */
  leave() {
    this.closed.abort()
    this.stop()
  }

  close() {
    this.leave()
    this.closeBefore()
    this.animation?.destroy()
  }

  private closeBefore() {
    this.before?.close()
    this.before = null
  }

  private async load(path: string) {
    const cancelLimit = after(ofDevice(ARRIVAL), () => this.fail(path, 'it took too long to arrive'))
    const document = getKept(path) ?? (await readDocument(path, this.closed.signal))
    cancelLimit()
    if (!this.closed.signal.aborted && !this.broken) this.open(document as LottieDocument, path)
  }

  private open(source: LottieDocument, name: string) {
    try {
      const { document, shadows } = prepare(source)
      // The library empties the place of what it closes.
      this.closeBefore()
      this.animation = lottie.loadAnimation({
        container: this.place,
        loop: false,
        autoplay: false,
        animationData: document,
        rendererSettings: { preserveAspectRatio: this.settings.cover ? 'xMidYMid slice' : 'xMidYMid meet' },
      })
      // The library measures each font with two marks in the page's body, and forgets them there.
      for (const { monoCase, sansCase } of this.animation.renderer.globalData?.fontManager?.fonts ?? []) {
        monoCase?.parent.remove()
        sansCase?.parent.remove()
      }
      for (const [name, filter] of shadows) {
        for (const layer of this.place.querySelectorAll<SVGElement>(`.${name}`)) layer.style.filter = filter
      }
      this.first = this.frame = document.ip
      this.last = document.op
      this.rate = document.fr / 1000
    } catch (error) {
      return this.fail(name, error)
    }
    if (!this.animation.isLoaded || !(this.last > this.first && this.rate > 0)) {
      return this.fail(name, 'it is no animation')
    }
    if (this.range) this.start()
    this.settings.onReady()
  }

  private fail(name: string, reason: unknown) {
    debugLog(`Animation can't be played: ${name}. Error: ${reason}`)
    this.broken = true
    this.closeBefore()
    this.animation?.destroy()
    this.animation = undefined
    if (this.range) this.start()
    this.settings.onReady()
  }

  private start() {
    const { from = this.frame < this.last - LAST ? this.frame : this.first, to = this.last } = this.range ?? {}
    const begin = Math.max(from, this.first)
    const end = Math.min(to, this.last)
    const length = end - begin
    if (this.broken || length <= 0) {
      this.cancelEnd = after(0, () => this.finish(end))
      return
    }

    const again = this.range?.from === undefined ? this.first : begin
    const began = now()
    const draw = () => {
      const reached = begin + (now() - began) * this.rate
      this.frame = reached < end ? reached : this.settings.loop ? again + ((reached - end) % (end - again)) : end
      // What a hidden screen plays costs nothing.
      if (this.place.checkVisibility({ visibilityProperty: true })) this.show(this.frame)
      this.drawing = requestAnimationFrame(draw)
    }
    draw()
    if (!this.settings.loop) this.cancelEnd = after(Math.min(length / this.rate, LONGEST), () => this.finish(end))
  }

  private finish(end: number) {
    this.stop()
    this.show(end)
    this.settings.onFinish(false)
  }

  private stop() {
    this.range = undefined
    this.cancelEnd()
    cancelAnimationFrame(this.drawing)
  }

  private show(frame: number) {
    this.frame = frame
    this.animation?.goToAndStop(Math.min(frame, this.last - LAST) - this.animation.firstFrame, true)
  }
}

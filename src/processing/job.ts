// What a run gives to the flow that makes its result.
import type { Preferences } from '../core/preferences.ts'
import type { Message } from '../i18n/i18n.ts'
import type { FinishedResult } from '../queue/results.ts'
import type { ProcessParams } from './params.ts'
import type { Photo } from './photo/layers.ts'

export type Job = {
  readonly params: ProcessParams
  /** As they were when it began. */
  readonly preferences: Readonly<Preferences>
  /** The result's name, and the place in the gallery where its file must stand in the end, as a whole. */
  readonly fileName: string
  readonly mediaPath: string
  /** For files on the way to the result: they go with the guest. */
  readonly folder: string
  /** Ends as soon as nobody waits any more. */
  readonly signal: AbortSignal
  /** Tells the guests what is being done, with a picture of what it leads to. */
  say(status: Message, goal?: string): void
  /** Counts the waiting time anew, for work that takes longer. */
  allow(milliseconds: number): void
  /** Does what the result can do without: guests who stop waiting end only this, and then it has no answer. */
  attempt<Result>(work: (signal: AbortSignal) => Promise<Result>): Promise<Result | undefined>
  /** Another file that belongs to the result. Tell it before the file is there, so that no crash loses it. */
  add(files: Pick<FinishedResult, 'printableGifPath' | 'mosaicPath' | 'mosaicPosition'>): Promise<void>
}

/** A way from capture to result: answers how to make one of this capture, or nothing when that is another's work. */
export type Flow = (params: ProcessParams) => ((job: Job) => Promise<boolean>) | undefined

/** Makes other photos of the photos. Nothing, or an exception, leaves them as they were. */
export type Step = (photos: readonly Photo[], job: Job) => Promise<readonly Photo[] | undefined>

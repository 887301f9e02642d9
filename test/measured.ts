// What the files in bench/ share.
import type { Page } from 'playwright-core'

export const ROUNDS = 5
/** What most booths have. */
export const display = { width: 1080, height: 1920 }

/** The milliseconds that something may take. A name allows it twice the time of that, or so many times. */
export type Goal<What = string> = number | What | [What, number] | undefined

export type Note<What = string> = (what: What, milliseconds: number) => void

/** What a file in bench/ exports by default: all that it measures, with its goals, and how. */
export const measured = <What extends string>(
  goals: { [Each in What]: Goal<NoInfer<What>> },
  measure: (note: Note<What>) => Promise<void>,
) => ({ goals, measure })

/** Runs in the page, before its own scripts. */
export function markClicks() {
  addEventListener('click', ({ timeStamp }) => performance.mark('since', { startTime: timeStamp }), true)
}

/** How long it took from the last mark, or else from the page's opening, until people see what the selector finds. */
export const untilDrawn = (page: Page, selector: string) =>
  page.evaluate(async (selector) => {
    const nextFrame = () => new Promise(requestAnimationFrame)
    let found = document.querySelector(selector)
    for (; !found; found = document.querySelector(selector)) await nextFrame()
    if (found instanceof HTMLImageElement) await found.decode()
    if (found instanceof HTMLVideoElement) {
      const video = found
      await new Promise((resolve) => video.requestVideoFrameCallback(resolve))
    }
    await nextFrame()
    const since = performance.getEntriesByName('since').at(-1)?.startTime ?? 0
    return performance.mark('drawn').startTime - since
  }, selector)

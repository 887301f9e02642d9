import { setTimeout as wait } from 'node:timers/promises'

/** How a service fails, until it is told otherwise. */
export type Failure = {
  /** It answers with this status. */
  status?: number
  /** Its answer takes so many milliseconds longer. */
  delay?: number
  /** Its answer waits until the service is told otherwise. */
  held?: boolean
  /** It never answers. */
  silent?: boolean
  /** Its answer breaks off halfway. */
  torn?: boolean
  /** Only for calls whose method and path hold this text, such as "POST /events". */
  only?: string
  /** Only for so many calls. */
  times?: number
  /** It does what it was asked before it fails, as when an answer is lost on its way. */
  afterwards?: boolean
}

export function createFailures() {
  let failure: Failure = {}
  let held: (() => void)[] = []
  const waiting: (() => void)[] = []
  return {
    current: () => failure,
    /** Settles as soon as an answer is held. */
    untilHeld: () => new Promise<void>((resolve) => (held.length ? resolve() : waiting.push(resolve))),
    set(next: Failure) {
      failure = next
      for (const goOn of held) goOn()
      held = []
    },

    /** Answers a call as the service would, or fails. Undefined stands for silence. */
    async apply(call: string, answer: () => Promise<Response>) {
      if (failure.times === 0 || !call.includes(failure.only ?? '')) return answer()
      if (failure.times) failure = { ...failure, times: failure.times - 1 }
      const { status, delay = 0, silent, torn, afterwards } = failure
      const told = failure.held && new Promise<void>((resolve) => held.push(resolve))
      if (told) for (const hear of waiting.splice(0)) hear()
      const lost = afterwards ? await answer() : undefined
      await (told ?? wait(delay))
      if (silent) return undefined
      if (status) return Response.json({ message: 'This service was told to fail.' }, { status })
      return torn ? tear(lost ?? (await answer())) : (lost ?? answer())
    },
  }
}

/** No fault: the answer was to end like this. */
export const brokenOff = new Error('told to break off')

async function tear(answer: Response) {
  const content = new Uint8Array(await answer.arrayBuffer())
  const half = new ReadableStream({
    start: (stream) => stream.enqueue(content.subarray(0, content.length / 2)),
    pull: (stream) => stream.error(brokenOff),
  })
  return new Response(half, { status: answer.status, headers: answer.headers })
}

import type { JobEnd } from './ai/jobs.ts'
import type { Sent } from './calls.ts'
import type { Failure } from './failures.ts'

/** For tests: looks into the local services at an address, and makes them fail. */
export function controlCloud(address: string) {
  async function ask(path: string, options?: RequestInit) {
    const answer = await fetch(`${address}/control/${path}`, options)
    if (!answer.ok) throw new Error(`${path}: ${answer.status}`)
    return answer
  }
  return {
    address,
    /** What a service was sent, oldest first. */
    calls: async (service: string) => (await (await ask(`${service}/calls`)).json()) as Sent[],
    forget: (service: string) => ask(`${service}/calls`, { method: 'DELETE' }),
    fail: (service: string, failure: Failure) =>
      ask(`${service}/failure`, { method: 'PUT', body: JSON.stringify(failure) }),
    /** How many milliseconds after the backend's answer booths hear of a change; below 0, before it. */
    echoAfter: (delay: number) => fetch(`${address}/events/echo`, { method: 'POST', body: String(delay) }),
    /** How many milliseconds longer the AI service's next jobs take than the painting, or how else they end. */
    endJobs: (end: JobEnd) =>
      fetch(`${address}/ai/jobs`, { method: 'POST', mode: 'no-cors', body: new URLSearchParams({ end: String(end) }) }),
    /** Changes settings of an event as people do on its page. Pages of tests may ask for it, but not read the answer. */
    changeSettings: (event: number | string, settings: Record<string, string>) =>
      fetch(`${address}/events/settings/${event}`, {
        method: 'POST',
        mode: 'no-cors',
        body: new URLSearchParams(settings),
      }),
    /** Answers the short code of a booth that signs in to Google Drive, as its operator does on a phone. */
    answerGoogle: (code: string, decision: 'allow' | 'refuse') =>
      fetch(`${address}/google/device`, {
        method: 'POST',
        mode: 'no-cors',
        body: new URLSearchParams({ code, decision }),
      }),
    /** Waits until a call has come whose answer the service holds: one that comes after its mend isn't held. */
    untilHeld: (service: string) => ask(`${service}/held`),
    mend: (service: string) => ask(`${service}/failure`, { method: 'PUT', body: '{}' }),
  }
}

// How the print box is spoken to: each command is a line of text, each answer a JSON object.
import { ofDevice, sleep } from '../../core/clock.ts'
import { QUENVAR_COMMAND_NAMES, QUENVAR_COMMAND_PAPERS } from '../../core/printers.ts'
import { config } from '../../platform/config.ts'
import { connectTo } from '../../platform/devices/tcp.ts'

const LONGEST_CONNECT = 10_000
const LONGEST_ANSWER = 15_000

type Failure = { ok: false; reason: string }
export type Printers = { names: string[]; sizes: string[] }

export type PrintBox = ReturnType<typeof openPrintBox>

export function openPrintBox(host: string) {
  // What the box says without being asked is for nobody.
  let hear = (_text: string) => {}
  const device = { host, port: Number(config.QUENVAR_PORT), patience: LONGEST_CONNECT }
  const { ended, ...connection } = connectTo(device, (text) => hear(text))
  const end = ended.then((done) => ({ reason: done.ok ? 'The connection ended.' : done.reason }))

  /** Only one at a time: what comes meanwhile is taken for its answer. */
  async function ask<Fields extends object>(command: string): Promise<({ ok: true } & Partial<Fields>) | Failure> {
    let heard = ''
    const answer = new Promise<{ text: string }>((resolve) => {
      hear = (more) => {
        heard += more
        const text = findObject(heard)
        if (text) resolve({ text })
      }
    })
    connection.sendText(`${command}\n`)
    const outcome = await Promise.race([answer, end, sleep(ofDevice(LONGEST_ANSWER))])
    hear = () => {}
    // Another device may be at this address, and its first words tell which.
    const fail = (reason: string): Failure => ({
      ok: false,
      reason: heard ? `${reason} Received: ${JSON.stringify(heard.slice(0, 100))}` : reason,
    })
    if (!outcome) return fail(`Command timed out after 15 seconds: ${command}`)
    if ('reason' in outcome) return fail(outcome.reason)
    try {
      return { ...JSON.parse(outcome.text), ok: true }
    } catch (error) {
      const { message } = error as Error
      return { ok: false, reason: `Failed to parse JSON: ${message}. Received: "${outcome.text}"` }
    }
  }

  return {
    ...connection,
    ended,
    ask,

    /** The names of its printers, and the papers that they take. */
    async readPrinters(): Promise<({ ok: true } & Printers) | Failure> {
      const printers = await ask<{ data: { names?: string[] } }>(QUENVAR_COMMAND_NAMES)
      if (!printers.ok) return printers
      const names = printers.data?.names
      if (!Array.isArray(names) || names.length === 0)
        return { ok: false, reason: 'Invalid or empty printer list received.' }
      const chosen = JSON.stringify(names.join())
      const papers = await ask<{ data: { sizes?: string[] } }>(`${QUENVAR_COMMAND_PAPERS} {"printerName": ${chosen}}`)
      if (!papers.ok) return papers
      const sizes = papers.data?.sizes
      return { ok: true, names, sizes: Array.isArray(sizes) ? sizes : [] }
    },
  }
}

/** The first JSON object in a text that is still arriving. Braces inside its texts don't count. */
function findObject(text: string) {
  const object = text.slice(text.search(/\{|$/))
  let depth = 0
  for (const { 0: found, index } of object.matchAll(/"(?:\\.|[^"\\])*(?:"|\\?$)|[{}]/gs)) {
    if (found === '{') depth++
    if (found === '}' && --depth === 0) return object.slice(0, index + 1)
  }
  return undefined
}

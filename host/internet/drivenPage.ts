// Somebody else's web page that the booth has to drive. A frame would forbid that, and passed on by this host the page would
// have the booth's own rights. So it gets a Chromium of its own.
import { once } from 'node:events'
import type { Paths } from '../paths.ts'
import type { Done } from '../results.ts'
import { startDrivenChromium } from './drivenChromium.ts'

/** The script sees the page's elements from there, and the page's own scripts can't call what it calls. */
const world = 'booth'

export type OnReport = (text: string) => void

export type DrivenPage = {
  call: <Result>(method: string, params?: object) => Promise<Result>
  events: ReturnType<typeof startDrivenChromium>['events']
}

type Preparation = {
  flags?: string[]
  /** Comes before the address is loaded. */
  prepare?: (page: DrivenPage) => Promise<unknown>
}

export const createDrivenPage = (paths: Paths, left: AbortSignal) => {
  let last = new AbortController()

  return {
    /**
     * Opens the page and runs the script: before the page's own ones, and again in each document that it leads to. Every text
     * that the script gives to `report` is passed on. Lasts until `close` or the next call, or until the page fails.
     */
    open: (address: string, script: string, onReport: OnReport, preparation: Preparation = {}): Promise<Done> => {
      last.abort()
      last = new AbortController()
      const end = AbortSignal.any([left, last.signal])
      return paths.attempt(async () => {
        if (!/^https?:/i.test(address)) throw new Error('no web address')
        end.throwIfAborted()
        await paths.withUnfinished((profile) => show(profile, end, address, script, onReport, preparation))
      })
    },

    close: () => last.abort(),
  }
}

async function show(
  profile: string,
  end: AbortSignal,
  address: string,
  script: string,
  onReport: OnReport,
  { flags, prepare }: Preparation,
) {
  const chromium = startDrivenChromium(profile, flags)
  const fails = async () => {
    const page = await attach(chromium)
    await addScript(page, script, onReport)
    await prepare?.(page)
    return load(page, address)
  }
  const reason = async () => {
    throw new Error(await Promise.race([chromium.ended, fails()]))
  }
  try {
    await Promise.race([once(end, 'abort'), reason()])
  } finally {
    await chromium.end()
  }
}

async function attach({ call, events }: ReturnType<typeof startDrivenChromium>): Promise<DrivenPage> {
  const { targetInfos } = await call<{ targetInfos: { type: string; targetId: string }[] }>('Target.getTargets')
  const targetId = targetInfos.find(({ type }) => type === 'page')?.targetId
  const { sessionId } = await call<{ sessionId: string }>('Target.attachToTarget', { targetId, flatten: true })
  return { call: (method, params) => call(method, params, sessionId), events }
}

async function addScript({ call, events }: DrivenPage, script: string, onReport: OnReport) {
  events.on('Runtime.bindingCalled', ({ payload }) => onReport(payload))
  for (const domain of ['Page', 'Runtime', 'Inspector']) await call(`${domain}.enable`)
  await call('Runtime.addBinding', { name: 'report', executionContextName: world })
  // The frames in the page are others' again.
  const source = `if (top === self) { ${script} }`
  await call('Page.addScriptToEvaluateOnNewDocument', { source, worldName: world })
}

/** Answers why the page can't go on. */
async function load({ call, events }: DrivenPage, address: string) {
  const crash = once(events, 'Inspector.targetCrashed')
  // Until somebody answers, the page stands still. It may have closed the question itself by then.
  events.on('Page.javascriptDialogOpening', ({ type }) => {
    call('Page.handleJavaScriptDialog', { accept: type === 'beforeunload' }).catch(() => {})
  })
  const { errorText } = await call<{ errorText?: string }>('Page.navigate', { url: address })
  if (errorText) return errorText
  await crash
  return 'the page has crashed'
}

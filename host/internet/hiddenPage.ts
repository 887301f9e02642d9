// Somebody else's web page that nobody sees, and that a script of the booth's drives. A frame would forbid that, and passed on
// by this host the page would have the booth's own rights. So it gets a Chromium of its own.
import { once } from 'node:events'
import type { Paths } from '../paths.ts'
import type { Done } from '../results.ts'
import { startDrivenChromium } from './drivenChromium.ts'

/** The script sees the page's elements from there, and the page's own scripts can't call what it calls. */
const world = 'booth'

type OnReport = (text: string) => void

export const createHiddenPage = (paths: Paths, left: AbortSignal) => {
  let last = new AbortController()

  return {
    /**
     * Opens the page and runs the script: before the page's own ones, and again in each document that it leads to. Every text
     * that the script gives to `report` is passed on. Lasts until `close` or the next call, or until the page fails.
     */
    drive: (address: string, script: string, onReport: OnReport): Promise<Done> => {
      last.abort()
      last = new AbortController()
      const end = AbortSignal.any([left, last.signal])
      return paths.attempt(async () => {
        if (!/^https?:/i.test(address)) throw new Error('no web address')
        end.throwIfAborted()
        await paths.withUnfinished((profile) => show(profile, end, address, script, onReport))
      })
    },

    close: () => last.abort(),
  }
}

async function show(profile: string, end: AbortSignal, address: string, script: string, onReport: OnReport) {
  const chromium = startDrivenChromium(profile)
  const fails = async () => {
    throw new Error(await Promise.race([chromium.ended, openPage(chromium, address, script, onReport)]))
  }
  try {
    await Promise.race([once(end, 'abort'), fails()])
  } finally {
    await chromium.end()
  }
}

/** Answers why the page can't go on. */
async function openPage(
  { call, events }: ReturnType<typeof startDrivenChromium>,
  address: string,
  script: string,
  onReport: OnReport,
) {
  const { targetInfos } = await call<{ targetInfos: { type: string; targetId: string }[] }>('Target.getTargets')
  const targetId = targetInfos.find(({ type }) => type === 'page')?.targetId
  const { sessionId } = await call<{ sessionId: string }>('Target.attachToTarget', { targetId, flatten: true })
  const inPage = <Result>(method: string, params?: object) => call<Result>(method, params, sessionId)

  const crash = once(events, 'Inspector.targetCrashed')
  events.on('Runtime.bindingCalled', ({ payload }) => onReport(payload))
  // Until somebody answers, the page stands still. It may have closed the question itself by then.
  events.on('Page.javascriptDialogOpening', () => {
    inPage('Page.handleJavaScriptDialog', { accept: false }).catch(() => {})
  })
  for (const domain of ['Page', 'Runtime', 'Inspector']) await inPage(`${domain}.enable`)
  await inPage('Runtime.addBinding', { name: 'report', executionContextName: world })
  // The frames in the page are others' again.
  const source = `if (top === self) { ${script} }`
  await inPage('Page.addScriptToEvaluateOnNewDocument', { source, worldName: world })
  const { errorText } = await inPage<{ errorText?: string }>('Page.navigate', { url: address })
  if (errorText) return errorText
  await crash
  return 'the page has crashed'
}

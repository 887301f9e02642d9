import type { Done } from '../../../host/results.ts'
import { ask, gone, host } from '../host.ts'

/**
 * Opens somebody else's web page where nobody sees it, and runs a script in it: before the page's own ones, and again in each
 * document that it leads to. The script has `report`, which hands a text to `onReport`. One page at a time, until the signal:
 * an answer before that says why the page can't go on.
 */
export async function driveHiddenPage(
  address: string,
  script: string,
  onReport: (text: string) => void,
  signal: AbortSignal,
): Promise<Done> {
  if (signal.aborted) return { ok: true }
  const close = () => void ask(() => host.hiddenPage.close(), undefined)
  signal.addEventListener('abort', close)
  const done = await ask(() => host.hiddenPage.drive(address, script, onReport), gone)
  signal.removeEventListener('abort', close)
  return done
}

import { useEffect, useRef, useState } from 'react'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import { showBanner } from '../../../shell/banner.ts'
import { logError } from '../../../shell/errors.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'

/** Works until it is done, or the page has been left. Answers what went wrong. */
type Tool = (say: (status: TextKey) => void, signal: AbortSignal) => Promise<TextKey | undefined>

export const tell = (text: TextKey, kind: 'success' | 'error') => showBanner(text, kind, 3000)

/** Follows one tool at a time, and tells what became of it. The page draws `notice`. */
export function useTool() {
  const { t } = useTranslation()
  const [status, setStatus] = useState<TextKey>()
  const leave = useRef(() => {})
  useEffect(() => () => leave.current(), [])

  async function use(tool: Tool, success?: TextKey) {
    const end = new AbortController()
    leave.current = () => end.abort()
    setStatus('SETTINGS_MOSAIC_PREVIEW_DOWNLOAD_GEN')
    const problem = await tool(setStatus, end.signal).catch((error): TextKey => {
      logError(error)
      return 'ERROR_GENERIC'
    })
    setStatus(undefined)
    if (problem) tell(problem, 'error')
    else if (success) tell(success, 'success')
  }

  const notice = <LoaderSheet modeless show={!!status} title={status && t(status)} />
  return { use, isBusy: !!status, notice }
}

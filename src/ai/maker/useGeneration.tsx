import { useEffect, useState } from 'react'
import { fetchPicture } from '../../core/internet/aiService.ts'
import type { UploadResult } from '../../event/uploads/fileSettings.ts'
import { type Message, type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { externalCache, remove } from '../../platform/files.ts'
import { isConnected } from '../../platform/internet/network.ts'
import { useUpload } from '../../settings/files/useUpload.tsx'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'

/** Answers the picture's address, or none when the service can't make it. */
type Make = (signal: AbortSignal) => Promise<string | undefined>

/**
 * A picture that the AI service makes for an operator, who may then add it to the event. Its file lies in the cache until the
 * next one takes its place, or the page is left. `adding` is what operators read while it is stored. The page draws `sheets`.
 */
export function useGeneration(adding: TextKey) {
  const { t } = useTranslation()
  const [picture, setPicture] = useState('')
  const [isNew, setNew] = useState(false)
  const [sheet, setSheet] = useState<'busy' | 'failed' | 'offline' | undefined>(isConnected() ? undefined : 'offline')
  const { notice, follow } = useUpload(adding)
  const { own, replace } = useOwnFile()
  const close = () => setSheet(undefined)

  function drop() {
    replace('')
    setPicture('')
    setNew(false)
  }

  /** Answers whether there is a new picture. */
  async function generate(make: Make) {
    hideKeyboard()
    drop()
    setSheet('busy')
    const { signal } = own.page
    const address = await make(signal)
    const file =
      address && !signal.aborted ? await fetchPicture(address, `${externalCache}/made`, 'Cannot download AI Image') : ''
    if (signal.aborted) {
      if (file) remove(file)
      return false
    }
    replace(file)
    setPicture(file)
    setNew(!!file)
    setSheet(file ? undefined : 'failed')
    return !!file
  }

  /** One that could not be stored can be added again. */
  async function add(upload: Promise<UploadResult | undefined>, success: Message) {
    setNew(false)
    own.use = upload
    if (!(await follow(upload, success))) setNew(true)
  }

  const sheets = (
    <>
      <LoaderSheet title={`${t('PHOTO_AI_GENERATING_FILE')}...`} show={sheet === 'busy'} />
      <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show={sheet === 'offline'} onClose={close} />
      <ErrorSheet text={t('SETTINGS_AI_ERROR_PROMPT')} show={sheet === 'failed'} onClose={close} />
      {notice}
    </>
  )
  return { picture, isNew, isBusy: sheet === 'busy', generate, add, drop, sheets }
}

/** The one file that the page has made. It goes with the page, but not while it is on its way to the event. */
function useOwnFile() {
  const [own] = useState(() => ({ file: '', use: Promise.resolve() as Promise<unknown>, page: new AbortController() }))

  function replace(file: string) {
    const old = own.file
    own.file = file
    if (old) own.use.catch(() => {}).then(() => remove(old))
  }
  useEffect(() => {
    own.page = new AbortController()
    return () => {
      own.page.abort()
      replace('')
    }
  }, [])
  return { own, replace }
}

import { useState } from 'react'
import { FileUploadError, isStored, type UploadResult } from '../../event/uploads/fileSettings.ts'
import { type Message, type TextKey, t, useTranslation } from '../../i18n/i18n.ts'
import { type BannerKind, showBanner } from '../../shell/banner.ts'
import { logError } from '../../shell/errors.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'

/**
 * For pages that store files without a `FileEditor`. `follow` shows a notice until they are stored, which can't be closed,
 * and then a banner with what became of them, also when the page was left meanwhile. It answers whether they are stored. The
 * page draws `notice`, and may give it another title. A `success` of null has no banner: the page shows it.
 */
export function useUpload(work: TextKey = 'UPLOADING_FILE') {
  const { t } = useTranslation()
  const [busy, setBusy] = useState(false)

  async function follow(upload: Promise<UploadResult | undefined>, success?: Message | null, failure?: Message) {
    setBusy(true)
    const result = await upload.catch(fail)
    setBusy(false)
    const [message, kind] = result ? describe(result, success, failure) : []
    if (message) showBanner(message, kind)
    return kind === 'success'
  }

  const title = `${t(work)}...`
  const notice = <LoaderSheet title={title} show={busy} />
  return { notice, follow }
}

function fail(error: unknown): UploadResult {
  logError(error)
  return { ok: false, text: FileUploadError.NONE }
}

function describe(
  result: UploadResult,
  success: Message | null = 'UPLOADING_FILE_SUCCESS',
  failure: Message = 'UPLOADING_FILE_ERROR',
): [Message | null, BannerKind] {
  if (isStored(result)) return [success, 'success']
  if (result.ok || result.text !== FileUploadError.SIZE || !result.value) return [failure, 'error']
  return [{ text: `${t('UPLOADING_FILE_ERROR_SIZE')}${result.value} ${t('MEGABYTE')}` }, 'error']
}

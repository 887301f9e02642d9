import { useEffect, useState } from 'react'
import { useEvent } from '../../../core/events.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { DownloadSheets, type DownloadStep } from '../../../ui/sheet/DownloadSheets.tsx'
import { checkIfAssetsExist, downloadFiles } from '../gallery.ts'

/** Offers to fetch the gallery where it is missing, and shows how that ends, also when another screen has begun it. */
export function GalleryDownload({ onArrival }: { onArrival: () => void }) {
  const { t } = useTranslation()
  const [step, setStep] = useState<DownloadStep>()

  useEffect(() => {
    checkIfAssetsExist().then((isThere) => setStep((now) => now ?? (isThere ? undefined : 'question')))
  }, [])

  useEvent('downloadFilesProgress', (progress) => {
    if (progress === 100) onArrival()
    setStep(progress === 100 ? undefined : progress === null ? 'failure' : 'loading')
  })

  function download() {
    // One that is under way already may have nothing to tell for long.
    setStep('loading')
    downloadFiles()
  }

  return (
    <DownloadSheets
      step={step}
      title={t('SETTING_PHOTO_BG_MODAL_QUESTION')}
      value={t('SETTING_PHOTO_BG_MODAL_TEXT')}
      modeless
      onDownload={download}
      onClose={() => setStep(undefined)}
    />
  )
}

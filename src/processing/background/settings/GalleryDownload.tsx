import { useEffect, useState } from 'react'
import { useEvent } from '../../../core/events.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { checkIfAssetsExist, downloadFiles } from '../gallery.ts'

type Step = 'question' | 'loading' | 'failure'

/** Offers to fetch the gallery where it is missing, and shows how that ends, also when another screen has begun it. */
export function GalleryDownload({ onArrival }: { onArrival: () => void }) {
  const { t } = useTranslation()
  const [step, setStep] = useState<Step>()
  const close = () => setStep(undefined)

  useEffect(() => {
    checkIfAssetsExist().then((isThere) => setStep((now) => now ?? (isThere ? undefined : 'question')))
  }, [])

  useEvent('downloadFilesProgress', (progress) => {
    if (progress === 100) onArrival()
    setStep(progress === 100 ? undefined : progress === null ? 'failure' : 'loading')
  })

  return (
    <>
      <SettingsBottomSheet
        alert
        title={t('SETTING_PHOTO_BG_MODAL_QUESTION')}
        value={t('SETTING_PHOTO_BG_MODAL_TEXT')}
        buttonText={t('BTN_DOWNLOAD')}
        show={step === 'question'}
        onClose={close}
        onConfirm={() => {
          // One that is under way already may have nothing to tell for long.
          setStep('loading')
          downloadFiles()
        }}
      />
      {/* It may take minutes, in which the way back stays open: the download goes on without this page. */}
      <SettingsBottomSheet
        loader
        modeless
        disableClose
        title={`${t('EXTERNAL_SCREEN_DOWNLOADING_FILES')}...`}
        show={step === 'loading'}
        onClose={() => {}}
      />
      <SettingsBottomSheet
        infoWindow
        title={t('ALERT_ERROR')}
        value={t('ALERT_DOWNLOAD_NOT_POSSIBLE')}
        infoButtons={[{ title: t('BTN_OK'), onPress: close }]}
        show={step === 'failure'}
        onClose={close}
      />
    </>
  )
}

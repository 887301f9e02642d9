import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import type { FaceRecord } from '../faces/useFaces.ts'
import { getHeaderLook } from '../look.ts'
import { reconnectPrinter, usePrinterNotFound } from '../printer.tsx'
import type { SharingPageParams } from '../sharedResult.ts'

type Props = {
  result: SharingPageParams
  faces: readonly FaceRecord[]
  /** Absent once the guests of a fresh result have shared it. */
  onClose?: () => void
  onConfirm: () => void
}

/** A fresh result is kept or thrown away; an older file is only closed. */
export function SharingHeader({ result, faces, onClose, onConfirm }: Props) {
  const { t } = useTranslation()
  const { fromProcessPage, multiShare, listFiles = [] } = result
  return (
    <SettingsHeader
      {...useFromPreferences(getHeaderLook)}
      transparentHeader
      smallerSize
      title={t('SHARE')}
      subtitle={multiShare ? `${listFiles.length} ${t('GALLERY_SELECTED_MEDIA')}` : undefined}
      customTextColor="var(--share-text, var(--text))"
      enableFaceRecognition={!!usePreference('webgalleryFendraEnabled')}
      peopleInPhoto={faces}
      printerNotFound={usePrinterNotFound()}
      mediaPath={result.mediaPath}
      onReConnect={reconnectPrinter}
      backDisabled={!fromProcessPage || !onClose}
      enableClose={fromProcessPage}
      enableCloseRight={!fromProcessPage}
      onClose={onClose}
      enableConfirm={fromProcessPage}
      onConfirm={onConfirm}
    />
  )
}

/*
 * Walks the operator through three sheets, of which the step held by the parent shows one at a
 * time: the source, then the size, then the file editor. Confirming a sheet sets the next step,
 * and closing any of them clears the step, which hides all three. The size chosen on the second
 * sheet is kept here, and its layout goes into the setting that the file editor receives.
 */
import { useState } from 'react'
import { useTranslation } from '../i18n/i18n.ts'
import { FileEditor } from '../settings/files/FileEditor.tsx'
import type { IconName } from '../ui/Icon.tsx'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'
import { overlaySettingOf } from './overlaySetting.ts'
import { type OverlaySize, type OverlayTable, type OverlayType, overlayNames } from './tables.ts'

/** Each is a sheet, and leads to the next. */
export type AddingStep = 'source' | 'size' | 'file'

type Props = {
  table: OverlayTable
  type: OverlayType
  step?: AddingStep
  setStep: (step?: AddingStep) => void
}

/** Lets the operator add an overlay of their own: where it lies, how large it is, and then the file. */
export function AddOverlay({ table: { sizes, format }, type, step, setStep }: Props) {
  const { t } = useTranslation()
  // Survives closing the sheets, as the component stays mounted while no step is set. Until a size
  // is confirmed, the first of the table counts.
  const [size, setSize] = useState<OverlaySize>(sizes[0])
  const close = () => setStep()
  const title = `${t('SETTINGS_PHOTO_OVERLAYS_ADD')} ${t(overlayNames[type])}`
  const layout = size.layout()
  const subtitle = `${t('SETTINGS_CUSTOM_OVERLAY_UPLOAD')} ${layout.width}x${layout.height}px`
  const setting = {
    ...overlaySettingOf(type, layout),
    title,
    subtitle: format ? `${subtitle}\n${t(format)}` : subtitle,
  }
  const sources: { title: string; icon: IconName }[] = [
    { title: t('PHOTO_EFFECT_METHODS_FILES'), icon: 'upload' },
    { title: t('SETTINGS_APP_THEME_GALLERY'), icon: 'gallery' },
  ]

  return (
    <>
      <SettingsBottomSheet
        iconList
        show={step === 'source'}
        title={title}
        options={sources}
        // The booth's own window shows all folders and drives for either.
        onConfirm={() => setStep('size')}
        onClose={close}
      />
      <SettingsBottomSheet
        iconList
        show={step === 'size'}
        title={t('PHOTO_OVERLAYS_CHOOSE_SIZE')}
        options={sizes.map(({ title, icon, layout }) => ({
          title: t(title),
          icon,
          subTitle: getRecommendedText(layout()),
        }))}
        onConfirm={(chosen) => {
          // The sheet hands back the title as it was shown, so the translated titles are compared.
          // Two sizes with the same translation would both lead to the first of them.
          setSize(sizes.find(({ title }) => t(title) === chosen) ?? sizes[0])
          setStep('file')
        }}
        onClose={close}
      />
      <FileEditor setting={setting} show={step === 'file'} onClose={close} />
    </>
  )

  function getRecommendedText({ width, height }: ReturnType<OverlaySize['layout']>) {
    return `${t('SETTINGS_CUSTOM_OVERLAY_DIMENSION')} ${width} x ${height}px`
  }
}

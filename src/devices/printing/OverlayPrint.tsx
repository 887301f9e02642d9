import { useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import type { Routes } from '../../shell/screens.ts'
import { GuestForm } from '../../ui/guests/GuestForm.tsx'
import { SettingsRowSelector } from '../../ui/rows/SettingsRowSelector.tsx'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import css from './OverlayPrint.module.css'
import { hasPrintingAnimation, PrintingOverlay } from './PrintingOverlay.tsx'
import { usePrinting } from './usePrinting.ts'

const choices = ['1', '2', '3', '4', '5', '6']

/** Guests choose how many copies of a picture they want, and print them. */
export function OverlayPrint({ mediaPath = '', multiShare, listFiles = [] }: Routes['OverlayPrint']) {
  const { t } = useTranslation()
  const [copies, setCopies] = useState('1')
  const [isChoosing, choose] = useState(false)
  const isAnimated = useFromPreferences(hasPrintingAnimation)
  const [hasEnded, end] = useState(false)
  const { stage, isPrinting, print, close } = usePrinting(!isAnimated)
  const paths = multiShare && listFiles.length > 0 ? listFiles.map(({ path }) => path) : [mediaPath]

  return (
    <>
      <GuestForm
        title={t('SHARING_PRINT')}
        subtitle={t('SETTINGS_SHARE')}
        button={t(isPrinting ? 'SHARING_PRINTING' : 'SHARE_PRINT')}
        disabled={stage !== 'choosing'}
        onConfirm={() => print(paths, Number(copies))}
        onClose={close}
      >
        <div className={css.print}>
          <div className={css.pictures}>
            {paths.slice(0, 3).map((path) => (
              <img key={path} src={fileAddress(path)} alt="" />
            ))}
          </div>
          <div className={css.copies}>
            <SettingsSectionContainer>
              <SettingsRowSelector
                title={t('SHARE_COPIES')}
                description={t('SHARE_COPIES_DESCRIPTION')}
                value={copies}
                disabled={stage !== 'choosing'}
                onPress={() => choose(true)}
              />
            </SettingsSectionContainer>
          </div>
        </div>
      </GuestForm>
      <SettingsBottomSheet
        scrollWheel
        show={isChoosing}
        title={t('SHARE_COPIES')}
        options={choices}
        value={copies}
        buttonText={t('SETTINGS_BUTTON_CONFIRM')}
        onConfirm={(chosen) => setCopies(String(chosen))}
        onClose={() => choose(false)}
      />
      <PrintingOverlay visible={isAnimated && isPrinting && !hasEnded} animationFinished={() => end(true)} />
    </>
  )
}

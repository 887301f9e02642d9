import { useEffect } from 'react'
import { HypersmoothID, SlomoRates } from '../../../core/enums.ts'
import { updatePreferences, usePreference } from '../../../core/preferences.ts'
import { t, useTranslation } from '../../../i18n/i18n.ts'
import { showBanner } from '../../../shell/banner.ts'
import { push } from '../../../shell/navigation.ts'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { DeviceStatusRow } from '../../../ui/rows/DeviceStatusRow.tsx'
import { SettingsRowSelector } from '../../../ui/rows/SettingsRowSelector.tsx'
import { SettingsRowSwitch } from '../../../ui/rows/SettingsRowSwitch.tsx'
import { sharedStyles } from '../../../ui/rows/sharedStyles.ts'
import { SettingsSectionContainer } from '../../../ui/sections/SettingsSectionContainer.tsx'
import { readGoPro, useGoPro } from '../goPro.ts'
import { ManageGoPro } from '../ManageGoPro.ts'
import { ModelChoice } from './ModelChoice.tsx'
import { getSlomoRates, getStabilisations } from './options.ts'

/** The GoPro that is connected, or the way to connect one, and what can be set of it. */
export function CameraGoPro() {
  const { t } = useTranslation()
  const { connectionMethod, idConnected, goProName, modelName } = useGoPro()
  const trimsEnd = usePreference('goproTrimEnd')
  const deletesLast = usePreference('goProDeleteLastMedia')
  const rate = usePreference('goproSlomoRate') || SlomoRates._120
  const stabilisation = usePreference('goProStabilization') || HypersmoothID.Off
  const stabilisations = getStabilisations(modelName)

  // Another model may have been connected when it was chosen.
  const isOffered = !modelName || stabilisations.includes(stabilisation)
  useEffect(() => {
    if (!isOffered) updatePreferences({ goProStabilization: HypersmoothID.Off })
  }, [isOffered])

  return (
    <div className={`${layout.body} ${sharedStyles.settingsBottomPadding}`}>
      <SettingsSectionContainer>
        <SettingsRowSelector
          title={t(connectionMethod ? disconnects[connectionMethod] : 'SETTING_CAMERA_GOPRO_TITLE')}
          description={t('SETTING_CAMERA_GOPRO_TEXT_DEVICE_COMPATIBLE')}
          onPress={openGoProConnection}
        />
        {/* One that was lost is connected again by itself. */}
        {(connectionMethod || ManageGoPro.shared.isWanted()) && (
          <DeviceStatusRow
            value={goProName || t('SETTING_CAMERA_GOPRO')}
            isActive={!!idConnected}
            isLoading={!!connectionMethod && !idConnected}
          />
        )}
      </SettingsSectionContainer>
      <SettingsSectionContainer>
        <SettingsRowSwitch
          title={t('SETTING_CAMERA_GOPRO_TRIM_VIDEO_ENDING')}
          description={t('SETTING_CAMERA_GOPRO_TRIM_VIDEO_ENDING_DESCRIPTION')}
          value={trimsEnd}
          onToggle={() => updatePreferences({ goproTrimEnd: !trimsEnd })}
        />
        <ModelChoice
          title={t('SETTING_CAMERA_GOPRO_SLOMO_FPS')}
          description={t('SETTING_CAMERA_GOPRO_SLOMO_FPS_DESCRIPTION')}
          value={rate}
          options={getSlomoRates(modelName)}
          nameOf={(rate) => `${rate} ${t('SETTING_CAMERA_FPS')}`}
          onChoose={(goproSlomoRate) => updatePreferences({ goproSlomoRate })}
        />
        <SettingsRowSwitch
          title={t('SETTING_CAMERA_GOPRO_DELETE_LAST_FILE')}
          description={t('SETTING_CAMERA_GOPRO_DELETE_LAST_FILE_DESCRIPTION')}
          value={deletesLast}
          onToggle={() => updatePreferences({ goProDeleteLastMedia: !deletesLast })}
        />
        <ModelChoice
          title={t('SETTINGS_CAMERA_STABILIZATION_TITLE')}
          description={t('SETTINGS_CAMERA_STABILIZATION_TEXT')}
          value={modelName ? stabilisation : HypersmoothID.Off}
          options={stabilisations}
          nameOf={(option) => (option ? (HypersmoothID[option] ?? '') : t('SETTING_SESSION_STABILISATION_OFF'))}
          onChoose={(goProStabilization) => updatePreferences({ goProStabilization })}
        />
      </SettingsSectionContainer>
    </div>
  )
}

const disconnects = {
  wired: 'SETTING_CAMERA_GOPRO_DISCONNECT_WIRED',
  wireless: 'SETTING_CAMERA_GOPRO_DISCONNECT_WIRELESS',
} as const

/** Also ends a connection that is still being made. */
function openGoProConnection() {
  if (readGoPro().connectionMethod) {
    ManageGoPro.shared.disconnectDevice()
    return showBanner('SETTINGS_DEVICE_DISCONNECTED', 'success')
  }
  push('SettingsPage', {
    activePage: 'SETTING_CAMERA_GOPRO_TITLE',
    pageTitle: t('SETTING_CAMERA_GOPRO_TITLE'),
    pageSection: t('SETTINGS_ESSENTIALS'),
  })
}

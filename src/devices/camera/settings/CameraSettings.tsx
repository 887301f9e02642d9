import { useState } from 'react'
import { CameraType } from '../../../core/enums.ts'
import { updatePreferences, usePreference } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { useOrientation } from '../../../platform/orientation.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsSectionContainer } from '../../../settings/rows/SettingsSectionContainer.tsx'
import { SettingsTextRow } from '../../../settings/rows/SettingsTextRow.tsx'
import layout from '../../../settings/ScrollingPage.module.css'
import { SettingsHeader } from '../../../ui/SettingsHeader.tsx'
import { SettingsTabMenu } from '../../../ui/SettingsTabMenu.tsx'
import { CameraFrontBack } from './CameraFrontBack.tsx'

/** Which camera takes the event's pictures, and below it what can be set of that one. */
export function CameraSettings({ pageKey, pageTitle, pageSubtitle, ...page }: PageProps) {
  const { t } = useTranslation()
  const camera = usePreference('camera')
  const [showsTabs, toggleTabs] = useTabs()
  return (
    <main className={layout.page}>
      <SettingsHeader
        title={pageTitle}
        subtitle={pageSubtitle}
        pageKey={pageKey}
        enableMenu
        enableFavorite
        {...page}
        showToggleMenu={toggleTabs && showsTabs}
        toggleShowMenu={toggleTabs}
      />
      {showsTabs && (
        <SettingsTabMenu<CameraType>
          menuItems={[
            { label: t('SETTING_CAMERA_FRONT'), value: CameraType.FRONT },
            { label: t('SETTING_CAMERA_BACK'), value: CameraType.BACK },
          ]}
          activeTab={camera}
          activeItemChanged={chooseCamera}
          buttonsStyle
        />
      )}
      <Options camera={camera} />
    </main>
  )
}

function Options({ camera }: { camera: CameraType }) {
  const { t } = useTranslation()
  if (camera === CameraType.FRONT || camera === CameraType.BACK) return <CameraFrontBack cameraDirection={camera} />
  if (camera === CameraType.EXT) return null
  return (
    <SettingsSectionContainer>
      <SettingsTextRow value={t('SETTINGS_PAGE_MISSING')} />
    </SettingsSectionContainer>
  )
}

/** It counts without an event too. A system camera that was connected is asked for anew. */
function chooseCamera(camera: CameraType) {
  updatePreferences({ camera, dslrConnectedCamera: '' })
  dataUploader([{ key: 'camera', val: camera }])
}

/** Whether the tabs show, and on a screen that lies what takes them away and back. */
function useTabs() {
  const [hidden, setHidden] = useState(false)
  const isUpright = useOrientation() === 'portrait'
  if (hidden && isUpright) setHidden(false)
  return [!hidden, isUpright ? undefined : () => setHidden(!hidden)] as const
}

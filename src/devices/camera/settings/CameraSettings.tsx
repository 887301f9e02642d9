/*
 * Lays out the camera page: a header, tabs for the four kinds of camera, and the settings of the
 * one that is chosen. The stored preference is the only record of the choice. A tab writes it, and
 * the page renders again from it, so no local copy has to be kept in step.
 */
import { useState } from 'react'
import { CameraType } from '../../../core/enums.ts'
import { updatePreferences, usePreference } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { useOrientation } from '../../../platform/browser/orientation.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { CameraDSLR } from '../../dslr/CameraDSLR.tsx'
import { CameraGoPro } from '../../gopro/settings/CameraGoPro.tsx'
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
            { label: t('SETTING_CAMERA_GOPRO'), value: CameraType.GOPRO },
            { label: t('SETTING_CAMERA_DSLR'), value: CameraType.DSLR },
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
  // The comparison also narrows the type, so that the camera type can be passed on as a side.
  if (camera === CameraType.FRONT || camera === CameraType.BACK) return <CameraFrontBack cameraDirection={camera} />
  if (camera === CameraType.GOPRO) return <CameraGoPro />
  if (camera === CameraType.DSLR) return <CameraDSLR />
  return null
}

/** It counts without an event too. A system camera that was connected is asked for anew. */
function chooseCamera(camera: CameraType) {
  // Both fields change in one update, so nobody reads the new camera together with the old
  // connection.
  updatePreferences({ camera, dslrConnectedCamera: '' })
  dataUploader([{ key: 'camera', val: camera }])
}

/** Whether the tabs show, and on a screen that lies what takes them away and back. */
function useTabs() {
  const [hidden, setHidden] = useState(false)
  const isUpright = useOrientation() === 'portrait'
  // Set during render, so React renders again before the hidden tabs reach the screen. The choice
  // is also forgotten: after turning the screen back to lying, the tabs still show.
  if (hidden && isUpright) setHidden(false)
  // Upright there is no function to toggle with, and the header is then given nothing to show or
  // to call.
  return [!hidden, isUpright ? undefined : () => setHidden(!hidden)] as const
}

/*
 * Shows the settings of a DSLR: its connection, how its photos are turned, and whether the booth's
 * own camera films in its place. The stored preferences are the only source for what is shown, and
 * each change is written back to them. A stored camera name starts a check every second while the
 * page has the focus; an empty answer clears the name, which ends the check and turns the first
 * row back into the way to the search.
 */
import { useEffect, useState } from 'react'
import { every } from '../../core/clock.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { updatePreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getDeviceName } from '../../platform/devices/dslr.ts'
import { showBanner } from '../../shell/banner.ts'
import { push, useIsFocused } from '../../shell/navigation.ts'
import layout from '../../ui/page/ScrollingPage.module.css'
import { DeviceStatusRow } from '../../ui/rows/DeviceStatusRow.tsx'
import { SettingsRowSelector } from '../../ui/rows/SettingsRowSelector.tsx'
import { SettingsRowSwitch } from '../../ui/rows/SettingsRowSwitch.tsx'
import { sharedStyles } from '../../ui/rows/sharedStyles.ts'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

/** In degrees, clockwise. */
const rotations = [
  [0, 'SETTINGS_DSLR_ROTATE_DEFAULT'],
  [-90, 'SETTINGS_DSLR_ROTATE_LEFT'],
  [90, 'SETTINGS_DSLR_ROTATE_RIGHT'],
  [180, 'SETTINGS_DSLR_ROTATE_DOWN'],
] as const

/** Connects a system camera, and sets how it is used. */
export function CameraDSLR() {
  const { t } = useTranslation()
  const name = useConnectedCamera()
  // Without a stored choice, photos are not turned, which is also the first option.
  const rotation = usePreference('dslrPhotoRotation') ?? 0
  const filmsItself = usePreference('dslrUseDeviceFrontCamera')
  const [showsRotations, setShowsRotations] = useState(false)
  // Shared by the row, which looks up the label of the stored value, and by the sheet, which
  // offers them all. With -90 stored, the row shows the label for a left turn; a value that isn't
  // in `rotations` leaves the row without one.
  const options = rotations.map(([value, label]) => ({ value, label: t(label) }))

  // The first row does two things: with a name it only confirms the connection by a banner,
  // without one it opens the search. The sheet keeps its choice to itself until it is confirmed,
  // and only then is the rotation stored, as a number.
  return (
    <div className={layout.body}>
      <div className={sharedStyles.settingsBottomPadding}>
        <SettingsSectionContainer>
          <SettingsRowSelector
            title={t(name ? 'SETTINGS_CAMERA_DSLR_CONNECTED' : 'SETTINGS_CAMERA_DSLR_CONNECT')}
            description={t('SETTINGS_CAMERA_DSLR_CONNECT_DESCRIPTION')}
            onPress={() =>
              name
                ? showBanner('SETTINGS_CAMERA_DSLR_FOUND_SUCCESS', 'success')
                : push('ConnectToDSRL', { type: 'usb' })
            }
          />
          {name && <DeviceStatusRow value={name} isActive />}
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsRowSelector
            title={t('SETTINGS_DSLR_ROTATE_PHOTO')}
            description={t('SETTINGS_DSLR_ROTATE_PHOTO_DESCRIPTION')}
            value={options.find(({ value }) => value === rotation)?.label}
            onPress={() => setShowsRotations(true)}
          />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsRowSwitch
            title={t('SETTINGS_DSLR_DEVICE_FRONT_CAMERA')}
            description={t('SETTINGS_DSLR_DEVICE_FRONT_CAMERA_DESCRIPTION')}
            value={filmsItself}
            onToggle={() => updatePreferences({ dslrUseDeviceFrontCamera: !filmsItself })}
          />
        </SettingsSectionContainer>
      </div>
      <SettingsBottomSheet
        show={showsRotations}
        scrollWheel
        title={t('SETTINGS_DSLR_ROTATE_PHOTO')}
        subtitle={t('SETTINGS_DSLR_ROTATE_SUBTITLE')}
        options={options}
        value={rotation}
        allowEmpty
        buttonText={t('BTN_DONE')}
        onConfirm={(degrees) => updatePreferences({ dslrPhotoRotation: Number(degrees) })}
        onClose={() => setShowsRotations(false)}
      />
    </div>
  )
}

/** The name of the camera, for as long as it answers. */
function useConnectedCamera() {
  // The stored name is shown at once, before the camera has been asked, and stays until an answer
  // replaces it.
  const name = usePreference('dslrConnectedCamera')
  const isFocused = useIsFocused()
  // Runs for a new name and for each change of focus, but reports nothing while there is no name.
  useEffect(() => {
    if (name) sendLogEvent('camera_dslr_connected', { name })
  }, [name, isFocused])

  useEffect(() => {
    // Without a name there is nothing to watch: finding a camera is left to the search. Out of
    // focus the check rests, so it doesn't ask alongside the search sheet.
    if (!name || !isFocused) return
    let isOver = false
    const stop = every(1000, async () => {
      const dslrConnectedCamera = await getDeviceName()
      // Another camera may have been chosen meanwhile.
      if (!isOver) updatePreferences({ dslrConnectedCamera })
    })
    // `stop` ends the rounds, but a question may still be on its way. `isOver` drops its answer:
    // otherwise a late "D90" could replace another name that was stored in the meantime.
    return () => {
      isOver = true
      stop()
    }
  }, [name, isFocused])
  return name
}

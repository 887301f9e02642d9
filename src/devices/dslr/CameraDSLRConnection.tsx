/*
 * Shows a sheet while it asks once a second for the name of a DSLR, and stores each answer in the
 * preferences. The first name that isn't empty closes the sheet, as do its close button and a long
 * idle time.
 */
import { useEffect } from 'react'
import { every } from '../../core/clock.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getDeviceName } from '../../platform/devices/dslr.ts'
import { getRoute, goBack } from '../../shell/navigation.ts'
import { Loader } from '../../ui/Loader.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { FORGOTTEN, useIdle } from '../../ui/touch/useIdle.ts'
import css from './CameraDSLRConnection.module.css'

/** Searches for a system camera until there is one, or the operator has had enough. */
export function CameraDSLRConnection() {
  const { t } = useTranslation()
  // Asks once right away, then every second until the sheet is unmounted. A question that is still
  // open then is answered all the same, and its name is stored.
  useEffect(() => {
    search()
    return every(1000, search)
  }, [])
  useIdle(true, FORGOTTEN, close)

  return (
    <SettingsBottomSheet
      show
      infoWindow
      title={`${t('SETTINGS_CAMERA_DSLR_SEARCHING')}...`}
      extraComponent={
        <div className={css.sign}>
          <Loader big />
        </div>
      }
      value={t('SETTINGS_CAMERA_DSLR_SEARCHING_DESCRIPTION')}
      infoButtons={[]}
      onClose={close}
    />
  )
}

/**
 * Rounds don't wait for each other, so two may find the camera. Both store its name, but only the
 * first still finds the sheet's route to go back from.
 */
async function search() {
  const dslrConnectedCamera = await getDeviceName()
  updatePreferences({ dslrConnectedCamera })
  if (dslrConnectedCamera) close()
}

/** The operator may have left already. */
function close() {
  if (getRoute() === 'ConnectToDSRL') goBack()
}

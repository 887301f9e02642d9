import { useEffect, useState } from 'react'
import { fetchMissingThemes } from '../../branding/themes/pack.ts'
import { useWait } from '../../core/clock.ts'
import { useEvent } from '../../core/events.ts'
import { readPreferences, usePreference } from '../../core/preferences.ts'
import { checkIfTvAnimationsExist, downloadTvAnimations } from '../../external_screen/animations/pack.ts'
import { getChosen } from '../../processing/background/chosenBackgrounds.ts'
import { checkIfAssetsExist, downloadFiles } from '../../processing/background/gallery.ts'
import { usesBackgrounds } from '../../processing/background/usesBackgrounds.ts'
import { whenNoGuest } from '../../shell/guests.ts'
import { rebuild, setParams, useIsFocused } from '../../shell/navigation.ts'
import type { Notices } from './alerts/alerts.ts'

/**
 * Fetches the themes and backgrounds that the event uses and this device hasn't got, while a notice tells of it. The
 * television's animations come with the booth: nobody waits for them.
 */
export function useDownloads({ showAlert, closeAlert }: Notices) {
  const usesTelevision = usePreference('externalScreen')
  const isFocused = useIsFocused()
  useEffect(() => {
    if (usesTelevision && isFocused) unpackMissingAnimations()
  }, [usesTelevision, isFocused])

  const [hasNewThemes, setNewThemes] = useState(false)
  useEffect(() => {
    // Screens look for a theme's files when they are built. What somebody does above this one stays as it is.
    if (hasNewThemes && isFocused) whenNoGuest(showThemes)
  }, [hasNewThemes, isFocused])

  // Also of a download that a screen before this one has begun.
  useEvent('downloadFilesProgress', (progress) => {
    if (progress === 100 || progress === null) closeAlert('downloadingFiles')
    // A server that sends nothing keeps no guest waiting.
    else if (progress !== '0') showAlert('downloadingFiles', `...(${progress}%)`)
  })

  useWait(500, async () => {
    if (usesTheme()) {
      setNewThemes(await fetchMissingThemes(() => showAlert('downloadingFiles', '...')))
      closeAlert('downloadingFiles')
    }
    if (usesGallery() && !(await checkIfAssetsExist())) await downloadFiles()
  })
}

async function unpackMissingAnimations() {
  if (!(await checkIfTvAnimationsExist())) await downloadTvAnimations()
}

function showThemes() {
  setParams('Main', { hideAlerts: true })
  rebuild()
}

function usesGallery() {
  const preferences = readPreferences()
  const { backgroundGallery } = preferences.selectedPhotoFilters
  // One that the operator has chosen before stays chosen when only their own are offered.
  const isChosen = getChosen(backgroundGallery).some((path) => path.includes('/background-gallery/'))
  return usesBackgrounds(preferences) && (isChosen || !backgroundGallery.customOnly)
}

function usesTheme() {
  const preferences = readPreferences()
  return !!(
    preferences.appBrandingAppThemesLanding ||
    preferences.appBrandingAppThemesThankYou ||
    preferences.appBrandingAppThemesCountdown
  )
}

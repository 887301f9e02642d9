import { t } from '../i18n/i18n.ts'
import { getEntries, navigate } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'

/** The settings page that starts a preview of the video effects, where every preview also ends: with a film to play. */
export function openVideoEffects(previewEffect = false) {
  const open = getEntries().findLast(({ name, phase }) => name === 'SettingsPage' && phase !== 'leaving')
  const params = open?.params as Routes['SettingsPage'] | undefined
  // Its way back is the same as before, and so is the tab that a search had found.
  if (params?.activePage === 'menu_video_effects') return navigate('SettingsPage', { ...params, previewEffect })
  navigate('SettingsPage', {
    pageTitle: t('SETTINGS_VIDEO_EFFECTS'),
    pageSection: t('SETTINGS_VIDEO'),
    activePage: 'menu_video_effects',
    previewEffect,
  })
}

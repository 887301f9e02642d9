import { t } from '../i18n/i18n.ts'
import { navigate } from '../shell/navigation.ts'

/** The settings page that starts a preview of the video effects, where every preview also ends: with a film to play. */
export const openVideoEffects = (previewEffect = false) =>
  navigate('SettingsPage', {
    pageTitle: t('SETTINGS_VIDEO_EFFECTS'),
    pageSection: t('SETTINGS_VIDEO'),
    activePage: 'menu_video_effects',
    previewEffect,
  })

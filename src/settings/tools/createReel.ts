import { readGallery } from '../../gallery/files/localGallery.ts'
import { t } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { push } from '../../shell/navigation.ts'

/** A show reel is made of what the gallery has. Upright, as long as nothing asks for its format. */
export async function checkAvailabilityMirtelo() {
  const { content } = await readGallery()
  if (content.length > 0) navigateToCreateMirtelo('Portrait')
  else showBanner('SETTINGS_MIRTELO_CREATE_ERROR', 'error', 3000)
}

const navigateToCreateMirtelo = (template: 'Portrait' | 'Landscape' | 'Square') =>
  push('SettingsPage', {
    activePage: 'mirtelo_create_new',
    pageTitle: t('SETTINGS_MIRTELO_CREATE'),
    pageSection: t('SETTINGS_TOOLS'),
    enableBack: true,
    template,
  })

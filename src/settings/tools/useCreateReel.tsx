/*
 * Lets the operator choose a format for a show reel and opens the page that creates it. `open`
 * reads the gallery first and shows the sheet only if there is something in it, otherwise an error
 * banner. The chosen format travels to the page as its `template`.
 */
import { useState } from 'react'
import { readGallery } from '../../gallery/files/localGallery.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { push } from '../../shell/navigation.ts'
import { type TemplateFormat, TemplateFormats } from '../../ui/page/TemplateFormats.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'

/** `open` asks for the format of a new show reel, which is made of what the gallery has. The page draws `sheet`. */
export function useCreateReel() {
  const { t } = useTranslation()
  const [isOpen, setOpen] = useState(false)
  // Kept when the sheet closes, so the last choice is still selected when it opens again.
  const [format, setFormat] = useState<TemplateFormat>()
  const guard = useTapGuard(1000)

  async function checkAvailabilityMirtelo() {
    // Read at each call, as the gallery may have changed since the page was drawn.
    const { content } = await readGallery()
    if (content.length > 0) setOpen(true)
    else showBanner('SETTINGS_MIRTELO_CREATE_ERROR', 'error', 3000, 'ALERT_ERROR')
  }

  function navigateToCreateMirtelo() {
    // The page below stays mounted under the new one, and would still show the sheet when the
    // operator returns.
    setOpen(false)
    push('SettingsPage', {
      activePage: 'mirtelo_create_new',
      pageTitle: t('SETTINGS_MIRTELO_CREATE'),
      pageSection: t('SETTINGS_TOOLS'),
      enableBack: true,
      template: format,
    })
  }

  const sheet = (
    <SettingsBottomSheet
      infoWindow
      title={t('SETTINGS_MIRTELO_CREATE_TEMPLATE')}
      infoComponent={<TemplateFormats selectedFormat={format} setSelectedFormat={setFormat} />}
      infoButtons={[{ title: t('BTN_SELECT'), onPress: () => guard(navigateToCreateMirtelo) }]}
      show={isOpen}
      onClose={() => setOpen(false)}
    />
  )
  return { open: checkAvailabilityMirtelo, sheet }
}

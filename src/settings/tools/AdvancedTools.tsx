/*
 * Draws the tools as rows and ties each to what a tap on it does. RowsPage gets the actions by row
 * key, and the sheets they open are its children. Reprocessing, the speed test and the reel bring
 * their own open function and sheets from their hooks, while the state here covers only the notice
 * of no internet and the question before deleting.
 */
import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { isConnected } from '../../platform/internet/network.ts'
import { clearCacheFolder } from '../../queue/records.ts'
import { showBanner } from '../../shell/banner.ts'
import { navigate, push } from '../../shell/navigation.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Edits } from '../page/editors.ts'
import { RowsPage } from '../page/RowsPage.tsx'
import type { PageProps } from '../registry.ts'
import { useReprocessing } from './audio/useReprocessing.tsx'
import { useSpeedTest } from './speed/useSpeedTest.tsx'
import { useCreateReel } from './useCreateReel.tsx'

/**
 * One value for both sheets, so they can't be open together. Undefined means neither is.
 */
type Opened = 'noInternet' | 'deletion'

/**
 * Each of these has its action in edits under the same key, so a key has to change in both places.
 */
const withoutTree = [
  'reprocess_audio',
  'delete_temporal_files',
  'network_speed_test_tools',
  'mirtelo_create_new',
  'mirtelo_manage_gallery',
]

/** What operators do now and then: nothing here is a setting. */
export function AdvancedTools(props: PageProps) {
  const { t } = useTranslation()
  // The function runs for the first render only. The notice can thus appear when the page opens,
  // but not when the connection is lost later.
  const [opened, setOpened] = useState<Opened | undefined>(() => (isConnected() ? undefined : 'noInternet'))
  const reprocessing = useReprocessing()
  const speedTest = useSpeedTest()
  const reel = useCreateReel()
  const close = () => setOpened(undefined)

  // The outer function only returns the action, and the inner one does the work. Hence the two
  // arrows before setOpened and navigate: with one, asking for the action would already carry it
  // out.
  const edits: Edits = {
    reprocess_audio: () => reprocessing.open,
    delete_temporal_files: () => () => setOpened('deletion'),
    network_speed_test_tools: () => speedTest.open,
    mirtelo_create_new: () => reel.open,
    // openReels is a const from further down. Read inside a function it is ready by the time of
    // the call; named directly as the value, it would throw here.
    mirtelo_manage_gallery: () => openReels,
    tools_permissions: () => () => navigate('Onboarding', { fromSettings: true }),
  }

  const openReels = () =>
    push('SettingsPage', {
      activePage: 'mirtelo_manage_gallery',
      pageTitle: t('SETTINGS_MIRTELO_MANAGE'),
      pageSection: t('SETTINGS_TOOLS'),
      enableBack: true,
    })

  // Called only by the delete button of the sheet, so the row itself just asks.
  function deleteTemporaryFiles() {
    close()
    clearCacheFolder()
    showBanner('SETTINGS_DEL_TEMP_FILES_SUCCESS', 'success')
  }

  return (
    <RowsPage
      {...props}
      edits={edits}
      withoutTree={withoutTree}
      highlight={props.showHighlight ? 'mirtelo_create_new' : undefined}
    >
      {reprocessing.sheets}
      {speedTest.sheets}
      {reel.sheet}
      <ErrorSheet text={t('ALERT_NO_INTERNET')} show={opened === 'noInternet'} onClose={close} />
      <SettingsBottomSheet
        infoWindow
        title={t('CLOSE_EVENT_WARNING_TITLE')}
        value={t('SETTINGS_DEL_TEMP_FILES_TEXT')}
        infoButtons={[{ title: t('BTN_DELETE'), alertStyle: true, onPress: deleteTemporaryFiles }]}
        show={opened === 'deletion'}
        onClose={close}
      />
    </RowsPage>
  )
}

import { useState, useSyncExternalStore } from 'react'
import { countFinishing, onFinished } from '../../core/guest.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { useQueue } from '../../queue/records.ts'
import { navigate, reset, useBackKey } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsRowSelector } from '../../ui/rows/SettingsRowSelector.tsx'
import { SettingsRowSwitch } from '../../ui/rows/SettingsRowSwitch.tsx'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { type ClosingSheet, ClosingSheets } from './ClosingSheets.tsx'
import { closeEvent } from './closeEvent.ts'
import { UploadStatus } from './UploadStatus.tsx'
import { countUnfinished } from './unfinished.ts'
import { useUploads } from './useUploads.ts'

/** How an operator ends an event on this device, once its files are online. */
export function CloseEvent({ eventAlreadyClosed = false, blockBack = false }: Routes['CloseEvent']) {
  const { t } = useTranslation()
  const { uploading, sendStatistics } = useUploads()
  const unfinished = countUnfinished(useQueue().queue ?? [], useSyncExternalStore(onFinished, countFinishing))
  const [forAll, setForAll] = useState(true)
  const [withAlbum, setWithAlbum] = useState(false)
  const [sheet, setSheet] = useState<ClosingSheet>()
  const guard = useTapGuard(1000)

  const isLocked = eventAlreadyClosed || blockBack
  useBackKey(() => isLocked)

  async function close(withoutStatistics = false) {
    setSheet('closing')
    const outcome = await closeEvent({ forAll, withAlbum, alreadyClosed: eventAlreadyClosed, withoutStatistics })
    if (outcome !== 'left') setSheet(outcome)
  }

  function checkForErrors() {
    if (unfinished.pending || unfinished.failed) setSheet('warning')
    else close()
  }

  return (
    <main className={layout.page}>
      <SettingsHeader
        title={t('MENU_CLOSE_EVENT')}
        backDisabled={isLocked}
        enableClose={!isLocked}
        onClose={() => guard(() => reset('Main', {}))}
      />
      <div className={layout.body}>
        <SettingsSectionContainer>
          <UploadStatus uploading={uploading} unfinished={unfinished} />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsRowSwitch
            title={t('CLOSE_EVENT_EXIT_TOGGLE_TITLE')}
            description={t('CLOSE_EVENT_EXIT_TOGGLE_DESCRIPTION')}
            value={forAll}
            onToggle={() => setForAll(!forAll)}
          />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsRowSelector
            title={t('SETTING_SESSION_UPLOAD_ANALYTICS')}
            description={t('SETTINGS_UPLOAD_ANALYTICS_TEXT')}
            disabled={uploading}
            onPress={() => guard(sendStatistics)}
          />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsRowSelector
            title={t('CLOSE_EVENT_MANAGE_QUEUE')}
            description={t('CLOSE_EVENT_MANAGE_QUEUE_DESCRIPTION')}
            onPress={() => guard(() => navigate('Queue', { navBackOnClose: true }))}
          />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsRowSwitch
            title={t('CLOSE_EVENT_DELETE_TOGGLE')}
            description={t('CLOSE_EVENT_DELETE_TOGGLE_DESCRIPTION')}
            value={withAlbum}
            onToggle={() => setWithAlbum(!withAlbum)}
          />
        </SettingsSectionContainer>
      </div>
      <PageFooter
        text={t(forAll ? 'CLOSE_EVENT_BUTTON_CLOSE' : 'CLOSE_EVENT_BUTTON_EXIT')}
        pale={uploading}
        onPress={() => guard(checkForErrors)}
      />
      <ClosingSheets
        sheet={sheet}
        unfinished={unfinished}
        withAlbum={withAlbum}
        onForce={() => close(sheet === 'statisticsLeft')}
        onClose={() => setSheet(undefined)}
      />
    </main>
  )
}

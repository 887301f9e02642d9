/*
 * Shows two rows, one to upload the statistics of the event and one to save them as a report, and
 * tells the outcome in banners. Uploading first asks whether there is internet and opens an error
 * sheet if not. Saving works from what is stored on the device and does not ask. A search that
 * names one of the rows hides the other.
 */
import { useState } from 'react'
import { useIsHere } from '../../core/hooks/useIsHere.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { internetConnection } from '../../core/internet/network.ts'
import { joinable } from '../../core/joinable.ts'
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { showBanner } from '../../shell/banner.ts'
import { uploadStats } from '../../statistics/statistics.ts'
import { readStats } from '../../statistics/stored.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { downloadStats } from './downloadStats.ts'

const rows = ['upload_analytics', 'download_analytics']

const isOnline = joinable(internetConnection)

/** Sends the statistics of what was shared to the backend, or makes a report of them. */
export function Analytics(props: PageProps) {
  const { t } = useTranslation()
  const [isOffline, setOffline] = useState(false)
  const isHere = useIsHere()
  // A key that is neither row leaves this undefined, and then both rows stay.
  const found = rows.find((key) => key === props.search?.key)

  async function updateStatistics() {
    if (!(await isOnline())) return setOffline(true)
    const { eventID, eventAccessKey } = readPreferences()
    if (!eventID || !eventAccessKey) return
    // Shown before the upload ends. A failure replaces it later, but only while the operator is
    // still on the page.
    showBanner('SETTING_SESSION_ANALYTICS_UPDATED_TEXT', 'success', 3000)
    sendLogEvent('session_statistics_updated')
    if (!(await uploadStats()) && isHere()) showBanner('ERROR_GENERIC', 'error', 3000)
  }

  async function handleDownloadStats() {
    const { eventID, eventName } = readPreferences()
    // Without an event there is nothing to save, and the failure banner follows.
    const statistics = eventID && eventName ? readStats() : undefined
    const isSaved = statistics && (await downloadStats(statistics))
    // Logged for each attempt that had statistics, even if saving them failed.
    if (statistics) sendLogEvent('session_statistics_downloaded')
    if (isSaved) showBanner('SETTING_SESSION_ANALYTICS_DOWNLOAD_DONE', 'success', 3000)
    else showBanner('SETTING_SESSION_ANALYTICS_DOWNLOAD_FAIL', 'error', 3000)
  }

  return (
    <RowsPage
      {...props}
      enableSearch={false}
      // There is no field to search for the others.
      except={rows.filter((key) => found && key !== found)}
      edits={{ upload_analytics: () => updateStatistics, download_analytics: () => handleDownloadStats }}
    >
      <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show={isOffline} onClose={() => setOffline(false)} />
    </RowsPage>
  )
}

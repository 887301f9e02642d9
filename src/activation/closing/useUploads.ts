import { useEffect, useState } from 'react'
import { useQueueBusy } from '../../queue/useQueueBusy.ts'
import { showBanner } from '../../shell/banner.ts'
import { uploadStats } from '../../statistics/statistics.ts'
import { sendQueue } from './closeEvent.ts'

/** Sends what is left of the event as soon as the screen opens, and tells whether that goes on. */
export function useUploads() {
  const [sending] = useQueueBusy()
  const [sendingStatistics, setSendingStatistics] = useState(false)
  useEffect(() => {
    sendQueue()
  }, [])

  async function sendStatistics() {
    setSendingStatistics(true)
    const sent = await uploadStats()
    setSendingStatistics(false)
    if (sent) showBanner('SETTING_SESSION_ANALYTICS_UPDATED_TEXT', 'success')
    else showBanner('ALERT_NO_INTERNET_ALT')
    sendQueue()
  }

  return { uploading: sending || sendingStatistics, sendStatistics }
}

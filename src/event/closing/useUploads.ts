import { useEffect, useState } from 'react'
import { showBanner } from '../../app/banner.ts'
import { useFocusEffect } from '../../app/navigation.ts'
import { every } from '../../core/clock.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { uploadStats } from '../statistics.ts'
import { sendQueue } from './closeEvent.ts'

/** Sends what is left of the event as soon as the screen opens, and tells whether that goes on. */
export function useUploads() {
  const [sending, setSending] = useState(true)
  const [sendingStatistics, setSendingStatistics] = useState(false)
  useEffect(() => {
    sendQueue()
  }, [])
  useFocusEffect(() => every(1000, () => setSending(SendOutQueue.shared.isBusy)))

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

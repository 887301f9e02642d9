import { useEffect } from 'react'
import { useIsFocused } from '../app/navigation.ts'
import { SharingAction } from './records.ts'
import { SendOutQueue } from './SendOutQueue.ts'

const { aws, email, sms, whatsapp } = SharingAction

/** Sends what guests wait for, each time that internet returns or the screen comes on top. */
export function useQueueRuns(online: boolean) {
  const focused = useIsFocused()
  useEffect(() => {
    const queue = SendOutQueue.shared
    if (online && focused && !queue.isProcessing) queue.sendOutQueue([aws, email, sms, whatsapp])
  }, [online, focused])
}

import { useEffect } from 'react'
import { useIsFocused } from '../shell/navigation.ts'
import { uploadStats } from '../statistics/statistics.ts'
import { SendOutQueue } from './SendOutQueue.ts'

/** Sends what guests wait for, each time that internet returns or the screen comes on top. */
export function useQueueRuns(online: boolean) {
  const focused = useIsFocused()
  useEffect(() => {
    if (!online || !focused) return
    SendOutQueue.shared.catchUp()
    uploadStats()
  }, [online, focused])
}

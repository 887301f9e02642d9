import { useEffect, useEffectEvent } from 'react'
import { useQueue } from '../queue/records.ts'
import { SendOutQueue } from '../queue/SendOutQueue.ts'
import { useIsFocused } from '../shell/navigation.ts'

/** While the component's screen is on top, whatever comes into the queue is worked off at once. */
export function useQueueWatch() {
  const { queue } = useQueue()
  const focused = useIsFocused()
  const work = useEffectEvent(() => {
    if (focused) SendOutQueue.shared.catchUp()
  })
  useEffect(work, [queue])
}

import { useState } from 'react'
import { every } from '../core/clock.ts'
import { useFocusEffect } from '../shell/navigation.ts'
import { SendOutQueue } from './SendOutQueue.ts'

/** Whether files and messages are on their way. Until the first look they are: the screens that ask start with that. */
export function useQueueBusy() {
  const [sending, setSending] = useState(true)
  useFocusEffect(() => every(1000, () => setSending(SendOutQueue.shared.isBusy)))
  return [sending, setSending] as const
}

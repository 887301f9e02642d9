import { useEffect, useRef, useState } from 'react'
import { after } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import { useEvent } from '../../core/events.ts'
import { useOnline } from '../../core/internet/useOnline.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { type Queue, setQueue } from '../records.ts'
import { SendOutQueue } from '../SendOutQueue.ts'
import { useQueueBusy } from '../useQueueBusy.ts'
import { useQueueRuns } from '../useQueueRuns.ts'
import { isUpload, type QueueRow } from './rows.ts'

const sendAll = () => SendOutQueue.shared.sendOutQueue(Object.values(SharingAction))

/** What is on its way, with the operator's means to stop it and to send again. */
export function useTransfers(rows: readonly QueueRow[]) {
  const online = useOnline()
  useQueueRuns(online)
  const [sending, setSending] = useQueueBusy()
  const [reuploading, setReuploading] = useState(false)
  const [progress, setProgress] = useState<Readonly<Record<string, number>>>({})
  useEvent('putAWSObjectProgress', ({ path, data }) =>
    setProgress((before) => ({ ...before, [getNameFromPath(path)]: data })),
  )

  // Once each file was tried, one more run confirms them, and sends the messages that have waited.
  const isUntried = (row: QueueRow) => isUpload(row) && !row.share.uploaded && !row.share.error
  const tried = reuploading && online && !rows.some(isUntried)
  useEffect(() => {
    if (!tried) return
    const stops = [after(3000, sendAll), after(5000, () => setReuploading(false))]
    return () => {
      for (const stop of stops) stop()
    }
  }, [tried])

  /** Ends the wait for the run that an edit of the queue is followed by. */
  const planned = useRef(() => {})

  function buttonCancelUpload() {
    planned.current()
    SendOutQueue.shared.halt()
    setSending(false)
    setReuploading(false)
    setProgress({})
  }

  function sendAgain(next: Queue, isReupload = false) {
    setProgress({})
    setQueue(next)
    planned.current = after(500, () => {
      sendAll()
      if (isReupload) setReuploading(true)
    })
  }

  const reupload = (next: Queue) => sendAgain(next, true)

  return { online, sending, busy: sending || reuploading, progress, buttonCancelUpload, sendAgain, reupload }
}

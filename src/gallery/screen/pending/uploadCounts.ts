import { useMemo } from 'react'
import { SharingAction } from '../../../core/enums.ts'
import { type Queue, useQueue } from '../../../queue/records.ts'

/** How many of the queue's files are online, still to come and failed. What has failed still counts as to come. */
export function countUploads(queue: Queue = []) {
  const counts = { successUpload: 0, pendingUpload: 0, failedUpload: 0 }
  for (const { sharing } of queue) {
    const uploads = sharing.filter(({ action }) => action === SharingAction.aws)
    if (uploads.some(({ uploaded }) => uploaded)) counts.successUpload++
    if (uploads.some(({ uploaded }) => !uploaded)) counts.pendingUpload++
    if (uploads.some(({ error }) => error !== null)) counts.failedUpload++
  }
  return counts
}

export function useUploadCounts() {
  const { queue } = useQueue()
  return useMemo(() => countUploads(queue), [queue])
}

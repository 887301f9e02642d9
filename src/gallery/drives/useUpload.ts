import { useEffect, useRef, useState } from 'react'
import { Run } from '../../core/clock.ts'
import { showBanner } from '../../shell/banner.ts'
import { type UploadProgress, type UploadRequest, uploadFiles } from './uploadFiles.ts'

/** One upload at a time, which ends with its page. There is progress while it goes on. */
export function useUpload() {
  const [progress, setProgress] = useState<UploadProgress>()
  const run = useRef<Run>(undefined)
  useEffect(() => () => run.current?.cancel(), [])

  async function upload(request: UploadRequest) {
    if (run.current) return
    const own = new Run()
    run.current = own
    try {
      const outcome = await uploadFiles(request, own, setProgress)
      if (own.signal.aborted) return
      const isSent = outcome === 'SETTING_CLOUD_UPLOAD_SUCCESS'
      showBanner(outcome, isSent ? 'success' : 'error', 3000, isSent ? undefined : 'SETTING_CLOUD_WARNING')
    } finally {
      run.current = undefined
      setProgress(undefined)
    }
  }
  return { upload, progress }
}

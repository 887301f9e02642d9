import { useEffect, useRef, useState } from 'react'
import { Run } from '../../core/clock.ts'
import { isSameEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { DRIVE_UPLOADS } from '../../core/storageKeys.ts'
import { readJson, useJson, writeJson } from '../../core/store.ts'
import type { RowContext } from '../../settings/rules/context.ts'
import { showBanner } from '../../shell/banner.ts'
import { type UploadProgress, type UploadRequest, uploadFiles } from './uploadFiles.ts'

type Uploads = RowContext['uploads']

/** Until all files are there, the upload's row tells how many are, whatever has ended it. */
function note(row: string, progress?: UploadProgress) {
  const uploads = readJson<Uploads>(DRIVE_UPLOADS)
  if (progress || uploads?.[row]) writeJson(DRIVE_UPLOADS, { ...uploads, [row]: progress } satisfies Uploads)
}

/** One upload at a time, which ends with its page. There is progress while it goes on. */
export function useUpload() {
  const [progress, setProgress] = useState<UploadProgress>()
  const uploads = useJson<Uploads>(DRIVE_UPLOADS)
  const run = useRef<Run>(undefined)
  useEffect(() => () => run.current?.cancel(), [])

  /** `row` is the key of the row that began it. */
  async function upload(request: UploadRequest, row: string) {
    if (run.current) return
    const event = readPreferences()
    const own = new Run()
    run.current = own
    try {
      const outcome = await uploadFiles(request, own, (progress) => {
        setProgress(progress)
        // The last file may arrive when its event is closed.
        if (isSameEvent(event, readPreferences())) note(row, progress)
      })
      const isSent = outcome === 'SETTING_CLOUD_UPLOAD_SUCCESS'
      if (isSent || outcome === 'SETTING_CLOUD_NO_FILES') note(row)
      if (own.signal.aborted) return
      showBanner(outcome, isSent ? 'success' : 'error', 3000, isSent ? undefined : 'SETTING_CLOUD_WARNING')
    } finally {
      run.current = undefined
      setProgress(undefined)
    }
  }
  return { upload, progress, uploads }
}

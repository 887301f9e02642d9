import { useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import type { Edit } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { Covered } from '../../ui/Covered.tsx'
import { DropboxLogin } from './DropboxLogin.tsx'
import type { DriveName } from './drives.ts'
import { GoogleLogin } from './GoogleLogin.tsx'
import { lacksDropboxLogin, lacksGoogleLogin } from './lacksLogin.ts'
import { UploadingSheet } from './UploadingSheet.tsx'
import type { UploadRequest } from './uploadFiles.ts'
import { useUpload } from './useUpload.ts'

/** The operator signs in to cloud drives, and sends the event's files there. */
export function GoogledriveDropbox(props: PageProps) {
  const { upload, progress, uploads } = useUpload()
  const missing = useMissingLogin()
  const asksForDropbox = missing === 'dropbox' && !progress
  const send =
    (request: UploadRequest): Edit =>
    ({ key = '' }) =>
    () =>
      upload(request, key)
  return (
    <>
      <Covered when={asksForDropbox}>
        <RowsPage
          {...props}
          context={{ uploads }}
          edits={{
            upload_rendered_files_drive: send({ kind: 'rendered', drive: 'google' }),
            upload_original_files_drive: send({ kind: 'originals', drive: 'google' }),
            upload_rendered_files_dropbox: send({ kind: 'rendered', drive: 'dropbox' }),
            upload_original_files_dropbox: send({ kind: 'originals', drive: 'dropbox' }),
          }}
        >
          <GoogleLogin isMissing={missing === 'google' && !progress} />
          <UploadingSheet show={!!progress} progress={progress} />
        </RowsPage>
      </Covered>
      <DropboxLogin isMissing={asksForDropbox} />
    </>
  )
}

/** The event may switch on both at any time. Whoever is signing in to one finishes that first. */
function useMissingLogin() {
  const google = useFromPreferences(lacksGoogleLogin)
  const dropbox = useFromPreferences(lacksDropboxLogin)
  const isMissing = { google, dropbox }
  const [current, setCurrent] = useState<DriveName>()
  const next = current && isMissing[current] ? current : google ? 'google' : dropbox ? 'dropbox' : undefined
  if (next !== current) setCurrent(next)
  return next
}

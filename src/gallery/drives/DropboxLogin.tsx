import { useEffect, useState } from 'react'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { BrowserDropbox } from './BrowserDropbox.tsx'
import { connectDropbox } from './connectDropbox.ts'
import { getDropboxAuthLink } from './dropbox.ts'
import { UploadingSheet } from './UploadingSheet.tsx'

/** Asks the operator to sign in to Dropbox while `isMissing` is set. Who doesn't want to has Dropbox off again. */
export function DropboxLogin({ isMissing }: { isMissing: boolean }) {
  const [isConnecting, setConnecting] = useState(false)
  useEffect(() => {
    if (isMissing) sendLogEvent('dropbox_enabled')
  }, [isMissing])

  async function connect(code: string) {
    setConnecting(true)
    await connectDropbox(code)
    setConnecting(false)
  }
  return (
    <>
      {isMissing && !isConnecting && (
        <BrowserDropbox
          uri={getDropboxAuthLink()}
          onBack={() => dataUploader([{ key: 'connect_dropbox', val: false }])}
          onCode={connect}
        />
      )}
      <UploadingSheet show={isConnecting} />
    </>
  )
}

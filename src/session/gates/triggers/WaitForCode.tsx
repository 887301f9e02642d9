import { useEffect, useEffectEvent, useRef } from 'react'
import { CameraType, KalvionSessionType } from '../../../core/enums.ts'
import { useOnline } from '../../../core/internet/useOnline.ts'
import { readPreferences, updatePreferences, usePreference } from '../../../core/preferences.ts'
import { useCamera } from '../../../devices/camera/useCamera.tsx'
import { useQueueRuns } from '../../../queue/useQueueRuns.ts'
import type { PageProps } from '../../stagePages.tsx'
import { QRtoStartOverlay } from './overlays.tsx'
import { readStartCode } from './startCode.ts'

/** Starts the session of guests who hold a code before the booth's own camera, whichever one will take the shots. */
export function WaitForCode({ session, answer }: PageProps) {
  // What guests asked for goes out while nobody is here.
  useQueueRuns(useOnline())

  const side = usePreference('camera') === CameraType.BACK ? CameraType.BACK : CameraType.FRONT
  // At the session's own rate, so that its camera needn't open anew.
  const { barcode } = useCamera(side, 'cover', true, false, session.sessionType === KalvionSessionType.slomo)
  const started = useRef(false)
  const start = useEffectEvent(() => {
    // A code on the wall behind the guests says nothing.
    const code = barcode?.map(({ value }) => readStartCode(value, readPreferences())).find((code) => code)
    // The next guests may hold theirs up already.
    if (!code || started.current) return
    started.current = true
    if (code.contact) updatePreferences({ qrToStartData: code.contact })
    answer(code.contact && { hasContact: true })
  })
  useEffect(() => start(), [barcode])

  return <QRtoStartOverlay stop={() => session.onBack(false)} />
}

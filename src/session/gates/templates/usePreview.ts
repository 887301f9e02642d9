import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import { CameraProblem, removeShots, type Shot } from '../../../devices/cameras.ts'
import { readGoPro } from '../../../devices/gopro/goPro.ts'
import { decodePicture } from '../../../ui/media/atHand.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import type { SessionRun } from '../../SessionRun.ts'
import { canPreview } from './picks.ts'

/** A photo of the guests, as long as the page shows. Only the latest is kept. */
export function usePreview(session: SessionRun) {
  const { camera, sessionType } = session
  const [photo, setPhoto] = useState<Shot>()
  const [isReady, setReady] = useState(false)
  const [isTaking, setTaking] = useState(false)
  const taking = useRef<Promise<Shot | undefined>>(undefined)
  const isShown = useRef(false)
  const guard = useTapGuard(1000)

  async function captureFrame() {
    const answers = await camera.getReady()
    // The camera may belong to the next stage by now.
    if (!isShown.current) return
    setReady(answers)
    if (answers) await takePhoto()
    else if (camera.alert) session.fail(new CameraProblem('the camera does not answer'))
  }

  async function takePhoto() {
    setTaking(true)
    taking.current = (camera.takePreview ?? camera.takePhoto)()
    const taken = await taking.current
    // The designs show nothing until they can show all of it.
    if (taken?.path) await decodePicture(taken.path)
    setTaking(false)
    if (isShown.current) setPhoto((before) => taken ?? before)
    else if (taken) removeShots([taken])
  }

  const begin = useEffectEvent(() => {
    if (canPreview(sessionType, readPreferences(), readGoPro())) guard(captureFrame)
  })
  useEffect(() => {
    isShown.current = true
    begin()
    return () => {
      isShown.current = false
    }
  }, [])
  useEffect(() => photo && (() => removeShots([photo])), [photo])

  // Those that are attached need seconds for a photo, and take no other one meanwhile.
  const isAttached = !!camera.alert
  return {
    previewFile: photo?.path ? photo : null,
    isBusy: isAttached && isTaking,
    whenFree: async () => {
      if (isAttached) await taking.current
    },
    takeAgain: isReady ? () => !isTaking && guard(captureFrame) : undefined,
  }
}

import { now, ofDevice, sleep } from '../../core/clock.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { createFileName } from '../../core/media/mediaNames.ts'
import { readPreferences } from '../../core/preferences.ts'
import { capture, getDeviceName } from '../../platform/devices/dslr.ts'
import { preparePicture } from '../../platform/pictures.ts'
import type { SessionCamera } from '../cameras.ts'
import { rotateFile } from './rotateFile.ts'

/** Guests may push a cable back in. */
const LONGEST_ABSENCE = 10_000

/** A whole photo takes 100 MB, and a session has several. On paper nobody sees more than this. */
const printable: ImageBitmapOptions = { resizeWidth: 3000, resizeQuality: 'high' }

let wasThere = false

/** It takes photos only. */
export const dslrCamera: SessionCamera = {
  alert: 'dslr',

  open() {
    wasThere = false
    // It takes a moment to connect: guests still answer questions.
    getDeviceName()
    return () => {}
  },

  async getReady() {
    const end = now() + (wasThere ? ofDevice(LONGEST_ABSENCE) : 0)
    while (!(await getDeviceName())) {
      if (now() >= end) return false
      await sleep(ofDevice(1000))
    }
    wasThere = true
    return true
  },

  useLivePicture: () => undefined,

  async takePhoto() {
    const { sessionID, dslrPhotoRotation } = readPreferences()
    const taken = `${getGuestFolder()}/${createFileName(sessionID ?? 0, KalvionSessionType.photo)}`
    if (!(await capture(taken))) return undefined
    const path = (dslrPhotoRotation && (await rotateFile(taken, dslrPhotoRotation))) || taken
    // The result is drawn from it right after the last photo.
    preparePicture(path, undefined, printable)
    return { path }
  },

  startClip: async () => undefined,
}

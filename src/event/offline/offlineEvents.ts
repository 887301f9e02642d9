// Events of the older backend come as a zip file with everything in it.
import { notBuilt } from '../../platform/notBuilt.ts'

export type OldBackendCall = {
  eventID: number | string
  accessKey: string
  androidID: string
  deviceName: string
  testing?: boolean
}

/** Loads the event's zip file into the cache. Answers the status; only 200 means that it is there. */
export async function downloadZip(_event: OldBackendCall & { onlineSync?: boolean }) {
  notBuilt('downloadZip')
  return 404
}

/** Puts a demo event that the application holds itself in place of a download. */
export async function copyDemoEvent(_kind: 'Photo' | 'Spinner') {
  notBuilt('copyDemoEvent')
  return false
}

/** Makes the zip file in the cache the current event. */
export async function loadZipEvent() {
  notBuilt('loadZipEvent')
  return false
}

export async function checkStatusEvent(_event: OldBackendCall) {
  notBuilt('checkStatusEvent')
  return { ok: false, status: 0 }
}

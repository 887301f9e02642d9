import { render } from 'vitest-browser-react'
import { collectScreens } from '../app/collectScreens.ts'
import { NoticeBanner } from '../app/NoticeBanner.tsx'
import { StackView } from '../app/StackView.tsx'
import { KalvionSessionType, SharingAction } from '../core/enums.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../core/preferences.ts'
import { writeJson } from '../core/store.ts'
import { externalFiles, put } from '../platform/files.ts'
import { readRecipients } from '../queue/messages/recipients.ts'
import { newRequest, type Queue, readQueue } from '../queue/records.ts'
import { noteResult } from '../queue/results.ts'
import type { SharingPageParams } from '../sharing/sharedResult.ts'
import { push, reset } from '../shell/navigation.ts'
import { emptyScreens } from './emptyScreens.ts'

export const name = '7-20260912-200000.000-photo-2x6.jpg'
export const mediaPath = `file://${externalFiles}/gallery/${name}`
export const sessionType = KalvionSessionType.photo

/** The guests' road as far as the sharing screen. Only the screens of its folder are real. */
export async function openSharing(settings: Partial<Preferences> = {}, params: SharingPageParams = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7, sessionID: 7, sharingMethodEmail: true, ...settings })
  const { fromProcessPage = true } = params
  const upload = newRequest({ action: SharingAction.aws })
  writeJson('queue', fromProcessPage ? [] : [{ path: name, insertTime: 1, sharing: [upload] }])
  await put(mediaPath.replace('file://', ''), new Blob(['a picture']))
  reset('Main')
  if (fromProcessPage) {
    const earlySharingOptions = readRecipients(settings.qrToStartData ?? {})
    await noteResult({ mediaPath, sessionType, earlySharingOptions })
    push('Session', { sessionType })
    push('Process', { run: 0 })
  }
  push('SharingPage', { mediaPath, sessionType, fromProcessPage, ...params })
  await render(
    <>
      <StackView screens={{ ...collectScreens(), ...emptyScreens('Landingscreen', 'Main', 'Session', 'Process') }} />
      <NoticeBanner />
    </>,
  )
}

export const queued = () =>
  (readQueue() as Queue).map(({ path, sharing }) => [path, ...sharing.map(({ action, email }) => email ?? action)])

// What the application does once at its start, and what it watches from then on.
import { createAppFolders } from '../activation/folders.ts'
import { finishSetUp } from '../booth/settings/setUp.ts'
import { after, ofDevice } from '../core/clock.ts'
import { endGuest } from '../core/guest.ts'
import { initSingular, sendLogEvent } from '../core/internet/analytics.ts'
import { initRemoteConfig } from '../core/internet/remoteConfig.ts'
import { cleanLogs } from '../core/log/debugLog.ts'
import { updatePreferences } from '../core/preferences.ts'
import { MMKV_QUEUE } from '../core/storageKeys.ts'
import { saved } from '../core/store.ts'
import { adjustCamera } from '../devices/camera/adjustCamera.ts'
import { keepConnected } from '../devices/keepConnected.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { readOwnWrites } from '../event/sync/ownWrites.ts'
import { keepAwake } from '../platform/browser/wakeLock.ts'
import { getConnection, onConnection } from '../platform/host.ts'
import { secondPush } from '../platform/internet/push.ts'
import { takeLinks } from '../platform/launchLink.ts'
import { clearCacheFolder } from '../queue/records.ts'
import { queueLeftResults } from '../queue/results.ts'
import { whenNoGuest } from '../shell/guests.ts'
import { pressBackKey } from '../shell/navigation.ts'
import { listenToNotifications } from './notifications.ts'
import { announceReels } from './watchers/announceReels.ts'
import { askForLogin } from './watchers/askForLogin.ts'
import { countDownLockOut } from './watchers/countDownLockOut.ts'
import { followLanguage } from './watchers/followLanguage.ts'
import { followTheme } from './watchers/followTheme.ts'
import { keepRecords } from './watchers/keepRecords.ts'
import { leaveAbandoned } from './watchers/leaveAbandoned.ts'
import { copyFilms } from './watchers/ready/copyFilms.ts'
import { loadMask } from './watchers/ready/loadMask.ts'
import { loadScenes } from './watchers/ready/loadScenes.ts'
import { refreshPushToken } from './watchers/refreshPushToken.ts'
import { runStation } from './watchers/runStation.ts'
import { runTelevision } from './watchers/runTelevision.ts'
import { sendQueue } from './watchers/sendQueue.ts'
import { sendStatistics } from './watchers/sendStatistics.ts'
import { signOutOfDrive } from './watchers/signOutOfDrive.ts'
import { WebSocketWatcher } from './watchers/WebSocketWatcher.ts'

/** Answers the function that ends it all. The watchers look for the first time here, in this order. */
export function startUp() {
  // What a crash left of the last guest, before the next one can begin.
  endGuest()
  clearCacheFolder(queueLeftResults())
  // Whatever was stored: the page before this one has taken its connections with it.
  updatePreferences({ quenvarBoxConnected: false })
  secondPush.initialise()
  createAppFolders()
  cleanLogs()
  takeLinks()
  finishSetUp()
  // What the page before this one could not bring to the backend.
  dataUploader(readOwnWrites())
  const stops = [
    keepRecords(),
    WebSocketWatcher(),
    followLanguage(),
    followTheme(),
    signOutOfDrive(),
    askForLogin(),
    runStation(),
    runTelevision(),
    announceReels(),
    loadScenes(),
    copyFilms(),
    loadMask(),
    refreshPushToken(),
    countDownLockOut(),
    sendQueue(),
    sendStatistics(),
    leaveAbandoned(),
    adjustCamera(),
    keepConnected(),
    listenToNotifications(),
    followHost(),
    listenToBackKey(),
    keepAwake(),
    // None of this may hold up the first screen.
    after(1000, tellOfStart),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function tellOfStart() {
  initRemoteConfig()
  initSingular()
  sendLogEvent('app_launch')
}

/** A host that was restarted knows nothing of what this page had begun with the one before. */
function followHost() {
  let lost = false
  return onConnection(() => {
    if (getConnection() === 'lost') lost = true
    if (getConnection() !== 'connected' || !lost) return
    loadMissingFiles()
    whenNoGuest(startAfresh)
  })
}

/** On a full disk, this page alone has the last results: it stays until there is room. */
async function startAfresh() {
  if (await saved(MMKV_QUEUE)) location.reload()
  else after(ofDevice(10_000), () => whenNoGuest(startAfresh))
}

/** Guests who are in a session see what the browser asked for in vain. */
function loadMissingFiles() {
  for (const picture of document.images) {
    const { complete, naturalWidth, src } = picture
    if (complete && naturalWidth === 0) picture.src = src
  }
  for (const film of document.querySelectorAll('video')) if (film.error) film.load()
}

/** Tablets have a back key; keyboards have Escape. */
function listenToBackKey() {
  const onKey = (event: KeyboardEvent) => {
    if (event.defaultPrevented || !['BrowserBack', 'GoBack', 'Escape'].includes(event.key)) return
    event.preventDefault()
    pressBackKey()
  }
  window.addEventListener('keydown', onKey)
  return () => window.removeEventListener('keydown', onKey)
}

// The maker's news come in the language of the booth.
import { i18nInstance } from '../../i18n/i18n.ts'
import { push } from '../../platform/internet/push.ts'
import { MMKV_DEVICE_PUSH_TOKEN } from '../storageKeys.ts'
import { readJson, writeJson } from '../store.ts'

type Registration = { token: string; lang: string }

const topicOf = (lang: string) => `Kalvion-News-${lang}`

/** Whether this page may show notifications. Asks whoever sits before it, unless that was answered before. */
export async function checkUserPermission() {
  try {
    return (await Notification.requestPermission()) === 'granted'
  } catch {
    // Not every browser has notifications.
    return false
  }
}

/** Subscribes this device to the news in the current language, and to no others. */
export async function pushToken() {
  const token = (await checkUserPermission()) && (await push.getToken())
  if (!token) return
  // Nothing below waits: of several calls under way, the last one finds the last language.
  const lang = i18nInstance.language.toUpperCase()
  const known = readJson<Registration>(MMKV_DEVICE_PUSH_TOKEN)
  if (known?.token === token && known.lang === lang) return
  if (known) push.unsubscribe(topicOf(known.lang))
  writeJson(MMKV_DEVICE_PUSH_TOKEN, { token, lang } satisfies Registration)
  push.subscribe(topicOf(lang))
}

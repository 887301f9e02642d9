// What guests are asked to agree to, if not by the operator, then by the booth. Events bring the booth's words as a default,
// but in one language for all.
import { type Preferences, useFromPreferences } from '../core/preferences.ts'
import type { EventDataNode } from '../core/records.ts'
import { listNodes } from '../core/tree/settingsTree.ts'
import { type TextKey, t, translations, useTranslation } from '../i18n/i18n.ts'

const texts = {
  gdpr_description_text: { field: 'gdprDescriptionText', own: 'SHARE_SESSION_GDPR_CONSENT' },
  gdpr_disclaimer_text: { field: 'gdprDisclaimerText', own: 'SHARE_GDPR_CONSENT' },
} as const satisfies Record<string, { field: keyof Preferences; own: TextKey }>

type Key = keyof typeof texts

const isConsentText = (key = ''): key is Key => key in texts

/** The value of a setting; in place of a consent text that nobody has changed, the booth's own in its language. */
export function withOwnText({ key, value, default: standard }: EventDataNode) {
  if (!value || !isConsentText(key)) return value
  const { own } = texts[key]
  return value === standard || translations(own).includes(String(value)) ? t(own) : value
}

export function useConsentText(key: Key) {
  // Another language brings other words.
  useTranslation()
  return useFromPreferences((now) => {
    const node = listNodes(now.eventData ?? []).find((one) => one.key === key)
    return String(withOwnText({ ...node, key, value: now[texts[key].field] }) ?? '')
  })
}

import { useEffect, useState } from 'react'
import { checkUserPermission } from '../../core/internet/pushToken.ts'
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { areAllowed, isRefusedForGood, requestDevices } from '../../platform/browser/permissions.ts'
import { Icon, type IconName } from '../../ui/Icon.tsx'
import { Switch } from '../../ui/Switch.tsx'
import css from './Permissions.module.css'

/** What the browser decides about. The rest is the device host's, and always on. */
type Asked = 'camera' | 'microphone' | 'notifications'

type PermissionRow = { icon: IconName; title: TextKey; asked?: Asked }

const rows: readonly PermissionRow[] = [
  { icon: 'wifi', title: 'ONBOARDING_PERMISSION_WIFI' },
  { icon: 'bluetooth', title: 'ONBOARDING_PERMISSION_BT' },
  { icon: 'camera', title: 'ONBOARDING_PERMISSION_CAMERA', asked: 'camera' },
  { icon: 'microphone', title: 'ONBOARDING_PERMISSION_MIC', asked: 'microphone' },
  { icon: 'gallery', title: 'ONBOARDING_PERMISSION_FILES' },
  { icon: 'place', title: 'ONBOARDING_PERMISSION_LOCATION' },
  { icon: 'news', title: 'ONBOARDING_PERMISSION_NOTIFICATIONS', asked: 'notifications' },
]

const check = (name: Asked) => (name === 'notifications' ? checkUserPermission() : areAllowed(name))
const request = (name: Asked) => (name === 'notifications' ? checkUserPermission() : requestDevices(name))

type Props = {
  fromSettings?: boolean
  /** Each change reads all rows again. */
  refresh: boolean
  /** Somebody was asked about a row, and has answered. */
  onAnswer: () => void
  /** A row was tapped about which the browser asks no more. */
  onRefused: () => void
}

/** What the booth needs, with a switch that shows whether it may. */
export function Permissions({ fromSettings, refresh, onAnswer, onRefused }: Props) {
  const { t } = useTranslation()
  const [allowed, setAllowed] = useState<Partial<Record<Asked, boolean>>>({})
  const note = (name: Asked, isAllowed: boolean) => setAllowed((before) => ({ ...before, [name]: isAllowed }))

  // The browser may ask about one of them, and nobody answer: the others don't wait for that.
  useEffect(() => {
    for (const { asked } of rows) if (asked) check(asked).then((isAllowed) => note(asked, isAllowed))
  }, [refresh])

  async function press(name: Asked) {
    if (await isRefusedForGood(name)) return onRefused()
    note(name, await request(name))
    onAnswer()
  }

  return (
    <div className={css.list}>
      {rows.map(({ icon, title, asked }) => {
        const enabled = !asked || !!allowed[asked]
        return (
          <button
            key={icon}
            type="button"
            role="switch"
            aria-checked={enabled}
            className={css.row}
            disabled={enabled}
            onClick={() => asked && press(asked)}
          >
            <span className={css.icon}>
              <Icon name={icon} />
            </span>
            <b>{t(title)}</b>
            <Switch on={enabled} />
          </button>
        )
      })}
      {!fromSettings && (
        <p>
          {t('ONBOARDING_PERMISSION_EXPLANATION_ONE')} {t('ONBOARDING_PERMISSION_EXPLANATION_TWO')}
        </p>
      )}
    </div>
  )
}

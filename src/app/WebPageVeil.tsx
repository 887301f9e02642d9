import { type CSSProperties, useEffect, useSyncExternalStore } from 'react'
import { every, ofDevice } from '../core/clock.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { getWebPage, onWebPage, ROOM_ABOVE } from '../platform/internet/links.ts'
import { useBackKey } from '../shell/navigation.ts'
import { Icon } from '../ui/Icon.tsx'
import { tellPresence } from '../ui/touch/useIdle.ts'
import css from './WebPageVeil.module.css'

/** Lies between the booth and the window of a web page. Any touch of it leads back, and its button says so. */
export function WebPageVeil() {
  const close = useSyncExternalStore(onWebPage, getWebPage)
  return close && <Veil close={close} />
}

function Veil({ close }: { close: () => void }) {
  const { t } = useTranslation()
  // Whoever reads touches only the other window.
  useEffect(() => every(ofDevice(2000), tellPresence), [])
  useBackKey(() => {
    close()
    return true
  })
  return (
    <button type="button" className={css.veil} style={{ '--room': `${ROOM_ABOVE}px` } as CSSProperties} onClick={close}>
      <span className={css.close}>
        <Icon name="close" size={24} />
        {t('BACKGROUND_GALLERY_CLOSE')}
      </span>
    </button>
  )
}

/*
 * Shows a button whose icon follows the stored volume and which opens and closes a slider. The
 * volume itself isn't kept here: `change` stores it, and `useVolume` brings it back to the slider
 * and the icon. Only whether the slider is open is the component's own state.
 */
import { type CSSProperties, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { useFocusEffect } from '../../shell/navigation.ts'
import { Icon } from '../../ui/Icon.tsx'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import css from './VolumeButton.module.css'
import { storeVolume, useVolume, volumeIcon } from './volume.ts'

/** How loud the experiences are. What sounds already follows `onChange`; what comes later reads `readVolume`. */
export function VolumeButton({ onChange }: { onChange?: (volume: number) => void }) {
  const { t } = useTranslation()
  const volume = useVolume()
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  // Does nothing on focus: `close` is returned as the clean-up, so that the slider isn't still
  // open when guests come back to the screen.
  useFocusEffect(() => close)
  useIdle(isOpen, ABANDONED, close)

  function change(next: number) {
    storeVolume(next)
    onChange?.(next)
  }

  return (
    <div className={css.volume}>
      {isOpen && (
        <div className={css.slider} style={{ '--level': volume } as CSSProperties}>
          <input
            type="range"
            aria-label={t('LABEL_VOLUME')}
            min={0}
            max={1}
            step={0.1}
            value={volume}
            onChange={({ target }) => change(target.valueAsNumber)}
          />
        </div>
      )}
      <button
        type="button"
        aria-label={t('LABEL_VOLUME')}
        aria-expanded={isOpen}
        className={css.button}
        onClick={() => setOpen(!isOpen)}
      >
        <Icon name={volumeIcon(volume)} size={28} />
      </button>
    </div>
  )
}

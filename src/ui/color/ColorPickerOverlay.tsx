import { Slider } from 'radix-ui'
import { type CSSProperties, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { ColorPanel } from './ColorPanel.tsx'
import css from './ColorPickerOverlay.module.css'
import { type Hsva, toHex } from './hsva.ts'
import { readColor } from './readColor.ts'

type Props = {
  /** Taken once, when the picker appears. */
  activeColor?: string
  /** Receives the colour as "#RRGGBB" or "#RRGGBBAA"; the starting colour as it was when nothing was changed. */
  onConfirm?(color: string | undefined): void
  onClose?: () => void
  swatches?: readonly string[]
  /** Part of the bottom sheet, which has the title and the close button. Otherwise it covers its page. */
  bottomSheet?: boolean
  pageTitle?: string
  pageSubtitle?: string
}

/** Chooses a colour by hue, saturation, brightness and opacity, or from swatches. */
export function ColorPickerOverlay({ activeColor, onConfirm, onClose, swatches, bottomSheet, ...page }: Props) {
  const { t } = useTranslation()
  const [shown, setShown] = useState(() => readColor(activeColor))
  // Only a finished change counts, so that an untouched colour is handed back exactly as it came.
  const [chosen, setChosen] = useState(activeColor)

  function choose(color: Hsva) {
    setShown(color)
    setChosen(toHex(color))
  }

  const select = (
    <footer className={css.footer}>
      <button type="button" onClick={() => onConfirm?.(chosen)}>
        {t('SETTINGS_APP_BRANDING_SELECT_COLOR')}
      </button>
    </footer>
  )

  return (
    <div className={bottomSheet ? css.inSheet : css.overlay}>
      {!bottomSheet && (
        <SettingsHeader title={page.pageTitle} subtitle={page.pageSubtitle} enableClose onClose={onClose} />
      )}
      <div
        className={css.picker}
        style={{ '--color': toHex(shown), '--full': toHex({ ...shown, a: 1 }) } as CSSProperties}
      >
        <h3>{t('SETTINGS_APP_BRANDING_SELECTED_COLOR')}:</h3>
        <div className={css.preview} />
        <ColorPanel color={shown} onChange={setShown} onCommit={choose} />
        <ColorSlider
          label={t('SETTING_PHOTO_EFFECTS_BRIGHTNESS')}
          className={css.brightness}
          style={{ '--bright': toHex({ ...shown, v: 1, a: 1 }) } as CSSProperties}
          value={shown.v}
          onChange={(v) => setShown({ ...shown, v })}
          onCommit={(v) => choose({ ...shown, v })}
        />
        <ColorSlider
          label={t('LABEL_OPACITY')}
          className={css.opacity}
          value={shown.a}
          onChange={(a) => setShown({ ...shown, a })}
          onCommit={(a) => choose({ ...shown, a })}
        />
        {swatches && (
          <div className={css.swatches}>
            {swatches.map((swatch, index) => (
              <button
                key={index}
                type="button"
                aria-label={swatch}
                style={{ background: swatch }}
                onClick={() => choose(readColor(swatch))}
              />
            ))}
          </div>
        )}
        {bottomSheet && select}
      </div>
      {!bottomSheet && select}
    </div>
  )
}

type SliderProps = {
  label: string
  className?: string
  style?: CSSProperties
  value: number
  onChange: (value: number) => void
  onCommit: (value: number) => void
}

/** From 1 at the left to 0 at the right. */
const ColorSlider = ({ label, className, style, value, onChange, onCommit }: SliderProps) => (
  <Slider.Root
    className={`${css.slider} ${className}`}
    style={style}
    inverted
    max={1}
    step={0.001}
    value={[value]}
    onValueChange={([next = value]) => onChange(next)}
    onValueCommit={([next = value]) => onCommit(next)}
  >
    <Slider.Track className={css.track} />
    <Slider.Thumb className={css.thumb} aria-label={label} />
  </Slider.Root>
)

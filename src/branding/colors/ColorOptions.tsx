/*
 * Proposes colours to its owner and shows the one that comes back as `selectedColor`. Typed text
 * stays here as a draft until the field is left; then a readable code is proposed, and anything
 * else brings a message and `onWrongCode`. A tap on a swatch proposes it at once. Adding and
 * deleting change the stored swatches and share one guard, so a quick second tap on either is
 * dropped.
 */
import { useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import { usePreference } from '../../core/preferences.ts'
import { readHex } from '../../core/values/colors.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { ColorFields } from '../../ui/color/ColorFields.tsx'
import { toCode } from '../../ui/color/readColor.ts'
import { Icon } from '../../ui/Icon.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import css from './ColorOptions.module.css'
import { addSwatch, deleteSwatch, isOwn, toSwatch } from './swatches.ts'

type Props = {
  selectedColor: string
  updateColor: (color: string) => void
  /** What the operator has typed is no colour. Whoever stores the selected one now stores what nobody meant. */
  onWrongCode?: () => void
  /** The picker covers the page, so the page shows it. */
  showColorPicker: () => void
  /** No squares behind the colour's box. */
  seeThrough?: boolean
}

/** Proposes colours: by their code, or from the swatches, which operators collect for all pages. */
export function ColorOptions({ selectedColor, updateColor, onWrongCode, showColorPicker, seeThrough }: Props) {
  const { t } = useTranslation()
  const swatches = usePreference('appColorSwatches')
  const guard = useTapGuard(1000)
  const [message, showMessage] = useMessage()
  // Undefined means that nobody has typed, and the field shows the selected colour. An empty text
  // is a draft like any other, and no valid code.
  const [typed, setTyped] = useState<string>()
  /** Only a swatch that the operator has touched can be deleted. */
  const [touched, setTouched] = useState<string>()

  const [before, setBefore] = useState(selectedColor)
  // Drops the draft as soon as another colour is selected. Setting state while drawing makes React
  // draw again before anything is shown, so the old text never appears beside the new colour.
  if (before !== selectedColor) {
    setBefore(selectedColor)
    setTyped(undefined)
  }
  const code = typed ?? toCode(selectedColor)
  const selected = toSwatch(selectedColor)

  function choose(swatch: string) {
    setTyped(undefined)
    setTouched(swatch)
    updateColor(swatch)
  }

  function takeCode() {
    // Leaving an untouched field must not propose the code on display, or a stored
    // 'rgba(0,0,0,0.1)' would turn into '#0000001A'.
    if (typed === undefined) return
    if (!readHex(typed)) {
      showMessage(t('SETTINGS_APP_CODE_INCORRECT'))
      return onWrongCode?.()
    }
    // The check on `before` can't be relied on here: if the code names the colour already
    // selected, that doesn't change and the draft would stay.
    setTyped(undefined)
    updateColor(typed)
  }

  function add() {
    const swatch = toSwatch(code)
    if (!swatch) return
    guard(() => {
      if (!addSwatch(swatch)) return showMessage(t('SETTINGS_APP_SWATCH_ALREADY_EXISTS'))
      showMessage()
      // Shows the swatch's own spelling, such as '#AABBCC' for '#abc'. Nothing is proposed here.
      setTyped(swatch)
      setTouched(swatch)
    })
  }

  function remove(swatch: string) {
    guard(() => {
      // The answer is the swatch to select instead. Choosing it marks it as touched, so own
      // swatches can be deleted one after another.
      const next = deleteSwatch(swatch)
      if (next) choose(next)
    })
  }

  const drawSwatch = (swatch: string) => (
    <button
      key={swatch}
      type="button"
      style={{ background: `linear-gradient(${swatch}, ${swatch}), var(--squares)` }}
      aria-label={swatch}
      aria-pressed={toSwatch(swatch) === selected}
      onClick={() => choose(toSwatch(swatch) ?? swatch)}
    />
  )
  const own = swatches.filter(isOwn)

  return (
    <>
      <ColorFields
        color={selectedColor}
        code={code}
        seeThrough={seeThrough}
        onType={setTyped}
        onLeave={takeCode}
        onPick={showColorPicker}
      >
        {touched && touched === selected && own.includes(touched) && (
          <button type="button" className={css.delete} aria-label={t('BTN_DELETE')} onClick={() => remove(touched)}>
            <Icon name="trash" size={20} />
          </button>
        )}
      </ColorFields>
      <div className={css.swatches}>
        <button type="button" aria-label={t('SETTINGS_PHOTO_OVERLAYS_ADD')} onClick={add}>
          <Icon name="plus" size={18} />
        </button>
        {own.map(drawSwatch)}
        {own.length > 0 && <hr />}
        {swatches.filter((swatch) => !isOwn(swatch)).map(drawSwatch)}
      </div>
      <p className={css.message} role="status">
        {message}
      </p>
    </>
  )
}

/** A text that goes by itself. */
function useMessage() {
  // An object, not a bare text, so that the same message shown again counts as new and gets its
  // full time.
  const [message, setMessage] = useState<{ text?: string }>({})
  // Without a text no timer may start: each `{}` is a new object, so clearing would set off the
  // effect again without end.
  useEffect(() => (message.text ? after(2000, () => setMessage({})) : undefined), [message])
  return [message.text, (text?: string) => setMessage({ text })] as const
}

/*
 * Joins a code field and a colour picker into one row for a colour that the parent holds. Typed
 * text is kept apart from the colour and passed on only once readHex accepts it, so half a code
 * never reaches onChange. Until something is typed, the field shows the code of the current
 * colour.
 */
import { useState } from 'react'
import { readHex } from '../../../../core/values/colors.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { ColorFields } from '../../../../ui/color/ColorFields.tsx'
import { ColorPickerOverlay } from '../../../../ui/color/ColorPickerOverlay.tsx'
import { toCode } from '../../../../ui/color/readColor.ts'
import css from './ColorRow.module.css'

type Props = {
  /** What the colour is for. */
  title: string
  color: string
  onChange: (color: string) => void
}

/** Chooses a colour from the picker, or takes its code. */
export function ColorRow({ title, color, onChange }: Props) {
  const { t } = useTranslation()
  const [isPicking, setPicking] = useState(false)
  // What is typed stays as it is until it is the colour's code.
  const [typed, setTyped] = useState<string>()
  // An empty field is not an error; leaving it brings back the colour's code, while a wrong text
  // stays to be corrected.
  const isWrong = !!typed && !readHex(typed)

  function type(text: string) {
    setTyped(text)
    // '#fe0' is passed on as '#ffee00', but '#12345' is no code and leaves the colour as it was.
    const code = readHex(text)
    if (code) onChange(code)
  }

  return (
    <div>
      <ColorFields
        color={color}
        code={typed ?? toCode(color)}
        isWrong={isWrong}
        onType={type}
        onLeave={() => isWrong || setTyped(undefined)}
        onPick={() => setPicking(true)}
      />
      {isWrong && <p className={css.error}>{t('SETTINGS_APP_CODE_INCORRECT')}</p>}
      {isPicking && (
        <ColorPickerOverlay
          pageTitle={t('SETTINGS_APP_BRANDING_CHOOSE_COLORS')}
          pageSubtitle={title}
          activeColor={color}
          onClose={() => setPicking(false)}
          onConfirm={(chosen = color) => {
            setPicking(false)
            // Otherwise the field would go on showing the typed text instead of the colour just
            // picked.
            setTyped(undefined)
            onChange(chosen)
          }}
        />
      )}
    </div>
  )
}

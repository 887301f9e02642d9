import { useTranslation } from '../../../i18n/i18n.ts'
import type { NumberRow } from '../types.ts'
import { useRows } from '../useRows.ts'
import css from './BottomSheetNumberRows.module.css'

type Props = {
  options?: readonly NumberRow[]
  /** Learns of every change. The rows show what is passed back. */
  onChange: (row: number, value: number) => void
  noAutoFocus?: boolean
}

/** Whole numbers, each with its title, unit and range. */
export function BottomSheetNumberRows({ options, onChange, noAutoFocus }: Props) {
  const { t } = useTranslation()
  return (
    <ul className={css.rows}>
      {useRows(options).map((row, index) => (
        <li key={index}>
          <label>
            <span>
              {row.typeTitle}
              {row.minNumber && row.maxNumber ? (
                <small>{`${t('SETTINGS_BETWEEN')}: ${row.minNumber}-${row.maxNumber} ${row.typeFormat ?? ''}`}</small>
              ) : null}
            </span>
            <span className={css.number}>
              <input
                value={row.value ?? ''}
                inputMode="numeric"
                autoComplete="off"
                // biome-ignore lint/a11y/noAutofocus: The operator opened the sheet to type.
                autoFocus={index === 0 && !noAutoFocus}
                onChange={({ target, nativeEvent }) => {
                  const { data } = nativeEvent as InputEvent
                  // A zero gives way to what is typed, on whichever side of it the finger put the cursor.
                  const number = readNumber(String(row.value) === '0' && data ? data : target.value)
                  if (fits(number, row)) onChange(index, number)
                }}
              />
              {row.typeFormat && <i>{row.typeFormat}</i>}
            </span>
          </label>
        </li>
      ))}
    </ul>
  )
}

/** Counted without leading zeros, or an emptied field that shows 0 would be full. Too long a number can be shortened. */
const fits = (number: number, { value, maxLength = Number.POSITIVE_INFINITY }: NumberRow) =>
  String(number).length <= Math.max(maxLength, String(value ?? '').length - 1)

/** The whole number that a text begins with; 0 where there is none. */
const readNumber = (text: string) => Number.parseInt(text, 10) || 0

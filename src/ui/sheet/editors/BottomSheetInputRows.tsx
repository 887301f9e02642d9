/*
 * Draws a form from the rows that `useRows` returns. Choices and text fields report alike, with
 * the index of their row and the new text.
 */
import type { ReactNode } from 'react'
import type { InputRow } from '../types.ts'
import { useRows } from '../useRows.ts'
import { BottomSheetInputField } from './BottomSheetInputField.tsx'
import css from './BottomSheetInputRows.module.css'

type Props = {
  /**
   * A row with `options` becomes a group of buttons and ignores `type` and `placeholder`. Without
   * them it is a text field, of several lines for "textarea".
   */
  options?: readonly InputRow[]
  /** Learns of every change. The rows show what is passed back. */
  onChange: (row: number, value: string) => void
  /** After the last row. */
  footer?: ReactNode
}

/** A form of text fields and choices, each with its title. */
export function BottomSheetInputRows({ options, onChange, footer }: Props) {
  // Fields leave the focus alone, since otherwise each would take it in turn and the last would
  // keep it. A choice is marked by strict equality, so "wpa" would not mark "WPA".
  return (
    <>
      <ul className={css.rows}>
        {useRows(options).map((row, index) => (
          <li key={index}>
            <h3>{row.title}</h3>
            {row.options ? (
              <div className={css.choices}>
                {row.options.map((choice, position) => (
                  <button
                    key={position}
                    type="button"
                    aria-pressed={choice === row.value}
                    onClick={() => onChange(index, choice)}
                  >
                    {choice}
                  </button>
                ))}
              </div>
            ) : (
              <BottomSheetInputField
                disableFocus
                label={row.title}
                value={row.value}
                placeholder={row.placeholder}
                textArea={row.type === 'textarea'}
                onChange={(text) => onChange(index, text)}
              />
            )}
          </li>
        ))}
      </ul>
      {footer}
    </>
  )
}

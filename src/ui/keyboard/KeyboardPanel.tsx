import type { ComponentProps, Ref } from 'react'
import { CustomKeyboard } from './CustomKeyboard.tsx'
import css from './KeyboardPanel.module.css'
import { layoutFor } from './layouts.ts'

type Props = Omit<ComponentProps<typeof CustomKeyboard>, 'layout'> & {
  /** What is typed into. */
  field: { type: string; inputMode: string }
  ref?: Ref<HTMLDivElement>
  className?: string
}

/** The keyboard along the bottom edge, with the keys that its field needs. */
export function KeyboardPanel({ field, ref, className = '', ...keys }: Props) {
  const layout = layoutFor(field)
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: Beside the keys too, a finger leaves the field its focus.
    <div ref={ref} className={`${css.panel} ${className}`} onMouseDown={(event) => event.preventDefault()}>
      <CustomKeyboard key={layout.rows.join()} {...keys} layout={layout} />
    </div>
  )
}

import { type ReactNode, useEffect } from 'react'
import { hideBanner } from '../../shell/banner.ts'
import { goBack } from '../../shell/navigation.ts'
import { SheetHeader } from '../../ui/sheet/SheetHeader.tsx'
import { SheetLayer } from '../../ui/sheet/SheetLayer.tsx'
import css from './ShareSheet.module.css'

type Props = { title: string; children: ReactNode }

/** Ways to hand something over that other devices have by themselves, as a sheet over the sharing screen. */
export function ShareSheet({ title, children }: Props) {
  // One of the page before would cover it.
  useEffect(hideBanner, [])
  return (
    <SheetLayer show label={title} onDismiss={goBack} onEnter={() => {}} draggable>
      <SheetHeader title={title} loader={false} onClose={goBack} />
      <div className={css.body}>{children}</div>
    </SheetLayer>
  )
}

import type { ReactNode } from 'react'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { GuestButton } from './GuestButton.tsx'
import css from './GuestForm.module.css'

type Props = {
  title: string
  titleCentered?: boolean
  subtitle?: string
  button: string
  disabled: boolean
  onConfirm: () => void
  onClose: () => void
  /** On tablets too, where short forms stand in the middle. */
  fromTop?: boolean
  /** Lies over the page that shows it, and leads back there. */
  over?: boolean
  children: ReactNode
}

/** The frame of the pages where guests type or agree. Everything in it starts and ends on the same two lines. */
export function GuestForm({ button, disabled, onConfirm, fromTop, over, children, ...header }: Props) {
  const content = (
    <>
      <SettingsHeader {...header} enableClose closeArrow={over} />
      <section className={css.body} data-from-top={fromTop}>
        {children}
      </section>
      <footer className={css.footer}>
        <GuestButton disabled={disabled} onPress={onConfirm}>
          {button}
        </GuestButton>
      </footer>
    </>
  )
  if (!over) return <main className={css.page}>{content}</main>
  return (
    <section className={`${css.page} ${css.over}`} role="dialog" aria-modal="true" aria-label={header.title}>
      {content}
    </section>
  )
}

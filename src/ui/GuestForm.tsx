import type { ReactNode } from 'react'
import { GuestButton } from './GuestButton.tsx'
import css from './GuestForm.module.css'
import { SettingsHeader } from './SettingsHeader.tsx'

type Props = {
  title: string
  subtitle?: string
  button: string
  disabled: boolean
  onConfirm: () => void
  onClose: () => void
  children: ReactNode
}

/** The frame of the pages where guests type something. Everything in it starts and ends on the same two lines. */
export const GuestForm = ({ title, subtitle, button, disabled, onConfirm, onClose, children }: Props) => (
  <main className={css.page}>
    <SettingsHeader title={title} subtitle={subtitle} enableClose onClose={onClose} />
    <section className={css.body}>{children}</section>
    <footer className={css.footer}>
      <GuestButton disabled={disabled} onPress={onConfirm}>
        {button}
      </GuestButton>
    </footer>
  </main>
)

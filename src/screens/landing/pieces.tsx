// What the screens before the first event are made of.
import type { ReactNode } from 'react'
import { Icon, type IconName } from '../../ui/Icon.tsx'
import { FlatListItem } from '../../ui/lists/FlatListItem.tsx'
import css from './pieces.module.css'

/** What scrolls, in the middle of the screen, and what stays at its lower edge. On lying phones they are side by side. */
export const Column = ({ footer, children }: { footer: ReactNode; children: ReactNode }) => (
  <div className={css.column}>
    <div className={css.body}>{children}</div>
    <footer className={css.footer}>{footer}</footer>
  </div>
)

export const Lead = ({ children }: { children: string }) => <p className={css.lead}>{children}:</p>

type RowProps = { icon: IconName; children: string; onPress: () => void }

export const Row = ({ icon, children, onPress }: RowProps) => (
  <FlatListItem>
    <button type="button" className={css.row} onClick={onPress}>
      <Icon name={icon} size={28} />
      <span>{children}</span>
      <Icon name="arrow" size={20} />
    </button>
  </FlatListItem>
)

type LinkProps = { arrow?: boolean; underlined?: boolean; children: string; onPress: () => void }

export const TextLink = ({ arrow, underlined, children, onPress }: LinkProps) => (
  <button type="button" className={`${css.link} ${underlined ? css.underlined : ''}`} onClick={onPress}>
    {children} {arrow && <Icon name="next_page" size={18} />}
  </button>
)

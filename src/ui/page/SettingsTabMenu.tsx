import type { CSSProperties } from 'react'
import { useTapGuard } from '../touch/useTapGuard.ts'
import css from './SettingsTabMenu.module.css'

type Props<Value> = {
  menuItems: readonly { label: string; value: Value }[]
  activeTab: Value
  activeItemChanged: (value: Value) => void
  /** The tabs are a row that scrolls sideways. */
  scroll?: boolean
  /** The active tab is a filled button instead of an underlined word. */
  buttonsStyle?: boolean
  noHorizontalPadding?: boolean
  /** Of a row that doesn't scroll. */
  menuPaddingLeft?: number
}

const widths = [undefined, css.one, css.two, css.three]

/** Draws the tabs of a screen and tells it which one was tapped: the screen keeps which one is active. */
export function SettingsTabMenu<Value extends string | number>(props: Props<Value>) {
  const { menuItems, activeTab, activeItemChanged, scroll, buttonsStyle, noHorizontalPadding, menuPaddingLeft } = props
  const guard = useTapGuard(500)
  const width = widths[menuItems.length] ?? ''
  return (
    <div
      role="tablist"
      className={`${css.tabs} ${scroll ? css.scroll : ''} ${buttonsStyle ? css.filled : ''}`}
      style={menuPaddingLeft && !scroll ? ({ '--left': `${menuPaddingLeft}px` } as CSSProperties) : undefined}
    >
      {menuItems.map(({ label, value }, index) => (
        <button
          key={index}
          ref={value === activeTab ? showTab : undefined}
          type="button"
          role="tab"
          aria-selected={value === activeTab}
          className={`${css.tab} ${width} ${noHorizontalPadding ? css.tight : ''}`}
          onClick={() => guard(() => activeItemChanged(value))}
        >
          <span>{label}</span>
        </button>
      ))}
    </div>
  )
}

/** So much of a tab's neighbours is in view: on a phone, nobody would look for those beyond the edge. */
const NEIGHBOUR = 40

/** Scrolls the row of tabs as far as needed, and nothing around it: also when the device is turned. */
function showTab(tab: HTMLElement | null) {
  const row = tab?.parentElement
  if (!row) return
  const show = () => {
    const start = tab.offsetLeft - row.offsetLeft - NEIGHBOUR
    const end = start + tab.offsetWidth + 2 * NEIGHBOUR
    row.scrollLeft = Math.max(end - row.clientWidth, Math.min(row.scrollLeft, start))
  }
  show()
  const size = new ResizeObserver(show)
  size.observe(row)
  return () => size.disconnect()
}

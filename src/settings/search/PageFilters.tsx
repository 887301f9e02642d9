/*
 * Draws the chips that choose which pages a search covers: one set lists the pages of the tree
 * under their sections, the other repeats the chosen ones. Neither keeps state. Both get the
 * selection from their parent and hand a tapped page back through onToggle, so one callback serves
 * adding and removing. Chips are marked by key, not by object, so a page stays pressed when the
 * tree is built anew.
 */
import type { EventDataNode } from '../../core/records.ts'
import { Icon } from '../../ui/Icon.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsSectionHeader } from '../../ui/sections/SettingsSectionHeader.tsx'
import css from './PageFilters.module.css'

/**
 * The selection holds whole nodes, since the chips of chosen pages take their titles from it
 * without looking at the tree.
 */
type Props = { selected: readonly EventDataNode[]; onToggle: (page: EventDataNode) => void }

/** All pages by their section of the menu, to search only some of them. */
export const PageFilters = ({ tree, selected, onToggle }: Props & { tree: readonly EventDataNode[] }) =>
  tree.map(({ key, title = '', childs = [] }) => (
    <section key={key} className={layout.outside}>
      <SettingsSectionHeader title={title} />
      <div className={css.chips}>
        {childs.map((page) => (
          <button
            key={page.key}
            type="button"
            aria-pressed={selected.some(({ key }) => key === page.key)}
            className={css.chip}
            onClick={() => onToggle(page)}
          >
            {page.title}
          </button>
        ))}
      </div>
    </section>
  ))

/** The chosen pages. A tap takes one out again. */
export const SelectedFilters = ({ selected, onToggle }: Props) =>
  selected.length > 0 && (
    <div className={`${css.chips} ${css.selected} ${layout.outside}`}>
      {selected.map((page) => (
        <button key={page.key} type="button" aria-pressed="true" className={css.chip} onClick={() => onToggle(page)}>
          {page.title}
          <Icon name="close" size={14} />
        </button>
      ))}
    </div>
  )

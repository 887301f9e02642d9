/*
 * Lists the menu's sections and their entries, and hands a pressed entry with its section's title
 * to the caller, which decides where it leads. The sections are built once from the preferences
 * and then live in state. Folding one changes that state and saves it, so the next menu opens the
 * same way.
 */
import { type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { MenuIcon } from '../../../ui/rows/MenuIcon.tsx'
import css from './MenuSections.module.css'
import {
  ENTRY_HEIGHT,
  findActive,
  isActive,
  type MenuEntry,
  type MenuSection,
  type Origin,
  SECTION_HEIGHT,
} from './section.ts'
import { buildMenu } from './sections.ts'

type Props = {
  origin: Origin
  onPress: (entry: MenuEntry, sectionTitle: string) => void
  /** Scroll with the sections. */
  header: ReactNode
  /**
   * Either may be false, when the menu keeps it outside the list.
   */
  footer: ReactNode
}

/**
 * The stylesheet gets its row heights from the constants in section.ts, so that the rows drawn
 * agree with the offsets counted there.
 */
const heights = { '--section': `${SECTION_HEIGHT}px`, '--entry': `${ENTRY_HEIGHT}px` } as CSSProperties

/** The menu's sections, which fold. It opens where the page stands from which the menu was opened. */
export function MenuSections({ origin, onPress, header, footer }: Props) {
  const [sections, setSections] = useState(() => buildMenu(readPreferences()))
  const list = useRef<HTMLDivElement>(null)

  // Runs once, before the first paint, so the list doesn't visibly jump. A favourite is marked
  // without scrolling to the same page's entry further down.
  useLayoutEffect(() => {
    const offset = origin.highlightFavorite ? undefined : findActive(sections, origin)
    // An offset of 0 is a valid place, hence the comparison with undefined.
    if (offset !== undefined) list.current?.scrollTo(0, offset)
  }, [])

  function toggleMenuSection(toggled: MenuSection) {
    // The section is found by identity, so it must be the object from the current state, not a
    // copy.
    const next = sections.map((section) => (section === toggled ? { ...section, opened: !section.opened } : section))
    setSections(next)
    // The states of all sections are saved under their titles, not just the one that was toggled.
    updatePreferences({ menuOpenedStates: next.map(({ title, opened }) => ({ title, opened })) })
  }

  return (
    <div ref={list} className={css.list} style={heights}>
      {header}
      {sections.map((section, index) => (
        <section key={index}>
          <button
            type="button"
            className={css.title}
            aria-expanded={section.opened}
            onClick={() => toggleMenuSection(section)}
          >
            {section.title}
            <Icon name="arrow" size={16} className={css.arrow} />
          </button>
          {section.opened &&
            section.sectionItems.map((entry, index) => (
              <button
                type="button"
                key={index}
                className={css.entry}
                aria-current={isActive(entry, origin) ? 'page' : undefined}
                onClick={() => onPress(entry, section.title)}
              >
                {'action' in entry ? (
                  <Icon name={entry.icon} size={16} />
                ) : (
                  <MenuIcon page={entry.key} picture={entry.picture} size={16} />
                )}
                {entry.title}
              </button>
            ))}
        </section>
      ))}
      {footer}
    </div>
  )
}

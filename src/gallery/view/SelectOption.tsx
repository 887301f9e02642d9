/*
 * Draws a titled choice of one among several options, as a row of pictures or as a list of lines.
 * Neither component keeps a state: the caller passes `chosen` and has to pass a new one after
 * `onChoose`, or the mark does not move.
 */
import type { ReactNode } from 'react'
import type { Size, Sort } from '../../core/enums.ts'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsSectionHeader } from '../../ui/sections/SettingsSectionHeader.tsx'
import css from './SelectOption.module.css'

/**
 * `Look` adds what a kind of option needs for display, such as the picture of a row; by default it
 * adds nothing.
 */
type Props<Value, Look = object> = {
  title: string
  /**
   * Values serve as React keys too, so no two options of a list may share one.
   */
  options: readonly ({ name: string; value: Value } & Look)[]
  /**
   * Compared with `===`; a value that no option has leaves all buttons unpressed.
   */
  chosen: Value
  onChoose: (value: Value) => void
}

/** One of several pictures. */
export const SelectOptionRow = ({ title, options, chosen, onChoose }: Props<Size, { picture: ReactNode }>) => (
  <SettingsSectionContainer>
    <SettingsSectionHeader title={title} />
    <div className={css.pictures}>
      {options.map(({ name, value, picture }) => (
        <button key={value} type="button" aria-pressed={value === chosen} onClick={() => onChoose(value)}>
          <span className={css.picture}>{picture}</span>
          {name}
        </button>
      ))}
    </div>
  </SettingsSectionContainer>
)

/** One of several lines. */
export const SelectOptionSort = ({ title, options, chosen, onChoose }: Props<Sort>) => (
  <SettingsSectionContainer>
    <SettingsSectionHeader title={title} />
    <ul className={css.sorts}>
      {options.map(({ name, value }) => (
        <li key={value}>
          <button type="button" aria-pressed={value === chosen} onClick={() => onChoose(value)}>
            <span className={css.mark} />
            {name}
          </button>
        </li>
      ))}
    </ul>
  </SettingsSectionContainer>
)

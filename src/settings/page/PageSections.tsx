/*
 * Draws the rows of a settings page and reports the taps on them. The sections first pass through
 * the search, then a connected cloud drive gains its upload rows, and `Row` picks the control for
 * an item by its `option`. Title, shown value, disabled state and visibility come from the rules,
 * which work with the page's context and the current preferences. No setting is changed here: a
 * tap goes through a guard, waits a moment and then reaches the caller's `onPress`, which decides
 * what comes of it.
 */
import { after } from '../../core/clock.ts'
import { type Preferences, usePreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { SettingsSearch } from '../../ui/header/SettingsHeader.tsx'
import { DeviceStatusRow } from '../../ui/rows/DeviceStatusRow.tsx'
import { SettingsBlockRow } from '../../ui/rows/SettingsBlockRow.tsx'
import { SettingsRowSelector } from '../../ui/rows/SettingsRowSelector.tsx'
import { SettingsRowSwitch } from '../../ui/rows/SettingsRowSwitch.tsx'
import { sharedStyles } from '../../ui/rows/sharedStyles.ts'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsSectionHeader } from '../../ui/sections/SettingsSectionHeader.tsx'
import { SettingsTextRow } from '../../ui/sections/SettingsTextRow.tsx'
import { type TapGuard, useTapGuard } from '../../ui/touch/useTapGuard.ts'
import type { RowContext } from '../rules/context.ts'
import { getStatus } from '../rules/deviceStatus.ts'
import { getDisplayValue } from '../rules/displayValue.ts'
import { getDisabled, getHidden, getTitle } from '../rules/rowRules.ts'
import { withCloudRows } from './cloudRows.ts'
import { filterSectionBodies } from './filterSectionBodies.ts'
import css from './PageSections.module.css'
import { getValue, type SectionBody, type SettingsItem } from './sections.ts'

export type RowPress = (row: SettingsItem, value: SettingsItem['value']) => void

type Props = {
  sectionBodies: readonly SectionBody[]
  /** `value` is the row's own, or what counts without one. */
  onPress: RowPress
  /**
   * Without a title it filters nothing. An empty object still counts as a search, so a page
   * without rows then reports 0 results, while one that leaves `search` out draws nothing.
   */
  search?: SettingsSearch
  /** The key of a row to draw attention to. */
  highlight?: string
  context?: RowContext
}

/** So long a row shows that it was touched. */
const PRESS = 200

/** The body of a settings page: its sections with the rows that count now. */
export function PageSections({ sectionBodies, onPress, search, highlight, context = {} }: Props) {
  const { t } = useTranslation()
  const { preferences } = usePreferences()
  const guard = useTapGuard(1000)
  // `getValue` runs when the delay is over, not at the tap.
  const press = (row: SettingsItem) => after(PRESS, () => onPress(row, getValue(row)))

  // Sections without rows go too, or their titles would stand alone. The cloud rows come after
  // this step, so a search doesn't look at their texts: they stay or go with the row of their
  // drive.
  const sections = filterSectionBodies(sectionBodies, search).filter(({ items }) => items.length)
  // With `hide_empty_results` the caller says that having no rows is fine, as for an empty tab.
  if (search && !sections.length && search.key !== 'hide_empty_results') {
    return <SettingsTextRow value={`0 ${t('SEARCH_RESULT_AMOUNT')}`} />
  }
  return sections.map(({ key, title, items }, position) => (
    <SettingsSectionContainer key={key ?? position}>
      {title && <SettingsSectionHeader title={getTitle(title, context)} />}
      {withCloudRows(items, preferences, context).map((row) => (
        <Row
          key={row.key}
          row={row}
          context={context}
          preferences={preferences}
          highlighted={row.key === highlight}
          guard={guard}
          onPress={press}
        />
      ))}
    </SettingsSectionContainer>
  ))
}

type RowProps = {
  row: SettingsItem
  context: RowContext
  preferences: Readonly<Preferences> | undefined
  highlighted: boolean
  /** Of all rows that open something: one thing at a time. */
  guard: TapGuard
  onPress: (row: SettingsItem) => void
}

function Row({ row, context, preferences, highlighted, guard, onPress }: RowProps) {
  // Each row has its own guard for its switch, so two switches tapped in quick succession both
  // count. As a hook it must run before the early returns below, or the number of hooks would
  // change when a row becomes hidden.
  const switchGuard = useTapGuard(1000)
  const { key = '', option, description, value } = row
  if (!option || getHidden(key, preferences)) return null
  // Texts and blocks take no taps, so they return before title, state and guard matter.
  if (option === 'text') return <SettingsTextRow value={description} />
  if (option === 'block') return <SettingsBlockRow value={value} />

  const title = getTitle(row.title, context, key)
  const shown = getDisplayValue(row, context, preferences)
  const disabled = getDisabled(key, context, preferences)
  if (option === 'toggle') {
    return (
      <SettingsRowSwitch
        title={title}
        description={description}
        value={!!shown}
        disabled={disabled}
        onPress={() => switchGuard(() => onPress(row))}
      />
    )
  }

  const status = getStatus(key, context, preferences)
  return (
    <>
      <div className={css.place}>
        <SettingsRowSelector
          title={title}
          description={description}
          value={shown as string}
          disabled={disabled}
          color={option === 'color_picker' ? String(value ?? '#FFFFFF') : undefined}
          numberOfLines={key === 'event_name' ? 3 : undefined}
          biggerValueRow={key === 'printing_selector_quenvar_margin'}
          previewImage={key === 'mosaic_layout_overlay'}
          onPress={() => guard(() => onPress(row))}
        />
        {highlighted && <i className={`${sharedStyles.highlight} ${css.pulse}`} />}
      </div>
      {status && <DeviceStatusRow {...status} />}
    </>
  )
}

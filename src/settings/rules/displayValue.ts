/*
 * Turns a settings item into what its row shows at its end. getDisplayValue first works out the
 * plain text, the value or default with its unit, and then lets the rule for the row's key replace
 * it; without a rule the plain text stands. A rule gets the plain text, the raw value, the
 * choices, the preferences and the page's context, and picks the source that is right for its row.
 * Most rules are built from a few shared ones, for words, labels, files and fonts, so a change to
 * one of those reaches many rows.
 */
import { forceGDPR } from '../../core/internet/analytics.ts'
import type { Preferences } from '../../core/preferences.ts'
import { parseRecord } from '../../core/values/json.ts'
import { capitalize, toCamel } from '../../core/values/texts.ts'
import { isOnlyHere } from '../../event/uploads/sendFiles.ts'
import { languagePart, type TextKey, t } from '../../i18n/i18n.ts'
import { getChoices } from '../page/editors.ts'
import { getValue, type SettingsItem } from '../page/sections.ts'
import type { RowContext } from './context.ts'

/**
 * May be missing, or true or false for a switch, so rules can't take it for a text.
 */
type Value = SettingsItem['value']
type Rule = (row: {
  /** The value with its unit, or the default: what the row shows without a rule. */
  shown: Value
  /**
   * The raw value, without unit or default. Rules that must not pass a default off as a choice
   * read this one.
   */
  value: Value
  /**
   * The choices; label reads them as JSON text from the first entry.
   */
  detail: SettingsItem['detail']
  /** Empty without a record. */
  stored: Readonly<Partial<Preferences>>
  context: RowContext
}) => Value

/** What a row shows at its end: a text, or for a switch whether it is on. */
export function getDisplayValue(
  item: SettingsItem,
  context: RowContext,
  preferences: Readonly<Preferences> | undefined,
): Value {
  const { key = '', option, value, detail } = item
  // A rule for the key goes before the one for files, so that a file row can name its own field or
  // fallback.
  const rule = rules[key] ?? (option === 'file' ? uploaded() : undefined)
  const shown = withUnit(item)
  return rule ? rule({ shown, value, detail, stored: preferences ?? {}, context }) : shown
}

/**
 * Adds the unit, and ".0" to a whole number of seconds on a wheel with steps below 1, so that 3
 * reads "3.0 s" beside "2.5 s". 0 fails the check for a truthy value and stays "0 s". A missing
 * value gets no unit, as "undefined s" would be shown otherwise.
 */
function withUnit(item: SettingsItem) {
  const { valueType, step } = item
  const shown = getValue(item)
  if (shown == null || !valueType) return shown
  const wholeAmongTenths = valueType === 's' && step && step < 1 && shown && Number.isInteger(shown)
  return `${shown}${wholeAmongTenths ? '.0' : ''} ${valueType}`
}

/**
 * An empty text rather than undefined: the row has a value, but it is kept off the screen.
 */
const nothing: Rule = () => ''

/**
 * Given a text, replace changes the first underscore alone: "text_AND_icon" becomes "Text
 * and_icon". Numbers and switches pass unchanged.
 */
const asWord = (text: Value) => (typeof text === 'string' ? capitalize(text.replace('_', ' ')) : text)

/** A choice is called as in the list that it was chosen from. */
const word: Rule = ({ shown, detail }) =>
  getChoices({ detail }).find(({ value }) => value === shown)?.label ?? asWord(shown)

/** The label of a stored code, from the choices that the row brings. */
const label =
  (withoutValue = ''): Rule =>
  ({ shown, value, detail }) => {
    // Without choices the plain text has to do. With readable ones the raw value is looked up, so
    // a default isn't shown: a row with the default "DE" and no value gives undefined unless
    // withoutValue names a label. If the JSON can't be read, the plain text is shown as a word.
    if (!detail) return shown
    const labels = parseRecord<Record<string, string>>(detail[0]?.values)
    return labels ? (labels[String(value ?? withoutValue)] ?? asWord(value)) : asWord(shown)
  }

/** Whether there are files: the row's own, or those that the preferences hold in a field. */
const uploaded =
  (field?: keyof Preferences, otherwise: TextKey | '' = 'SETTINGS_TRIGGER_BG_NONE'): Rule =>
  ({ value, stored }) => {
    // One name and a list of names are treated alike after flat. The text "[]" is an empty list
    // that was stored as a string, so it must not count as a file.
    const files = [field ? stored[field] : value].flat().filter((file) => file && file !== '[]')
    // An empty fallback is returned as it is and never reaches t, which expects a key.
    if (!files.length) return otherwise && t(otherwise)
    // A single file that is still only on this device is enough to call the whole row failed.
    const isSent = !files.some((file) => isOnlyHere(stored, String(file)))
    return t(isSent ? 'SETTINGS_TRIGGER_BG_UPLOADED' : 'QUEUE_STATUS_FAILED')
  }

/**
 * Without a field the row's own value is judged, not the preferences.
 */
const uploadedOrDefault = (field?: keyof Preferences) => uploaded(field, 'SETTINGS_APP_BRANDING_DEFAULT')
const uploadedOrNothing = (field: keyof Preferences) => uploaded(field, '')

/**
 * Uses || and not ??, so that an empty name leads to the default as well as a missing one.
 */
const theme =
  (field: 'appBrandingAppThemesLanding' | 'mirrorboothAppThemesLanding'): Rule =>
  ({ stored }) =>
    asWord(toCamel(stored[field] || t('SETTINGS_APP_BRANDING_DEFAULT'), true))

/**
 * If a value occurs twice, the later entry gives the label.
 */
const labelIn = (choices: RowContext['fonts'], wanted: Value) =>
  choices?.findLast(({ value }) => value === wanted)?.label

/**
 * A missing value and "default" mean the same. A font that the page doesn't list, or no list at
 * all, leaves the stored id visible.
 */
const font: Rule = ({ shown, context }) =>
  (shown ?? 'default') === 'default' ? t('SETTINGS_APP_BRANDING_DEFAULT') : (labelIn(context.fonts, shown) ?? shown)

/**
 * Anything but "forward" reads as reverse, a missing value included.
 */
const direction: Rule = ({ value }) =>
  t(value === 'forward' ? 'SETTING_BLUETOOTH_FORWARD' : 'SETTING_BLUETOOTH_REVERSE')
/**
 * Super slow has a text of its own, since as a plain word it would be "Super slow". Without a
 * value the row shows high, whatever default the item brings.
 */
const speed: Rule = (row) =>
  row.value === 'super_slow' ? t('SETTING_SPEED_SUPER_SLOW') : word({ ...row, shown: row.value ?? 'high' })

/**
 * Anything but "manual" reads as automatic, a missing value included.
 */
const connection: Rule = ({ shown }) =>
  t(shown === 'manual' ? 'SETTINGS_PRINTER_QUENVAR_MANUAL' : 'SETTINGS_PRINTER_QUENVAR_AUTO')

const protections = new Map<Value, TextKey>([
  ['qr_code', 'SETTINGS_APP_QR_CODE'],
  ['passcode', 'SETTINGS_APP_PASSCODE'],
  ['disabled', 'SETTINGS_APP_DISABLED'],
])

/**
 * The order is that of the arrows in the row: a top of 1, a right of 4 and zeros between give "↑1
 * ↓0 ←0 →4".
 */
const margins = [
  ['↑', 'printingSelectorQuenvarMarginTop'],
  ['↓', 'printingSelectorQuenvarMarginBottom'],
  ['←', 'printingSelectorQuenvarMarginLeft'],
  ['→', 'printingSelectorQuenvarMarginRight'],
] as const

/** By the key of the row. */
const rules: Record<string, Rule | undefined> = {
  // The event and its look
  language: (row) => label()({ ...row, value: languagePart(row.stored.language) }),
  // Passes the raw value on as the shown one, so that a default country doesn't look like one that
  // was chosen.
  country: (row) => word({ ...row, shown: row.value }),
  app_protection_mode: ({ shown }) => {
    // A mode that isn't listed is shown as it is stored.
    const key = protections.get(shown)
    return key ? t(key) : shown
  },
  app_theme: label(),
  // The size may come as the number 50 or as text, hence the String. Each other size reads as the
  // default.
  icon_sizes: ({ shown }) =>
    t(String(shown) === '50' ? 'SETTINGS_UI_CUSTOMISATION_ICON_S' : 'SETTINGS_UI_CUSTOMISATION_ICON_DEFAULT'),

  // Sessions
  use_overlay_from_function: word,
  // Nobody should read it over the operator's shoulder.
  idle_lock_screen_pin: nothing,
  idle_lock_screen_start_time: nothing,
  // Where the law demands the guests' consent, the switch stays on.
  disclaimer_all_functions: ({ shown, stored }) => forceGDPR(stored) || shown,
  video_stabilisation: word,
  // The tree can't tell 0 from no value, which would read as the default.
  video_target_max_size: ({ stored: { videoTargetMaxSize: size } }) => (size ? `${size} ${t('SETTINGS_SIZE_MB')}` : ''),

  // Mosaic
  mosaic_layout_preview: nothing,
  // The file id of the template's preview, which the row shows as a picture.
  mosaic_layout_overlay: ({ value }) => String(parseRecord<{ preview?: unknown }>(String(value))?.preview ?? ''),
  mosaic_marking_preview_wall: nothing,
  mosaic_marking_photo_text_alignment: word,
  mosaic_export_data: nothing,

  // Television
  standby_tv_custom_background: uploaded('standbyTvCustomBackgroundFile'),
  show_session_tv_custom_background: uploaded('showSessionTvCustomBackgroundFile'),
  show_slideshow_tv_custom_background: uploaded('showSlideshowTvCustomBackgroundFile'),
  show_slideshow_advertisement: uploaded('showSlideshowAdvertisementFile'),
  show_both_tv_custom_background: uploaded('showBothTvCustomBackgroundFile'),
  show_both_tv_advertisement: uploaded('showBothTvAdvertisementFile'),

  // Printing
  printing_selector_quenvar_connection_handling: connection,
  // A missing margin leaves its arrow bare, while a stored 0 is shown, because ?? lets 0 through.
  printing_selector_quenvar_margin: ({ stored }) =>
    margins.map(([arrow, field]) => `${arrow}${stored[field] ?? ''}`).join(' '),
  printing_selector_quenvar_padding: ({ stored }) => stored.printingSelectorQuenvarPaddingLeftright,
  printing_selector_print_connection_handling: connection,
  printing_selector_print_connection_type: label('none'),

  // Spinner
  bt_default_trigger_mode: (row) => (row.value === 'on_off' ? 'On -> Off' : word(row)),
  bt_default_trigger_box: word,
  bt_achha_direction: direction,
  bt_achha_speed: speed,
  bt_chacktok_direction: direction,
  bt_chacktok_speed: speed,

  // App branding
  app_branding_event_logo: uploadedOrDefault(),
  app_branding_app_background: uploadedOrDefault('appBrandingAppBackgroundImage'),
  app_branding_app_gallery_background: uploadedOrDefault('galleryBackgroundScreen'),
  app_branding_sharing_background: uploadedOrDefault('sharingBackgroundScreen'),
  app_branding_app_themes: theme('appBrandingAppThemesLanding'),

  // Mirror booth
  mirrorbooth_branding_event_logo: uploadedOrDefault(),
  mirrorbooth_app_background: uploadedOrDefault('mirrorboothAppBackgroundImage'),
  mirrorbooth_app_sharing_background: uploadedOrDefault('mirrorboothSharingBackgroundScreen'),
  mirrorbooth_app_themes: theme('mirrorboothAppThemesLanding'),
  // word turns underscores into spaces but leaves hyphens, so "english-male" is still
  // "English-male" until the replace here.
  mirrorbooth_voice_over_language: (row) =>
    row.shown ? String(word(row)).replace('-', ' ') : t('SETTINGS_APP_BRANDING_DEFAULT'),
  mirrorbooth_are_you_ready_screen: uploadedOrNothing('areYouReadyScreenMirrorboothFile'),
  mirrorbooth_countdown_screen: uploadedOrNothing('countdownMirrorboothFile'),
  mirrorbooth_compliment_screen: uploadedOrNothing('complimentScreenMirrorboothFile'),
  mirrorbooth_photo_transition_screen: uploadedOrNothing('photoTransitionScreenMirrorboothFile'),
  mirrorbooth_record_screen: uploadedOrNothing('recordScreenMirrorboothFile'),
  mirrorbooth_processing_media_screen: uploadedOrNothing('processingMediaScreenMirrorboothFile'),
  mirrorbooth_great_job_screen: uploadedOrNothing('greatJobScreenMirrorboothFile'),
  mirrorbooth_thank_screen: uploadedOrNothing('thankScreenMirrorboothFile'),
  mirrorbooth_printing_screen: uploadedOrNothing('printingMirrorboothFile'),

  // Web gallery
  tab_text_header_style: font,
  tab_text_sub_header_style: font,
  tab_text_content_base_style: font,
  tab_text_button_style: font,
  tab_logo_typeface_style: font,
  tab_logo_branding_signature: word,
  tab_animation_transition_style: word,
  // The tree makes 1 of "1.0".
  tab_animation_transition_speed: ({ shown }) => String(shown ?? '').replace(/^\d+(?!\.|\d)/, '$&.0'),
  tab_layout_default_grid: word,
  tab_layout_spacing: word,
  tab_layout_button_display: word,
  tab_background_select_type: word,
  tab_security_protection_mode: word,
  tab_custom_css_global_code: nothing,
}

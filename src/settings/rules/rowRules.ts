// What single rows do while a device or another setting stands in their way.
import { forceGDPR } from '../../core/internet/analytics.ts'
import type { Preferences } from '../../core/preferences.ts'
import { PrinterConnectionType } from '../../core/printers.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'
import type { RowContext } from './context.ts'

/**
 * The whole record, not a partial one: getDisabled runs a condition only when there is a record.
 */
type Stored = Readonly<Preferences>
/**
 * The result counts by its truth alone, so a condition may return a field as it is; getDisabled
 * makes a boolean of it.
 */
type Condition = (stored: Stored, context: RowContext) => unknown

/**
 * Only an empty address counts as unreachable. An undefined one passes, so a station whose address
 * was never decided doesn't block its rows.
 */
const stationUnreachable: Condition = ({ activateDrovana, drovanaDeviceIP }) =>
  !activateDrovana || drovanaDeviceIP === ''

/**
 * Compares with false exactly: a field that is undefined or null keeps the rows usable. With three
 * fields, one that is on is enough, since the text still appears somewhere.
 */
const allOff =
  (...fields: (keyof Preferences)[]): Condition =>
  (stored) =>
    fields.every((field) => stored[field] === false)

/**
 * The message, style, color and size of the header share this condition, so they are disabled and
 * enabled together.
 */
const noHeader = allOff('tabTextHeaderDisplayGallery', 'tabTextHeaderDisplaySingle', 'tabTextHeaderDisplaySlideshow')
const noSubHeader = allOff(
  'tabTextSubHeaderDisplayGallery',
  'tabTextSubHeaderDisplaySingle',
  'tabTextSubHeaderDisplaySlideshow',
)

/**
 * A missing connection type counts as no module too.
 */
const noModule: Condition = ({ printingSelectorPrintConnectionType }) =>
  printingSelectorPrintConnectionType !== PrinterConnectionType.WCM

/** A change would move the photos that hang already. */
const mosaicInUse: Condition = (_, { disableMosaicSettings }) => disableMosaicSettings
/**
 * Looks only at whether something is stored: an overlay of "{}" is a text that isn't empty and so
 * passes as chosen.
 */
const mosaicUnfinished: Condition = ({ mosaicLayoutOverlay, mosaicLayoutArtworkFile }) =>
  !mosaicLayoutOverlay || !mosaicLayoutArtworkFile
/** While the backend is away there may be no cells to show. */
const mosaicWithoutWall: Condition = (stored, context) => mosaicUnfinished(stored, context) || !stored.mosaicExportData

/** When a row can't be used, by its key. */
const disabled: Record<string, Condition | undefined> = {
  // The event
  event_name: ({ isDemoEvent }) => isDemoEvent,
  // The country is fixed while the event is active; with the status "finished" it can be changed
  // again.
  country: ({ isDemoEvent, eventStatus }) => isDemoEvent || eventStatus === 'active',
  // Either way of locking the gallery is enough to make the restriction usable.
  restrict_manage_gallery: ({ passwordRequired, qrRequired }) => !passwordRequired && !qrRequired,
  disclaimer_all_functions: forceGDPR,

  // Videos
  multi_video_auto_skip: ({ multiVideo }) => !multiVideo,
  // Custom size and compression exclude each other. With a custom size, both compression rows are
  // disabled and the target size is usable; without one it is the other way round, except that the
  // compression level also waits for compression to be switched on.
  apply_compression: ({ videoCustomSize }) => videoCustomSize,
  video_compression: ({ videoCustomSize, applyCompression }) => videoCustomSize || !applyCompression,
  video_target_max_size: ({ videoCustomSize }) => !videoCustomSize,

  // Sharing station and drives
  generate_qr_local_gallery: stationUnreachable,
  generate_qr_network: stationUnreachable,
  generate_qr_for_drovana: stationUnreachable,
  upload_file_every_session_drive: ({ connectGoogleDrive }) => !connectGoogleDrive,
  upload_file_every_session_dropbox: ({ connectDropbox }) => !connectDropbox,

  // Printing
  printing_selector_quenvar_connection_handling: ({ mirrorBoothEnabled }) => mirrorBoothEnabled,
  printing_quenvar_management: ({ quenvarBoxConnected }) => !quenvarBoxConnected,
  // Needs the box, a selected printer and at least one paper size from the page. Automatic
  // selection disables the row even then, since the choice isn't the operator's.
  printing_selector_quenvar_paper_sizes: (stored, { paperSizes }) =>
    !stored.quenvarBoxConnected ||
    !stored.printerSelected ||
    !paperSizes?.length ||
    stored.printingSelectorQuenvarAutomaticPaperSelection,
  printing_selector_print_auto_print: noModule,
  printing_selector_print_connection_handling: noModule,

  // Web gallery
  tab_text_header_message: noHeader,
  tab_text_header_style: noHeader,
  tab_text_header_color: noHeader,
  tab_text_header_size: noHeader,
  tab_text_sub_header_message: noSubHeader,
  tab_text_sub_header_style: noSubHeader,
  tab_text_sub_header_color: noSubHeader,
  tab_text_sub_header_size: noSubHeader,

  // Mosaic
  mosaic_layout_artwork_file: mosaicInUse,
  mosaic_layout_fit_image: mosaicInUse,
  mosaic_layout_opacity: mosaicInUse,
  mosaic_layout_columns: mosaicInUse,
  mosaic_layout_rows: mosaicInUse,
  // Needs artwork and at least one template id, and a mosaic that isn't running. The optional
  // steps make a missing design or list count as no template instead of throwing.
  mosaic_layout_overlay: ({ mosaicLayoutArtworkFile, photoTemplateDesign }, { disableMosaicSettings }) =>
    !mosaicLayoutArtworkFile || !photoTemplateDesign?.templateID?.length || disableMosaicSettings,
  mosaic_layout_positioning_width: mosaicInUse,
  mosaic_layout_positioning_height: mosaicInUse,
  mosaic_layout_positioning_x: mosaicInUse,
  mosaic_layout_positioning_y: mosaicInUse,
  mosaic_marking_wall_border_color: mosaicInUse,
  mosaic_marking_wall_background_color: mosaicInUse,
  mosaic_marking_wall_text_color: mosaicInUse,
  mosaic_marking_wall_text_size: mosaicInUse,
  mosaic_marking_photo_text_color: mosaicInUse,
  mosaic_marking_photo_text_stroke_color: mosaicInUse,
  mosaic_marking_photo_text_size: mosaicInUse,
  mosaic_marking_photo_text_alignment: mosaicInUse,
  mosaic_layout_size_calculator: mosaicUnfinished,
  mosaic_layout_preview: mosaicWithoutWall,
  mosaic_marking_preview_wall: mosaicWithoutWall,
  mosaic_export_data: mosaicWithoutWall,
}

/** Without a record nothing is. */
export const getDisabled = (key: string, context: RowContext, preferences: Stored | undefined) =>
  !!preferences && !!disabled[key]?.(preferences, context)

/** The field without which a row isn't shown. */
const shownWith: Record<string, keyof Preferences | undefined> = {
  idle_lock_screen_pin: 'idleLockScreen',
  idle_lock_screen_start_time: 'idleLockScreen',
  gdpr_disclaimer_text: 'disclaimerAllFunctions',
  gdpr_default_on: 'disclaimerAllFunctions',
  gdpr_disable_uploads: 'disclaimerAllFunctions',
}

/**
 * Unlike getDisabled, a missing record counts against the row: a PIN row stays hidden until its
 * lock is known to be on. Keys that aren't in the table are never hidden.
 */
export function getHidden(key: string, preferences: Stored | undefined) {
  const field = shownWith[key]
  return !!field && !preferences?.[field]
}

/**
 * Gives false, not a key, without a controller, and getTitle then keeps the row's own title.
 */
const disconnect = ({ connectedDevices }: RowContext) => !!connectedDevices?.length && 'SETTINGS_BLUETOOTH_DISCONNECT'

/** Titles that aren't the setting's own. */
const titles: Record<string, ((context: RowContext) => TextKey | false | undefined) | undefined> = {
  // Replaces the title whatever the context says.
  sharing_method_airdrop: () => 'SHARE_AIRDROP_OPTION',
  bt_default_connect: disconnect,
  bt_achha_connect: disconnect,
  bt_chacktok_connect: disconnect,
  // Looks at the connection that the page reports, not at the box in the preferences, so this
  // title and the status line below the row can differ.
  printing_selector_quenvar_available_printers: ({ printerConnected }) =>
    printerConnected && 'SETTINGS_PRINTER_DISCONNECT',
}

/** The title of a section, or of the row with the key. */
export function getTitle(title: string | undefined, context: RowContext, key = '') {
  // Without a key, or with one that isn't in the table, other is undefined and the given title is
  // used. Just the mark is cut out of it, so "Pulse (Android Only)" becomes "Pulse " with the
  // space; a missing title becomes an empty text.
  const other = titles[key]?.(context)
  return other ? t(other) : (title ?? '').replace('(Android Only)', '')
}

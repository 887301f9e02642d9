// What callers hand to the bottom sheet and get back from it.
import type { ReactElement, ReactNode } from 'react'
import type { IconName } from '../Icon.tsx'

export type SheetOptionValue = string | number | boolean | null

/** An entry of a list or of a wheel. */
export type SheetOption = {
  /** The text shown. In a multiple-choice list also the identity of the entry. */
  label: string
  /** Identity in a single-choice list, the value that a wheel reports, or the path of a sound file. */
  value?: SheetOptionValue
  /** A tap asks the caller (`onConditional`) instead of choosing the entry. */
  conditional?: boolean
  /** The entry has a menu of its own, opened from an icon at the end of its row. */
  extraMenu?: boolean
  infoMenu?: boolean
  /** With a menu: a tap on the chosen entry takes the choice back instead of opening the menu. */
  toggleOffAllowed?: boolean
}

export type WheelEntry = string | { label: string; value: string | number }

/** A row of the icon list. Without an icon it is a section header. */
export type IconListOption = {
  title: string
  /** A line icon by its name, or a picture of the caller's own. */
  icon?: IconName | ReactElement
  subTitle?: string
  value?: unknown
}

/** A whole number with a title. Fields beyond these are handed back unchanged. */
export type NumberRow = {
  typeTitle: string
  value?: number | string | null
  /** The range is shown, not enforced. */
  minNumber?: number
  maxNumber?: number
  /** The unit, such as "MB". */
  typeFormat?: string
  maxLength?: number
  [field: string]: unknown
}

/** A titled text field, or a row of choices when `options` is given. Fields beyond these are handed back unchanged. */
export type InputRow = {
  title: string
  value?: string | number | null
  options?: string[]
  placeholder?: string
  type?: string
  [field: string]: unknown
}

/** A chosen or already stored file. A titled slot that was cleared holds an empty record. */
export type SheetFile = {
  uri?: string
  name?: string
  type?: string
  size?: number
}

export type UploadSlot = SheetFile | null | undefined

/** A kind of file by name ("audio", "lottie", "video", "photo", anything else for any file), or media types. */
export type UploaderType = string | readonly string[]

export type InfoButton = {
  title: string
  onPress(): void
  /** Outlined. */
  altStyle?: boolean
  /** Filled. */
  normalStyle?: boolean
  /** Filled in the colour of a warning. */
  alertStyle?: boolean
}

export type LockOption = {
  title: string
  value?: string | number | null
  /** Colour of the value. */
  color?: string
  /** The value is masked until the eye is tapped. */
  icon?: boolean
  onPress?(): void
  key?: string
}

export type LockButton = {
  title: string
  onPress(): void
  /** Only the look: the action checks its own conditions. */
  disabled?: boolean
}

export type ExtraButton = { label: string; value: string | number }

/** What an editor starts from, and what `onConfirm` receives: see the mode's comment in `SheetProps`. */
export type SheetValue =
  | SheetOptionValue
  | SheetOption
  | { value?: SheetOptionValue }
  | readonly (SheetOption | UploadSlot)[]
  | readonly InputRow[]
  | readonly NumberRow[]
  | undefined

export type SheetOptions =
  readonly SheetOption[] | readonly IconListOption[] | readonly WheelEntry[] | readonly (readonly string[])[]

/**
 * The sheet shows the editor whose flag is set. Handlers are written as methods, so that a caller may name the one
 * type of result that its mode has: `onConfirm={(colour: string) => …}`.
 */
export type SheetProps = {
  /** The caller shows the sheet, and hides it in `onClose`. */
  show: boolean
  title?: string
  subtitle?: string
  /** Called whenever the sheet closes: with true after a confirm. */
  onClose(confirmed: boolean): void
  /** Receives the edited value. Alert, icon list and colour picker leave it to the caller to hide the sheet. */
  onConfirm?(result: SheetValue): void
  /** Called by the confirm button instead of `onConfirm`. The sheet stays open. */
  onSpecialAction?(value: SheetValue): void
  /** Starting value of the editor, text of an information or alert window, or the files chosen so far. */
  value?: SheetValue
  /** Forget the edited value after a confirm and after a close. */
  resetValue?: boolean
  allowEmpty?: boolean
  valueRegExRequirements?: RegExp
  /** Text of the confirm button, in an alert too. */
  buttonText?: string
  /** Text of an alert's cancel button. */
  cancelText?: string
  /** No close icon, and taps beside the sheet do nothing. */
  disableClose?: boolean
  /** Fixes the height. */
  minHeight?: number
  /** Caps the height, and makes the content scroll. */
  maxHeight?: number
  /** Under the header. */
  extraComponent?: ReactNode
  /** Under the editor. */
  extraField?: ReactNode
  /** Preset values under the editor. */
  extraButtons?: readonly ExtraButton[]
  /** More content for an information window, an alert or the uploader. */
  infoComponent?: ReactNode

  /** List: gives the chosen `SheetOption`, or the starting value when nothing was tapped. Also the wheels' entries. */
  options?: SheetOptions
  /** List: gives the list of chosen `SheetOption` records. */
  multiSelect?: boolean
  /** Long lists only: an example text in the font that each entry names. */
  fontPreview?: boolean
  /** The entries are sound files: choosing one plays it. */
  playAudio?: boolean
  onConditional?(option: SheetOption, chosen: readonly SheetOption[] | undefined): void
  onExtraMenuPress?(option: SheetOption): void

  /** Progress notice: a spinner and the title. */
  loader?: boolean
  loaderTextLeft?: boolean

  lockScreen?: boolean
  lockOptions?: readonly LockOption[]
  lockButtons?: readonly LockButton[]

  infoWindow?: boolean
  infoButtons?: readonly InfoButton[]

  /** Gives true. */
  alert?: boolean
  /** The alert's confirm button deletes something. */
  confirmAlertStyle?: boolean
  /** Called by the alert's cancel button instead of `onClose`. */
  onCancelAction?(): void

  /** Gives the text. */
  inputField?: boolean
  textArea?: boolean
  placeholder?: string
  showError?: string

  /** Gives the colour as "#RRGGBB" or "#RRGGBBAA". */
  colorPicker?: boolean
  colorSwatches?: readonly string[]

  /** Gives the rows with their numbers. */
  numberInput?: boolean
  numberInputRows?: readonly NumberRow[]
  /** Gives the rows with their values. */
  inputRows?: readonly InputRow[]

  /** Gives the value of the chosen entry. */
  scrollWheel?: boolean
  /** Unit beside the wheel. */
  scrollWheelType?: string
  /** Hours and minutes: `options` holds both lists; gives a text like "07:30". */
  doubleScrollWheel?: boolean

  /** Gives the title of the tapped entry at once. */
  iconList?: boolean

  /** Gives the list of files. */
  uploader?: boolean
  /** Number of slots, 1 when absent. */
  uploadAmount?: number
  minUploadAmount?: number
  uploaderType?: UploaderType
  /** One title a slot, which makes the slots independent of each other. */
  uploaderTitles?: readonly string[]
  uploaderAdviceText?: string
  /** Asks the operator before a stored file is removed. */
  showDeleteAlert?(): void
  /** Told after a file was taken out of the list. */
  onDelete?(): void
}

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

/** A single choice: the chosen option, or the bare value that a setting holds. `chosenValue` reads either. */
export type SheetChoice = SheetOption | { value?: SheetOptionValue } | SheetOptionValue | undefined

/** What a list marks: its single choice, or all chosen options. */
export type ListValue = SheetChoice | readonly SheetOption[]

/** What stands around the editor. */
type Frame = {
  title?: string
  subtitle?: string
  /** No close icon, and taps beside the sheet do nothing. */
  disableClose?: boolean
  /** Fixes the height. */
  minHeight?: number
  /** Under the header. */
  extraComponent?: ReactNode
  /** Under the editor. */
  extraField?: ReactNode
}

/** A confirm button gives the result and closes the sheet. */
type Confirmed<Result> = {
  onConfirm?: (result: Result) => void
  buttonText?: string
  /** Forget the edited value after a confirm and after a close. */
  resetValue?: boolean
}

type Single<Result> = Confirmed<Result> & {
  /** Called by the confirm button instead of `onConfirm`. The sheet stays open. */
  onSpecialAction?: (value: Result) => void
  allowEmpty?: boolean
}

type List = {
  options: readonly SheetOption[]
  /** Caps the height, and makes the content scroll. */
  maxHeight?: number
  /** Long lists only: an example text in the font that each entry names. */
  fontPreview?: boolean
  /** The entries are sound files: choosing one plays it. */
  playAudio?: boolean
  onConditional?: (option: SheetOption, chosen: readonly SheetOption[] | undefined) => void
  onExtraMenuPress?: (option: SheetOption) => void
}

/** What each mode takes and gives back. A property that only this mode has selects it. */
type Modes = {
  /** Gives the chosen option, or the starting value as it was when nothing was tapped. */
  list: List & Single<SheetChoice> & { value?: SheetChoice }
  multiSelect: List &
    Confirmed<readonly SheetOption[]> & {
      multiSelect: true
      value: readonly SheetOption[]
    }
  /** Gives the title of the tapped entry at once, and its place among the options. The caller hides the sheet. */
  iconList: {
    iconList: true
    options: readonly IconListOption[]
    onConfirm?: (title: string, index: number) => void
  }
  /** Gives the value of the entry in the middle. */
  scrollWheel: Single<string | number> & {
    scrollWheel: true
    options: readonly WheelEntry[]
    value: string | number
    /** Unit beside the wheel. */
    scrollWheelType?: string
  }
  /** Hours and minutes. Starts from a time like "07:30", and gives one. */
  doubleScrollWheel: Single<string> & {
    doubleScrollWheel: true
    options: readonly [hours: readonly string[], minutes: readonly string[]]
    value: string
  }
  inputField: Single<string> & {
    inputField: true
    value?: string | number | null
    textArea?: boolean
    placeholder?: string
    /** Under the field. */
    showError?: string
    valueRegExRequirements?: RegExp
    /** Preset values under the editor. */
    extraButtons?: readonly ExtraButton[]
  }
  numberInput: Confirmed<readonly NumberRow[]> & {
    numberInput: true
    numberInputRows: readonly NumberRow[]
  }
  inputRows: Confirmed<readonly InputRow[]> & {
    inputRows: readonly InputRow[]
    maxHeight?: number
  }
  /** Gives the colour as "#RRGGBB" or "#RRGGBBAA", an untouched one as it was. The caller hides the sheet. */
  colorPicker: {
    colorPicker: true
    value: string
    colorSwatches?: readonly string[]
    onConfirm?: (color: string) => void
  }
  uploader: Confirmed<readonly UploadSlot[]> & {
    uploader: true
    /** The files chosen so far. */
    value?: readonly UploadSlot[]
    /** Number of slots, 1 when absent. */
    uploadAmount?: number
    minUploadAmount?: number
    uploaderType?: UploaderType
    /** One title a slot, which makes the slots independent of each other. */
    uploaderTitles?: readonly string[]
    uploaderAdviceText?: string
    infoComponent?: ReactNode
    /** Asks the operator before a stored file is removed. */
    showDeleteAlert?: () => void
    /** Told after a file was taken out of the list. */
    onDelete?: () => void
  }
  /** A question. The caller hides the sheet. Without texts its buttons say "Confirm" and "Cancel". */
  alert: {
    alert: true
    /** The text. */
    value?: string
    infoComponent?: ReactNode
    buttonText?: string
    cancelText?: string
    /** The confirm button deletes something. */
    confirmAlertStyle?: boolean
    onConfirm?: (confirmed: true) => void
    /** Called by the cancel button instead of `onClose`. */
    onCancelAction?: () => void
  }
  /** A message, whose buttons have actions of their own. */
  infoWindow: {
    infoWindow: true
    /** The text. */
    value?: string
    infoComponent?: ReactNode
    infoButtons?: readonly InfoButton[]
  }
  lockScreen: {
    lockScreen: true
    lockOptions?: readonly LockOption[]
    lockButtons?: readonly LockButton[]
  }
  /** Progress notice: a spinner and the title. */
  loader: {
    loader: true
    loaderTextLeft?: boolean
    /** What lies beneath can still be used, such as its way back. */
    modeless?: boolean
  }
  /** Only what the frame shows, and a confirm button: `onClose` tells whether it was pressed. */
  none: { buttonText?: string }
}

type Mode = keyof Modes
type Field = { [Each in Mode]: keyof Modes[Each] }[Mode]
type Absent<Name extends Field> = { [Each in Name]?: undefined }

/**
 * What a sheet of any mode, or of the one that is named, shows and does: for tables and functions. They give it alone or
 * in a record, for in `Sheet | undefined` the compiler can't tell what a list's `onConfirm` receives.
 */
export type Sheet<Wanted extends Mode = Mode> = {
  [Each in Wanted]: Frame & Modes[Each] & Absent<Exclude<Field, keyof Modes[Each]>>
}[Wanted]

export type SheetProps = Sheet & {
  /** The caller shows the sheet, and hides it in `onClose`. */
  show: boolean
  /** Called whenever the sheet closes: with true after a confirm. */
  onClose: (confirmed: boolean) => void
}

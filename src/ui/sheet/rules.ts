// What the sheet shows, when it can be confirmed, and what it gives back.
import type { InputRow, NumberRow, SheetFile, SheetOption, SheetProps, SheetValue, UploadSlot } from './types.ts'

const modes = [
  'lockScreen',
  'infoWindow',
  'alert',
  'inputField',
  'colorPicker',
  'numberInput',
  'scrollWheel',
  'doubleScrollWheel',
  'iconList',
  'uploader',
] as const

export type Editor = (typeof modes)[number] | 'list' | 'longList' | 'inputRows' | 'loader' | 'none'

/** These act at once, show buttons of their own, or have nothing to confirm. Input rows draw the footer themselves. */
const withoutFooter: readonly Editor[] = [
  'lockScreen',
  'infoWindow',
  'alert',
  'colorPicker',
  'iconList',
  'inputRows',
  'loader',
]

/** From here on a list is long. */
const LONG = 11

export function chooseEditor(props: SheetProps): Editor {
  const { options, inputRows, maxHeight } = props
  const picksFromWheelOrIcons = props.scrollWheel || props.doubleScrollWheel || props.iconList
  const long = options !== undefined && options.length >= LONG && !picksFromWheelOrIcons
  if (long || inputRows || maxHeight) return options ? 'longList' : inputRows ? 'inputRows' : 'none'
  if (props.loader) return 'loader'
  return modes.find((mode) => props[mode]) ?? (options ? 'list' : 'none')
}

export const hasFooter = (editor: Editor) => !withoutFooter.includes(editor)

type Row = InputRow | NumberRow

/** The sheet's own copy of what is being edited. It outlives the closing of the sheet. */
export type Work = {
  /** The single value: an option, a raw value, a text or a time. */
  value?: SheetValue
  /** The chosen options of a multiple-choice list. */
  choices?: readonly SheetOption[]
  files?: readonly UploadSlot[]
  rows?: readonly Row[]
  /** What the caller had given when the copy was taken. */
  from: { show: boolean; value?: string; rows?: readonly Row[] }
}

export const noWork: Work = { from: { show: false } }

/**
 * Takes the working copy again when the sheet opens and when the caller passes something else while it is open. A list
 * that is merely built anew each time the caller is drawn must not undo what the operator has edited so far, hence the
 * comparison by content. Rows are only taken again when the caller passes a new list.
 */
export function follow(work: Work, props: SheetProps): Work {
  const { from } = work
  if (!props.show) return from.show ? { ...work, from: { ...from, show: false } } : work

  const opens = !from.show
  const value = JSON.stringify([props.value])
  const rows = props.inputRows ?? props.numberInputRows
  const newValue = opens || value !== from.value
  const newRows = opens ? rows !== from.rows : JSON.stringify(rows) !== JSON.stringify(from.rows)
  if (!newValue && !newRows) return work
  return {
    ...(newValue ? copyValue(props) : work),
    rows: newRows ? rows : work.rows,
    from: { show: true, value, rows: newRows ? rows : from.rows },
  }
}

function copyValue({ value, uploader, multiSelect }: SheetProps): Pick<Work, 'value' | 'choices' | 'files'> {
  const list = Array.isArray(value) ? value : undefined
  if (uploader) return { files: list }
  if (multiSelect) return { choices: list }
  return { value }
}

/** Multiple choices are matched by label, not by value. */
export function choose(work: Work, chosen: SheetValue, multiSelect?: boolean): Work {
  if (!multiSelect) return { ...work, value: chosen }
  const { choices = [] } = work
  const option = chosen as SheetOption
  const others = choices.filter(({ label }) => label !== option.label)
  return { ...work, choices: others.length < choices.length ? others : [...choices, option] }
}

/** A picked file, or a removed one. */
export type FileChange = { file: UploadSlot; slot: number; removed?: boolean }

/** Titled slots are independent of each other; the others are filled in order, and move up when one is emptied. */
export function changeFiles(files: readonly UploadSlot[] = [], change: FileChange, titled: boolean) {
  const { file, slot, removed } = change
  if (titled) return Array.from({ length: Math.max(files.length, slot + 1) }, pick)
  return removed ? files.toSpliced(slot, 1) : [...files, file]

  function pick(_: unknown, index: number) {
    if (index !== slot) return files[index]
    return removed ? {} : file
  }
}

export const hasTitledSlots = ({ uploaderTitles, uploadAmount = 1 }: SheetProps) =>
  uploaderTitles !== undefined && uploadAmount > 1

export function updateRow(work: Work, index: number, value: string | number): Work {
  const row = work.rows?.[index]
  return row && work.rows ? { ...work, rows: work.rows.with(index, { ...row, value }) } : work
}

const isFile = (slot: UploadSlot): slot is SheetFile => Boolean(slot && Object.keys(slot).length > 0)
const isEmpty = (value: SheetValue) =>
  value === '' || value === 0 || value === false || (Array.isArray(value) && value.length === 0)

/** An absent value is not empty: a sheet opened without one can be confirmed. */
export function canConfirm(props: SheetProps, { value, files = [] }: Work) {
  const { valueRegExRequirements: pattern, minUploadAmount } = props
  // `search` ignores what an expression with the flag "g" remembers from the last time.
  if (pattern && value !== '') return value != null && String(value).search(pattern) >= 0
  if (props.uploader) {
    if (minUploadAmount) return files.filter(isFile).length >= minUploadAmount
    return files.some((slot) => slot != null)
  }
  return Boolean(props.numberInput || props.allowEmpty) || !isEmpty(value)
}

export function resultOf(props: SheetProps, { value, choices, files, rows }: Work): SheetValue {
  if (props.uploader) return files
  if (props.inputRows || props.numberInputRows) return rows as readonly InputRow[] | readonly NumberRow[]
  return props.multiSelect ? choices : value
}

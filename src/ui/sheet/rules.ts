// What the sheet shows, when it can be confirmed, and what it gives back.
import { chosenValue } from './selection.ts'
import type { InputRow, NumberRow, SheetChoice, SheetFile, SheetOption, SheetProps, UploadSlot } from './types.ts'
import { isTime } from './wheelEntries.ts'

const modes = [
  'loader',
  'inputRows',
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

export type Editor = (typeof modes)[number] | 'list' | 'longList' | 'none'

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
  const mode = modes.find((mode) => props[mode])
  if (mode) return mode
  if (!props.options) return 'none'
  return props.options.length >= LONG || props.maxHeight ? 'longList' : 'list'
}

export const hasFooter = (editor: Editor) => !withoutFooter.includes(editor)

type Row = InputRow | NumberRow

/** The sheet's own copy of what is being edited. It outlives the closing of the sheet. */
export type Work = {
  /** The single value: an option, a raw value, a text or a time. */
  value?: SheetChoice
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

function copyValue(props: SheetProps): Pick<Work, 'value' | 'choices' | 'files'> {
  if (props.uploader) return { files: props.value }
  if (props.multiSelect) return { choices: props.value }
  return { value: props.value }
}

/** Multiple choices are matched by label, not by value. */
export function choose(work: Work, chosen: SheetChoice, multiSelect?: boolean): Work {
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
const isEmpty = (value: SheetChoice) =>
  value === '' || value === 0 || value === false || (Array.isArray(value) && value.length === 0)

/** An absent value is not empty: a sheet opened without one can be confirmed, unless its wheels have nothing to show. */
export function canConfirm(props: SheetProps, { value, files = [] }: Work) {
  const { valueRegExRequirements: pattern, minUploadAmount } = props
  // `search` ignores what an expression with the flag "g" remembers from the last time.
  if (pattern && value !== '') return value != null && String(value).search(pattern) >= 0
  if (props.uploader) {
    if (minUploadAmount) return files.filter(isFile).length >= minUploadAmount
    return files.some((slot) => slot != null)
  }
  if (props.scrollWheel && chosenValue(value) == null) return false
  if (props.doubleScrollWheel && !isTime(value)) return false
  return props.allowEmpty || !isEmpty(value)
}

/** An input field has a text, also when it started from a number or from nothing. */
export const textOf = ({ value }: Work) => String(value ?? '')

/** What `onConfirm` of the sheet's mode receives. */
export function resultOf(props: SheetProps, work: Work) {
  if (props.uploader) return work.files
  if (props.inputRows || props.numberInput) return work.rows
  if (props.inputField) return textOf(work)
  return props.multiSelect ? work.choices : work.value
}

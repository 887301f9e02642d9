import type { ReactNode } from 'react'
import { BottomSheetDoubleWheelSelector } from './BottomSheetDoubleWheelSelector.tsx'
import { BottomSheetFileUploader } from './BottomSheetFileUploader.tsx'
import { BottomSheetIconListSelector } from './BottomSheetIconListSelector.tsx'
import { BottomSheetInfoButtons } from './BottomSheetInfoButtons.tsx'
import { BottomSheetInfoWindow } from './BottomSheetInfoWindow.tsx'
import { BottomSheetInputField } from './BottomSheetInputField.tsx'
import { BottomSheetInputRows } from './BottomSheetInputRows.tsx'
import { BottomSheetListSelector } from './BottomSheetListSelector.tsx'
import { BottomSheetLockWindow } from './BottomSheetLockWindow.tsx'
import { BottomSheetNumberRows } from './BottomSheetNumberRows.tsx'
import { BottomSheetWheelSelector } from './BottomSheetWheelSelector.tsx'
import { ColorPickerOverlay } from './ColorPickerOverlay.tsx'
import type { Editor, Work } from './rules.ts'
import type {
  IconListOption,
  InputRow,
  NumberRow,
  SheetOption,
  SheetProps,
  SheetValue,
  UploadSlot,
  WheelEntry,
} from './types.ts'

type Props = {
  editor: Editor
  props: SheetProps
  work: Work
  /** For the editor that draws it after its last row. */
  footer: ReactNode
  onChange: (value: SheetValue) => void
  onRow: (row: number, value: string | number) => void
  onFile: (file: UploadSlot, slot: number, removed?: boolean) => void
}

/** The editor of the sheet's mode. Which property belongs to which mode is told in `SheetProps`. */
export function SheetEditor({ editor, props, work, footer, onChange, onRow, onFile }: Props) {
  const { options = [], value } = props
  switch (editor) {
    case 'list':
    case 'longList':
      return (
        <BottomSheetListSelector
          options={options as readonly SheetOption[]}
          value={props.multiSelect ? work.choices : work.value}
          multiValue={props.multiSelect}
          fontPreview={editor === 'longList' && props.fontPreview}
          onChange={onChange}
          onConditional={editor === 'list' ? (option) => props.onConditional?.(option, work.choices) : undefined}
          onExtraMenuPress={props.onExtraMenuPress}
        />
      )
    case 'iconList':
      return <BottomSheetIconListSelector options={options as readonly IconListOption[]} onChange={props.onConfirm} />
    case 'scrollWheel':
      return (
        <BottomSheetWheelSelector
          options={options as readonly WheelEntry[]}
          value={work.value}
          scrollWheelType={props.scrollWheelType}
          onChange={onChange}
        />
      )
    case 'doubleScrollWheel':
      return (
        <BottomSheetDoubleWheelSelector
          options={options as readonly (readonly string[])[]}
          value={work.value}
          onChange={onChange}
        />
      )
    case 'inputField':
      return (
        <BottomSheetInputField
          value={work.value as string}
          textArea={props.textArea}
          placeholder={props.placeholder}
          error={props.showError}
          onChange={onChange}
        />
      )
    case 'numberInput':
      return <BottomSheetNumberRows options={work.rows as readonly NumberRow[]} onChange={onRow} />
    case 'inputRows':
      return <BottomSheetInputRows options={work.rows as readonly InputRow[]} onChange={onRow} footer={footer} />
    case 'colorPicker':
      return (
        <ColorPickerOverlay
          bottomSheet
          activeColor={value as string}
          swatches={props.colorSwatches}
          onConfirm={props.onConfirm}
        />
      )
    case 'uploader':
      return (
        <BottomSheetFileUploader
          amountOfFiles={props.uploadAmount ?? 1}
          selectedFiles={work.files}
          uploaderType={props.uploaderType}
          uploaderTitles={props.uploaderTitles}
          uploaderAdviceText={props.uploaderAdviceText}
          infoComponent={props.infoComponent}
          noBottomPadding={props.extraField !== undefined}
          showDeleteAlert={Array.isArray(value) && value.length > 0 ? props.showDeleteAlert : undefined}
          onChange={onFile}
        />
      )
    case 'infoWindow':
      return (
        <BottomSheetInfoWindow
          text={value as string}
          infoComponent={props.infoComponent}
          buttons={props.infoButtons ?? []}
        />
      )
    case 'alert':
      return (
        <BottomSheetInfoButtons
          text={value as string}
          textComponent={props.infoComponent}
          confirmText={props.buttonText}
          cancelText={props.cancelText}
          confirmAlertStyle={props.confirmAlertStyle}
          onConfirm={() => props.onConfirm?.(true)}
          onCancelAction={props.onCancelAction}
          onClose={() => props.onClose(false)}
        />
      )
    case 'lockScreen':
      return <BottomSheetLockWindow options={props.lockOptions ?? []} buttons={props.lockButtons ?? []} />
    default:
      return null
  }
}

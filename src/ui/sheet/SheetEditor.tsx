import type { ReactNode } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { ColorPickerOverlay } from '../color/ColorPickerOverlay.tsx'
import { BottomSheetDoubleWheelSelector } from './editors/BottomSheetDoubleWheelSelector.tsx'
import { BottomSheetFileUploader } from './editors/BottomSheetFileUploader.tsx'
import { BottomSheetIconListSelector } from './editors/BottomSheetIconListSelector.tsx'
import { BottomSheetInfoButtons } from './editors/BottomSheetInfoButtons.tsx'
import { BottomSheetInfoWindow } from './editors/BottomSheetInfoWindow.tsx'
import { BottomSheetInputField } from './editors/BottomSheetInputField.tsx'
import { BottomSheetInputRows } from './editors/BottomSheetInputRows.tsx'
import { BottomSheetListSelector } from './editors/BottomSheetListSelector.tsx'
import { BottomSheetLockWindow } from './editors/BottomSheetLockWindow.tsx'
import { BottomSheetNumberRows } from './editors/BottomSheetNumberRows.tsx'
import { BottomSheetWheelSelector } from './editors/BottomSheetWheelSelector.tsx'
import { type Editor, textOf, type Work } from './rules.ts'
import type { InputRow, NumberRow, SheetChoice, SheetProps, UploadSlot } from './types.ts'

type Props = {
  editor: Editor
  props: SheetProps
  work: Work
  /** For the editor that draws it after its last row. */
  footer: ReactNode
  onChange: (value: SheetChoice) => void
  onRow: (row: number, value: string | number) => void
  onFile: (file: UploadSlot, slot: number, removed?: boolean) => void
}

/** The editor of the sheet's mode. What is left after all flags is a list. */
export function SheetEditor({ editor, props, work, footer, onChange, onRow, onFile }: Props) {
  const { t } = useTranslation()
  if (props.iconList) return <BottomSheetIconListSelector options={props.options} onChange={props.onConfirm} />
  if (props.scrollWheel) {
    return (
      <BottomSheetWheelSelector
        options={props.options}
        value={work.value}
        start={props.value}
        scrollWheelType={props.scrollWheelType}
        onChange={onChange}
      />
    )
  }
  if (props.doubleScrollWheel) {
    return (
      <BottomSheetDoubleWheelSelector
        options={props.options}
        value={work.value}
        start={props.value}
        onChange={onChange}
      />
    )
  }
  if (props.inputField) {
    return (
      <BottomSheetInputField
        value={textOf(work)}
        textArea={props.textArea}
        placeholder={props.placeholder}
        error={props.showError}
        onChange={onChange}
      />
    )
  }
  if (props.numberInput) return <BottomSheetNumberRows options={work.rows as readonly NumberRow[]} onChange={onRow} />
  if (props.inputRows) {
    return <BottomSheetInputRows options={work.rows as readonly InputRow[]} onChange={onRow} footer={footer} />
  }
  if (props.colorPicker) {
    return (
      <ColorPickerOverlay
        bottomSheet
        activeColor={props.value}
        swatches={props.colorSwatches}
        onConfirm={props.onConfirm}
      />
    )
  }
  if (props.uploader) {
    return (
      <BottomSheetFileUploader
        amountOfFiles={props.uploadAmount ?? 1}
        selectedFiles={work.files}
        uploaderType={props.uploaderType}
        uploaderTitles={props.uploaderTitles}
        uploaderAdviceText={props.uploaderAdviceText}
        infoComponent={props.infoComponent}
        noBottomPadding={props.extraField !== undefined}
        showDeleteAlert={props.value?.length ? props.showDeleteAlert : undefined}
        onChange={onFile}
      />
    )
  }
  if (props.alert) {
    return (
      <BottomSheetInfoButtons
        text={props.value}
        textComponent={props.infoComponent}
        confirmText={props.buttonText ?? t('SETTINGS_BUTTON_CONFIRM')}
        cancelText={props.cancelText ?? t('BTN_CANCEL')}
        confirmAlertStyle={props.confirmAlertStyle}
        onConfirm={() => props.onConfirm?.(true)}
        onCancelAction={props.onCancelAction}
        onClose={() => props.onClose(false)}
      />
    )
  }
  if (props.infoWindow) {
    return (
      <BottomSheetInfoWindow text={props.value} infoComponent={props.infoComponent} buttons={props.infoButtons ?? []} />
    )
  }
  if (props.lockScreen) {
    return <BottomSheetLockWindow options={props.lockOptions ?? []} buttons={props.lockButtons ?? []} />
  }
  if (!props.options) return null
  return (
    <BottomSheetListSelector
      options={props.options}
      value={props.multiSelect ? work.choices : work.value}
      multiValue={props.multiSelect}
      fontPreview={editor === 'longList' && props.fontPreview}
      onChange={onChange}
      onConditional={editor === 'list' ? (option) => props.onConditional?.(option, work.choices) : undefined}
      onExtraMenuPress={props.onExtraMenuPress}
    />
  )
}

import { type CSSProperties, useEffect, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { playSound, stopSound } from '../../platform/browser/sounds.ts'
import { SettingsButton } from '../page/SettingsButton.tsx'
import { useTapGuard } from '../touch/useTapGuard.ts'
import {
  canConfirm,
  changeFiles,
  choose,
  chooseEditor,
  follow,
  hasFooter,
  hasTitledSlots,
  noWork,
  resultOf,
  updateRow,
} from './rules.ts'
import css from './SettingsBottomSheet.module.css'
import { SheetEditor } from './SheetEditor.tsx'
import { SheetHeader } from './SheetHeader.tsx'
import { SheetLayer } from './SheetLayer.tsx'
import { chosenValue } from './selection.ts'
import type { SheetChoice, SheetProps } from './types.ts'

export type * from './types.ts'

/** The one bottom sheet of the application: every editor, choice list, notice and progress message is one of its modes. */
export function SettingsBottomSheet(given: SheetProps) {
  const { t } = useTranslation()
  // Guards against double taps, and the caller against hearing of one closing twice.
  const guard = useTapGuard(1000)

  const [current, setWork] = useState(noWork)
  const followed = follow(current, given)
  if (followed !== current) setWork(followed)

  // On its way out the sheet still shows what it last showed, whatever has become of properties and value.
  const [shown, setShown] = useState({ props: given, work: followed })
  if (given.show && (given !== shown.props || followed !== shown.work)) setShown({ props: given, work: followed })
  const { props, work } = shown

  const plays = given.show && given.playAudio
  useEffect(() => (plays ? stopSound : undefined), [plays])

  const editor = chooseEditor(props)
  const enabled = canConfirm(props, work)
  const confirmable = hasFooter(editor) || editor === 'inputRows'

  function end(confirmed: boolean) {
    given.onClose(confirmed)
    if (given.resetValue) setWork((work) => ({ ...work, value: undefined }))
  }

  const close = () => guard(() => end(false))

  function confirm() {
    // Menus have acted at the first tap.
    if (given.iconList) return
    guard(() => {
      // It is what this mode's handlers take, but the compiler can't follow both.
      const result = resultOf(given, work) as never
      if (given.onSpecialAction) return given.onSpecialAction(result)
      given.onConfirm?.(result)
      end(true)
    })
  }

  function change(value: SheetChoice) {
    setWork((work) => choose(work, value, given.multiSelect))
    if (given.playAudio) playSound(String(chosenValue(value)))
  }

  const footer = (
    <footer className={`${css.footer} ${props.extraButtons ? css.apart : ''}`}>
      <SettingsButton text={props.buttonText ?? t('SETTINGS_BUTTON_CONFIRM')} disabled={!enabled} onPress={confirm} />
    </footer>
  )

  return (
    <SheetLayer
      show={given.show}
      label={props.title}
      onDismiss={close}
      onEnter={() => confirmable && enabled && confirm()}
      disableClose={props.disableClose}
      modeless={props.modeless}
      draggable={editor !== 'loader'}
      style={{ '--height': px(props.minHeight), '--most': px(props.maxHeight) } as CSSProperties}
    >
      <SheetHeader {...props} loader={editor === 'loader'} onClose={close} />
      {editor !== 'loader' && props.extraComponent}
      <div className={css.body} data-editor={editor}>
        <SheetEditor
          editor={editor}
          props={props}
          work={work}
          footer={footer}
          onChange={change}
          onRow={(row, value) => setWork((work) => updateRow(work, row, value))}
          onFile={(file, slot, removed) => {
            const titled = hasTitledSlots(given)
            setWork((work) => ({ ...work, files: changeFiles(work.files, { file, slot, removed }, titled) }))
            if (removed && !titled) given.onDelete?.()
          }}
        />
        {editor !== 'longList' && editor !== 'inputRows' && editor !== 'loader' && (
          <>
            {props.extraField}
            {props.extraButtons?.map(
              ({ label, value }, index) =>
                label &&
                value != null && (
                  <div key={index} className={css.preset}>
                    <SettingsButton altStyle text={label} onPress={() => change(value)} />
                  </div>
                ),
            )}
          </>
        )}
      </div>
      {hasFooter(editor) && footer}
    </SheetLayer>
  )
}

const px = (points?: number) => points && `${points}px`

/*
 * Draws a row for each upload slot and reports picks and removals to the owner, who holds the list
 * of files. What a slot allows comes from `slotState`, whose flags are spread into its row. The
 * only state here is the address of the sound that was started, by which a row knows whether to
 * offer play or pause.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { encodeFileName } from '../../../core/values/texts.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { playSound, stopSound } from '../../../platform/browser/sounds.ts'
import { Icon } from '../../Icon.tsx'
import { pickFiles } from '../../picker/pickFiles.ts'
import { acceptedTypes, displayTitle, slotState } from '../slots.ts'
import type { UploaderType, UploadSlot } from '../types.ts'
import css from './BottomSheetFileUploader.module.css'

type Props = {
  amountOfFiles: number
  /** One entry a slot. */
  selectedFiles?: readonly UploadSlot[]
  /**
   * `slot` counts from zero. For a removal `file` is the entry that goes and `removed` is true;
   * after a pick `removed` is left out.
   */
  onChange: (file: UploadSlot, slot: number, removed?: boolean) => void
  uploaderType?: UploaderType
  /** Makes the slots independent of each other. */
  uploaderTitles?: readonly string[]
  uploaderAdviceText?: string
  /** Called by the remove button instead of `onChange`: the owner asks, and deletes the stored file itself. */
  showDeleteAlert?: () => void
  /** Above everything else. */
  infoComponent?: ReactNode
  noBottomPadding?: boolean
}

/** Chooses files for a number of slots. It keeps nothing itself. */
export function BottomSheetFileUploader({ amountOfFiles, selectedFiles = [], uploaderTitles, ...props }: Props) {
  const { uploaderType, showDeleteAlert, onChange } = props
  const [playing, setPlaying] = useState('')
  // The effect returns `stopSound` as its cleanup, so no sound outlives the editor.
  useEffect(() => stopSound, [])

  async function pick(slot: number) {
    // Only the first file counts, and an empty result leaves the slot as it was.
    const [file] = await pickFiles({ types: acceptedTypes(uploaderType) })
    // The name goes out encoded, and the row decodes it for the screen.
    if (file) onChange({ ...file, name: encodeFileName(file.name) }, slot)
  }

  function remove(slot: number) {
    stopSound()
    if (showDeleteAlert) showDeleteAlert()
    else onChange(selectedFiles[slot], slot, true)
  }

  function play(uri: string) {
    // The button of the playing file stops it. With "a" playing, a tap on "b" moves `playing` to
    // "b" and calls `playSound` without a stop before it, so the change of sound is left to
    // `playSound`.
    const stops = uri === playing
    setPlaying(stops ? '' : uri)
    if (stops) stopSound()
    else playSound(uri)
  }

  // `noBottomPadding` wins over the number of slots. A single slot gets neither class.
  const space = props.noBottomPadding ? css.none : amountOfFiles > 1 ? css.little : ''
  return (
    <div className={`${css.uploader} ${space}`}>
      {props.infoComponent}
      {props.uploaderAdviceText && <p>{props.uploaderAdviceText}</p>}
      {Array.from({ length: amountOfFiles }, (_, slot) => (
        <Slot
          key={slot}
          title={uploaderTitles?.[slot]}
          file={selectedFiles[slot]}
          {...slotState(selectedFiles, slot, uploaderTitles !== undefined)}
          playable={uploaderType === 'audio'}
          playing={playing}
          onPick={() => pick(slot)}
          onRemove={() => remove(slot)}
          onPlay={play}
        />
      ))}
    </div>
  )
}

type SlotProps = ReturnType<typeof slotState> & {
  title?: string
  /**
   * A slot past the end of `selectedFiles` has no entry, which is why the fields are read with
   * `?.`.
   */
  file: UploadSlot
  playable: boolean
  /** The address of the file that plays. */
  playing: string
  onPick: () => void
  onRemove: () => void
  onPlay: (uri: string) => void
}

function Slot({ title, file, filled, removable, open, dimmed, playable, playing, ...actions }: SlotProps) {
  const { t } = useTranslation()
  // Also part of the label of the remove button, which tells the buttons of several slots apart.
  const name = filled ? displayTitle(file?.name ?? '') : t('SETTINGS_FILEUPLOADER_PLACEHOLDER')
  // Empty means that nothing plays, so it must not match a file whose `uri` is empty or falls back
  // to an empty text.
  const plays = playing !== '' && playing === file?.uri
  return (
    <div>
      {title && <h3>{title}</h3>}
      <div className={`${css.slot} ${dimmed ? css.dimmed : ''}`}>
        {playable && filled && (
          <button
            type="button"
            className={css.play}
            aria-label={t(plays ? 'LABEL_PAUSE' : 'LABEL_PLAY')}
            onClick={() => actions.onPlay(file?.uri ?? '')}
          >
            <Icon name={plays ? 'pause' : 'play'} size={20} />
          </button>
        )}
        <button type="button" className={css.file} disabled={!open} onClick={actions.onPick}>
          {!(playable && filled) && <Icon name="folder" size={20} />}
          <span>{name}</span>
          {!removable && <Icon name="arrow" size={20} />}
        </button>
        {removable && (
          <button
            type="button"
            className={css.remove}
            aria-label={`${t('LABEL_REMOVE')} ${name}`}
            onClick={actions.onRemove}
          >
            <Icon name="close" size={14} />
          </button>
        )}
      </div>
    </div>
  )
}

/*
 * Turns the texts of a frame into one field for each part that guests may change. The entries are
 * split into parts once, typing changes only those parts, and the button joins them with the
 * entries again for `onConfirm`. While `isBusy` holds, the button is disabled and the loader is
 * shown.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import { CountedField } from '../../../ui/guests/CountedField.tsx'
import { GuestForm } from '../../../ui/guests/GuestForm.tsx'
import { useKeyboardVisible } from '../../../ui/keyboard/useKeyboardVisible.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import css from './CaptionSelector.module.css'
import {
  type CaptionEntry,
  type CaptionPart,
  extractClimit,
  fillCaptions,
  splitCaptions,
  stripClimit,
} from './captions.ts'

type Props = {
  /** The template's texts, as they are when the page appears. */
  entries: readonly CaptionEntry[]
  /** How the frame looks. */
  preview?: string
  /** The words are on their way to the frame. */
  isBusy: boolean
  /** Takes the entries with what was typed. */
  onConfirm: (entries: CaptionEntry[]) => void
  onClose: () => void
}

/** Where guests fill in the texts of their frame. */
export function CaptionSelector({ entries, preview, isBusy, onConfirm, onClose }: Props) {
  const { t } = useTranslation()
  const { isKeyboardVisible } = useKeyboardVisible()
  // Split on the first render only, so that a later render does not wipe out what was typed.
  // `fillCaptions` gets the current `entries`, so the parent must keep them the same while the
  // page is open.
  const [captions, setCaptions] = useState(() => splitCaptions(entries))
  // Finds the part by identity, not by name, so two parts with the same name change separately.
  const change = (typed: CaptionPart, value: string) =>
    setCaptions(captions.map((parts) => parts.map((part) => (part === typed ? { ...part, value } : part))))
  // `captions` and `entries` run in parallel, so the position leads from the parts to their entry.
  // Typing never adds or moves a part, which is why the index can serve as the key of a field.
  const fields = captions.flatMap((parts, entry) =>
    entries[entry]?.type === 'text' ? parts.filter(({ isCustom }) => isCustom) : [],
  )
  return (
    <div className={css.page}>
      <GuestForm
        title={t('SESSION_CAPTION_TITLE')}
        button={t('BTN_DONE')}
        disabled={isBusy}
        onConfirm={() => onConfirm(fillCaptions(entries, captions))}
        onClose={onClose}
      >
        <div className={css.form}>
          {preview && <img className={css.preview} src={fileAddress(preview)} alt="" />}
          <div className={css.fields}>
            {!isKeyboardVisible && <p>{t('SESSION_CAPTION_TEXT')}</p>}
            {fields.map((part, index) => (
              <CountedField
                key={index}
                title={stripClimit(part.name)}
                placeholder={t('SESSION_CAPTION_PLACEHOLDER')}
                limit={extractClimit(part.name)}
                value={part.value}
                onChange={(value) => change(part, value)}
              />
            ))}
          </div>
        </div>
      </GuestForm>
      <LoaderSheet show={isBusy} title={t('PROCESS_MEDIA')} />
    </div>
  )
}

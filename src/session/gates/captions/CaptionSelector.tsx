import { useId, useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import { GuestField } from '../../../ui/guests/GuestField.tsx'
import { GuestForm } from '../../../ui/guests/GuestForm.tsx'
import { useKeyboardVisible } from '../../../ui/keyboard/useKeyboardVisible.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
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
  const [captions, setCaptions] = useState(() => splitCaptions(entries))
  const change = (typed: CaptionPart, value: string) =>
    setCaptions(captions.map((parts) => parts.map((part) => (part === typed ? { ...part, value } : part))))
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
              <Field key={index} part={part} onChange={(value) => change(part, value)} />
            ))}
          </div>
        </div>
      </GuestForm>
      <SettingsBottomSheet show={isBusy} loader disableClose title={t('PROCESS_MEDIA')} onClose={() => {}} />
    </div>
  )
}

function Field({ part: { name, value }, onChange }: { part: CaptionPart; onChange: (value: string) => void }) {
  const { t } = useTranslation()
  const id = useId()
  const limit = extractClimit(name)
  return (
    <div>
      <div className={css.label}>
        <label htmlFor={id}>{stripClimit(name)}</label>
        {!!limit && (
          <span>
            {value.length}/{limit}
          </span>
        )}
      </div>
      <GuestField
        id={id}
        value={value}
        maxLength={limit ?? 100}
        placeholder={t('SESSION_CAPTION_PLACEHOLDER')}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  )
}

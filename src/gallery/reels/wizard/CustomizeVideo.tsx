/*
 * Draws the last step as a list of fields with a button below that creates the reel. Each field
 * becomes either a text input or an uploader for one file, depending on its `input`. Nothing is
 * stored here: a row reports only its new value, the list adds the field it belongs to, and the
 * parent writes both into the look. Without fields only the button remains.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { PageFooter } from '../../../ui/page/PageFooter.tsx'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { SettingsSectionContainer } from '../../../ui/sections/SettingsSectionContainer.tsx'
import { BottomSheetFileUploader } from '../../../ui/sheet/editors/BottomSheetFileUploader.tsx'
import { BottomSheetInputField } from '../../../ui/sheet/editors/BottomSheetInputField.tsx'
import type { SheetFile } from '../../../ui/sheet/types.ts'
import css from './CustomizeVideo.module.css'
import type { Field } from './options.ts'

type Props = {
  fields: readonly Field[]
  onChange: (field: Field, value: string | SheetFile) => void
  onCreate: () => void
}

/** What the look asks for: texts, a logo, a song. */
export function CustomizeVideo({ fields, onChange, onCreate }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <div className={layout.body}>
        {fields.length > 0 && (
          <SettingsSectionContainer>
            <div className={css.fields}>
              {fields.map((field) => (
                <FieldRow key={field.number} field={field} onChange={(value) => onChange(field, value)} />
              ))}
            </div>
          </SettingsSectionContainer>
        )}
      </div>
      <PageFooter text={t('SETTINGS_MIRTELO_CREATE_MIRTELO')} onPress={onCreate} />
    </>
  )
}

function FieldRow({ field, onChange }: { field: Field; onChange: (value: string | SheetFile) => void }) {
  const { t } = useTranslation()
  if (field.input === 'text') {
    // The number is the option's own and not the row's position, so a look whose first text is
    // option 2 starts with a row numbered 2.
    const title = `${t('SETTINGS_MIRTELO_TEXT')} ${field.number}`
    return (
      <div className={css.text}>
        <h3>{title}</h3>
        <BottomSheetInputField
          disableFocus
          label={title}
          value={field.text}
          placeholder={field.example}
          onChange={onChange}
        />
      </div>
    )
  }
  // Everything that is neither text nor sound is a picture here. Taking the file away reports an
  // empty string, the same value as an emptied text, and `validateFields` then counts the option
  // as unanswered.
  const isSound = field.input === 'sound'
  return (
    <BottomSheetFileUploader
      amountOfFiles={1}
      uploaderType={isSound ? 'audio' : 'photo'}
      uploaderTitles={[t(isSound ? 'SETTINGS_MIRTELO_AUDIO' : 'SETTINGS_MIRTELO_LOGO')]}
      selectedFiles={[field.file]}
      noBottomPadding
      onChange={(file, _, removed) => onChange((!removed && file) || '')}
    />
  )
}

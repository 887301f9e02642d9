import { useMemo } from 'react'
import { fileAddress } from '../../platform/files.ts'
import { Icon } from '../Icon.tsx'
import { useTapGuard } from '../touch/useTapGuard.ts'
import { getLocalPreviewImage } from './getLocalPreviewImage.ts'
import rows from './SettingsRow.module.css'
import css from './SettingsRowSelector.module.css'
import { SettingsTitleRow } from './SettingsTitleRow.tsx'

type Props = {
  title: string
  description?: string | null
  /** Stands in for an empty description. */
  placeholder?: string
  value?: string | number | null
  /** `value` is the file id of a template's preview: shows that picture. */
  previewImage?: boolean
  /** Shows this colour instead of `value`. */
  color?: string
  numberOfLines?: number
  biggerValueRow?: boolean
  disabled?: boolean
  onPress: () => void
}

/** A setting with its value. A tap opens its editor, at most once a second. */
export function SettingsRowSelector(props: Props) {
  const { title, description, placeholder, biggerValueRow, disabled, onPress } = props
  const guard = useTapGuard(1000)
  return (
    <button type="button" className={rows.row} disabled={disabled} onClick={() => guard(onPress)}>
      <SettingsTitleRow title={title} description={description} placeholder={placeholder} smaller={biggerValueRow} />
      <span className={css.end}>
        <Value {...props} />
        <Icon name="arrow" size={20} className={css.arrow} />
      </span>
    </button>
  )
}

function Value({ value, previewImage, color, numberOfLines = 1, biggerValueRow }: Props) {
  const preview = useMemo(
    () => (previewImage && typeof value === 'string' ? getLocalPreviewImage(value) : null),
    [previewImage, value],
  )
  if (previewImage) {
    return <span className={css.preview}>{preview && <img src={fileAddress(`file://${preview}`)} alt="" />}</span>
  }
  if (color) return <span className={css.swatch} style={{ background: color }} />
  return (
    <span className={`${css.value} ${biggerValueRow ? css.bigger : ''}`} style={{ WebkitLineClamp: numberOfLines }}>
      {value}
    </span>
  )
}

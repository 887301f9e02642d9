import { usePreference } from '../../core/preferences.ts'
import css from './SettingsTitleRow.module.css'

type Props = {
  title: string
  description?: string | null
  /** Stands in for an empty description. */
  placeholder?: string
  /** Leaves room for a wide value. */
  smaller?: boolean
}

/** Name and explanation of a setting, on the left of its row. */
export function SettingsTitleRow({ title, description, placeholder, smaller }: Props) {
  const showDescription = usePreference('showDescription')
  const text = description ? removeTags(description) : placeholder
  return (
    <span className={`${css.titles} ${smaller ? css.smaller : ''}`}>
      <b>{title}</b>
      {showDescription && text && <small>{text}</small>}
    </span>
  )
}

/** Takes each tag away with everything after it on its line: the links of a description only work in a text row. */
export const removeTags = (text: string) => String(text).replace(/<[^>]+>.*/g, '')

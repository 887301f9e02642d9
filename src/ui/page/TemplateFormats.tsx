import { useEffect, useEffectEvent, useState } from 'react'
import { t } from '../../i18n/i18n.ts'
import css from './TemplateFormats.module.css'

const formats = [
  { format: 'Portrait', title: 'SETTINGS_AI_PORTRAIT', size: '9:16' },
  { format: 'Landscape', title: 'SETTINGS_AI_LANDSCAPE', size: '16:9' },
  { format: 'Square', title: 'SETTINGS_AI_SQUARE', size: '1:1' },
] as const

export type TemplateFormat = (typeof formats)[number]['format']

type Props = {
  /** None is chosen while the page has none. */
  selectedFormat?: TemplateFormat | ''
  setSelectedFormat: (format: TemplateFormat) => void
}

/** Which shape a picture or film is to have. The page keeps the choice; each time that this appears, it begins anew. */
export function TemplateFormats({ selectedFormat, setSelectedFormat }: Props) {
  const [tiles] = useState(() => formats.map(({ title, ...tile }) => ({ ...tile, title: t(title) })))
  const begin = useEffectEvent(() => setSelectedFormat(formats[0].format))
  useEffect(() => begin(), [])

  return (
    <div className={css.formats}>
      {tiles.map(({ format, title, size }) => (
        <button
          key={format}
          type="button"
          aria-pressed={format === selectedFormat}
          onClick={() => setSelectedFormat(format)}
        >
          <span className={css.frame} aria-hidden>
            <span className={css[format]}>{size}</span>
          </span>
          {title}
        </button>
      ))}
    </div>
  )
}

import { getLegalUrl } from '../../core/internet/addresses.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { open } from '../../platform/internet/links.ts'
import { splitAtLinks } from './linkTags.ts'
import css from './SettingsTextRow.module.css'

/** A paragraph between the rows of a settings page. Its tagged phrases open the legal pages. */
export function SettingsTextRow({ value = '' }: { value?: string }) {
  const { i18n } = useTranslation()
  return (
    <p className={css.text}>
      {splitAtLinks(value).map(({ text, page }, position) =>
        page ? (
          <button
            key={position}
            type="button"
            className={css.link}
            onClick={() => open(getLegalUrl(page, i18n.language))}
          >
            {text}
          </button>
        ) : (
          text
        ),
      )}
    </p>
  )
}

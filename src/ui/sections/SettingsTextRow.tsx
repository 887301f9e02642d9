import { getLegalUrl } from '../../core/internet/addresses.ts'
import { usePreference } from '../../core/preferences.ts'
import { open } from '../../platform/internet/links.ts'
import { splitAtLinks } from './linkTags.ts'
import css from './SettingsTextRow.module.css'

/** A paragraph between the rows of a settings page. Its tagged phrases open the legal pages. */
export function SettingsTextRow({ value = '' }: { value?: string }) {
  // The booth itself may speak it without a region, which chooses no page.
  const language = usePreference('language')
  return (
    <p className={css.text}>
      {splitAtLinks(value).map(({ text, page }, position) =>
        page ? (
          <button key={position} type="button" className={css.link} onClick={() => open(getLegalUrl(page, language))}>
            {text}
          </button>
        ) : (
          text
        ),
      )}
    </p>
  )
}

/*
 * Shows the event's name and, under it, its mode or number beside the count of unread news. Both
 * buttons push their page through the guard handed down by the menu, so two quick taps, even on
 * different buttons, don't stack two pages.
 */
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { push } from '../../../shell/navigation.ts'
import { Icon } from '../../../ui/Icon.tsx'
import type { TapGuard } from '../../../ui/touch/useTapGuard.ts'
import { headerMode } from '../header/headerRules.ts'
import css from './MenuHeader.module.css'
import { useUnreadNews } from './useUnreadNews.ts'

/** Names the event, and leads to the news and to the search. */
export function MenuHeader({ guard }: { guard: TapGuard }) {
  const { t, messageText } = useTranslation()
  const eventName = usePreference('eventName')
  // headerMode gives either a translation key or plain text, such as "#7" for event 7, and
  // messageText turns both into what is shown.
  const identity = useFromPreferences(headerMode)
  // A count of 0 is still written out, but the dot appears only above it.
  const unread = useUnreadNews()
  return (
    <header className={css.header}>
      <button type="button" className={css.event} onClick={() => guard(() => push('Updates'))}>
        <b>{eventName}</b>
        <span className={css.line}>
          <span className={css.identity}>{messageText(identity)}</span>
          <i>|</i>
          <Icon name="news" size={13} />
          <span>
            {unread} {t('MENU_UPDATES')}
          </span>
        </span>
        {unread > 0 && <em className={css.dot} />}
      </button>
      <button
        type="button"
        className={css.search}
        aria-label={t('SEARCH_BTN')}
        onClick={() => guard(() => push('Search'))}
      >
        <Icon name="search" />
      </button>
    </header>
  )
}

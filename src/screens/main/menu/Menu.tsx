import { useState } from 'react'
import { useExit } from '../../../activation/closing/useExit.tsx'
import { readPreferences } from '../../../core/preferences.ts'
import { i18nInstance, useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { isProtected } from '../../../settings/passcode/checkPasscode.ts'
import type { PageKey } from '../../../settings/registry.ts'
import { goBack, navigate } from '../../../shell/navigation.ts'
import type { Routes } from '../../../shell/screens.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import { chooseLanguage } from '../../landing/language.ts'
import { LeavingAppWarning } from '../../landing/tutorials/LeavingAppWarning.tsx'
import css from './Menu.module.css'
import { MenuFooter } from './MenuFooter.tsx'
import { MenuHeader } from './MenuHeader.tsx'
import { MenuSections } from './MenuSections.tsx'
import type { MenuAction, MenuEntry } from './section.ts'

const support = { en: config.SUPPORT_URL_EN, es: config.SUPPORT_URL_ES, pt: config.SUPPORT_URL_PT }

/** The operator's way to everything, over the main screen or a settings page. */
export function Menu({ fromSettings, ...origin }: Routes['Menu']) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const { exit, exitSheets } = useExit()
  const [helpPage, setHelpPage] = useState<string>()
  // A phone that lies is too low for more than the list: header and footer scroll with it.
  const isLow = useLayoutVariant() === 'landscape'

  const actions: Record<MenuAction, () => void> = {
    exit,
    refresh: () => navigate('Main', { refreshAlert: true }),
    // Whoever got into a menu without any protection is asked for the event's code before it closes.
    close: () => navigate('Main', isProtected(readPreferences()) ? { closeWithoutAlert: true } : { closeAlert: true }),
    queue: () => navigate('Queue', {}),
    gallery: () => navigate('Gallery', {}),
  }

  function navigateToItem(entry: MenuEntry, pageSection: string) {
    if ('action' in entry) return actions[entry.action]()
    const { key, title: pageTitle, fromFavoriteMenu } = entry
    // Keys of favourites may be any text. The settings say so when there is no such page.
    navigate('SettingsPage', { activePage: key as PageKey, pageTitle, pageSection, fromFavoriteMenu })
  }

  const closeMenu = () => (fromSettings ? goBack() : navigate('Main', { hideAlerts: true }))
  const openHelp = () => setHelpPage(support[chooseLanguage(i18nInstance.language)])

  const header = <MenuHeader guard={guard} />
  const footer = <MenuFooter guard={guard} activeMenuItem={origin.activeMenuItem} onHelp={openHelp} />
  return (
    <>
      <button type="button" aria-label={t('LABEL_CLOSE')} className={css.veil} onClick={() => guard(closeMenu)} />
      <main className={css.menu}>
        {!isLow && header}
        <MenuSections
          origin={origin}
          onPress={(entry, section) => guard(() => navigateToItem(entry, section))}
          header={isLow && header}
          footer={isLow && footer}
        />
        {!isLow && footer}
      </main>
      {exitSheets}
      <LeavingAppWarning address={helpPage} onClose={() => setHelpPage(undefined)} />
    </>
  )
}

import { useEffect } from 'react'
import { navigate } from '../app/navigation.ts'
import { MissingPage } from './MissingPage.tsx'
import type { PageKey, Pages } from './registry.ts'
import type { SettingsPageParams } from './routes.ts'
import css from './SettingsScreen.module.css'

const folders = import.meta.glob<Pages<PageKey>>('../**/pages.ts', { eager: true, import: 'default' })

/** Not before it is drawn: pages open screens, and this is one. */
let pages: Pages<PageKey> | undefined
const collectPages = () => {
  pages ??= Object.assign({}, ...Object.values(folders)) as Pages<PageKey>
  return pages
}

/** The one screen behind every settings page. */
export function SettingsScreen({ activePage, pageSection, previewEffect, ...params }: SettingsPageParams) {
  useEffect(() => {
    if (previewEffect) navigate('VideoModal', { previewEffect })
  }, [previewEffect])

  const Page = collectPages()[activePage] ?? MissingPage
  return (
    <div className={css.screen}>
      {/* Several keys share a component, which must begin anew with each. */}
      <Page key={activePage} {...params} pageKey={activePage} pageSubtitle={pageSection} />
    </div>
  )
}

import { useEffect, useState } from 'react'
import { navigate } from '../shell/navigation.ts'
import { collectPages } from './collectPages.ts'
import { MissingPage } from './MissingPage.tsx'
import type { SettingsPageParams } from './routes.ts'
import css from './SettingsScreen.module.css'

/** The one screen behind every settings page. */
export function SettingsScreen({ activePage, pageSection, previewEffect, ...params }: SettingsPageParams) {
  const [pages] = useState(collectPages)
  useEffect(() => {
    if (previewEffect) navigate('VideoModal', { previewEffect })
  }, [previewEffect])

  const Page = pages[activePage] ?? MissingPage
  return (
    <div className={css.screen}>
      {/* Several keys share a component, which must begin anew with each. So does a page that was searched. */}
      <Page key={`${activePage} ${params.search?.title}`} {...params} pageKey={activePage} pageSubtitle={pageSection} />
    </div>
  )
}

import { useState } from 'react'
import type { WorkflowStyle } from '../../core/records.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { assetPath } from '../../platform/files.ts'
import type { PageProps } from '../../settings/registry.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { Icon } from '../../ui/Icon.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsTabMenu } from '../../ui/page/SettingsTabMenu.tsx'
import { useFling } from '../../ui/touch/useFling.ts'
import { Picture } from '../Picture.tsx'
import css from './FilterPreview.module.css'

/** In pixels: the pictures are no larger. */
const LONGEST = 800

/** What a style of the AI service makes of a photo. */
export function FilterPreview({ pageTitle, pageSubtitle, items }: PageProps) {
  const { t } = useTranslation()
  const { title, name = '', preview_filter } = (items ?? {}) as Partial<WorkflowStyle>
  const [tab, setTab] = useState<'before' | 'after'>('before')
  const fling = useFling(
    () => setTab('before'),
    () => setTab('after'),
  )
  // The service's example shows one of the two.
  const person = assetPath(`img/ai_preview/filter_preview_${name.includes('woman') ? 'female' : 'male'}.png`)
  const address = tab === 'before' ? person : name && preview_filter

  return (
    <main className={layout.page}>
      <SettingsHeader title={pageTitle} subtitle={title ?? pageSubtitle} enableBack />
      <SettingsTabMenu
        menuItems={[
          { label: t('BTN_BEFORE'), value: 'before' },
          { label: t('BTN_AFTER'), value: 'after' },
        ]}
        activeTab={tab}
        activeItemChanged={setTab}
      />
      <div className={`${layout.body} ${css.area}`} {...fling}>
        <div key={tab} className={css.picture}>
          <Icon name="picture" size={48} />
          {address && <Picture address={address} longest={LONGEST} />}
        </div>
      </div>
    </main>
  )
}

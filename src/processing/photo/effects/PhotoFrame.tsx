import type { ReactNode } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { PictureEditor } from '../../../ui/editor/PictureEditor.tsx'
import type { HeaderActionsProps } from '../../../ui/header/HeaderActions.tsx'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { useLayoutVariant } from '../../../ui/layout.ts'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { ExampleImage } from './ExampleImage.tsx'
import type { Edited } from './effects.ts'
import css from './PhotoFrame.module.css'

export type Tab = 'effects' | 'background'

/** What the page hands to its open tab, which passes it on. */
export type Frame = {
  page: Pick<PageProps, 'pageKey' | 'fromFavoriteMenu' | 'fromFavoriteSettings'>
  tab: Tab
  changeTab: (tab: Tab) => void
  /** On a lying screen the row below the header can give its room to the picture. */
  isMenuVisible: boolean
  toggleMenu: () => void
}

type Props = {
  frame: Frame
  title: string
  subtitle?: string
  /** The header's buttons. Those on the right come as the tab switches them on. */
  header: HeaderActionsProps
  /** In place of the tabs, while something is being adjusted. */
  row?: ReactNode
  /** The tabs are in view, but can't be changed now. */
  tabsLocked?: boolean
  /** The effect that is being adjusted. The picture shows it, and the panel has more room. */
  edited?: Edited
  /** Below the picture, or on its left on a lying screen. */
  panel: ReactNode
  /** Sheets. */
  children?: ReactNode
}

/** The picture that shows every change, what is around it, and the panel that changes it. */
export function PhotoFrame({ frame, title, subtitle, header, row, tabsLocked, edited, panel, children }: Props) {
  const { t } = useTranslation()
  const isLying = useLayoutVariant().includes('landscape')
  const isMenuVisible = frame.isMenuVisible || !isLying
  return (
    <main className={layout.page}>
      <SettingsHeader
        {...frame.page}
        title={title}
        subtitle={subtitle}
        enableBack
        enableClose={!!header.onClose}
        showToggleMenu={isLying ? isMenuVisible : undefined}
        toggleShowMenu={frame.toggleMenu}
        {...header}
      />
      {isMenuVisible &&
        (row ?? (
          <div className={css.tabs} inert={tabsLocked}>
            <SettingsTabMenu<Tab>
              menuItems={[
                { label: t('PHOTO_EFFECTS'), value: 'effects' },
                { label: t('PHOTO_BACKGROUND'), value: 'background' },
              ]}
              activeTab={frame.tab}
              activeItemChanged={frame.changeTab}
              menuPaddingLeft={isLying ? 180 : 0}
            />
          </div>
        ))}
      <PictureEditor panel={panel} wide={!!edited}>
        <ExampleImage edited={edited} />
      </PictureEditor>
      {children}
    </main>
  )
}

import { type ReactNode, useEffect, useRef } from 'react'
import { fileAddress } from '../../platform/files.ts'
import type { PageProps } from '../../settings/registry.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { useKeyboardVisible } from '../../ui/keyboard/useKeyboardVisible.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import layout from '../../ui/page/ScrollingPage.module.css'
import css from './MakerPage.module.css'

type Props = PageProps & {
  enableFavorite?: boolean
  /** Below the header. */
  tabs?: ReactNode
  /** The path of what was made. */
  picture?: string
  /** The path of what could be made; without one the page has no picture. */
  sample?: string
  /** Below the picture, or beside it on a screen that lies. */
  children: ReactNode
  /** Lies over the page's end. */
  footer: ReactNode
  sheets: ReactNode
}

/** Where operators make pictures for the AI: what comes of it, and what it is made from. */
export function MakerPage({ tabs, picture, sample, children, footer, sheets, ...page }: Props) {
  const body = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (picture) body.current?.scrollTo({ top: 0, behavior: 'smooth' })
  }, [picture])
  const shown = picture || sample
  // On a phone that lies, nothing else would leave the field a place.
  const { isKeyboardVisible } = useKeyboardVisible()
  const hasRoom = useLayoutVariant() !== 'landscape' || !isKeyboardVisible

  return (
    <main className={layout.page}>
      <SettingsHeader
        title={page.pageTitle}
        subtitle={page.pageSubtitle}
        pageKey={page.pageKey}
        enableBack
        enableFavorite={page.enableFavorite}
        fromFavoriteMenu={page.fromFavoriteMenu}
        fromFavoriteSettings={page.fromFavoriteSettings}
      />
      {hasRoom && tabs}
      <div ref={body} className={layout.body}>
        <div className={css.maker}>
          {shown && <img src={fileAddress(shown)} alt="" />}
          <div>{children}</div>
        </div>
      </div>
      {hasRoom && footer}
      {sheets}
    </main>
  )
}

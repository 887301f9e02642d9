import { useEffect, useSyncExternalStore } from 'react'
import { ExternalScreen } from '../external_screen/ExternalScreen.tsx'
import { useTranslation } from '../i18n/i18n.ts'
import { getConnection, onConnection } from '../platform/host.ts'
import { Boundary } from '../shell/Boundary.tsx'
import type { Routes, Screens } from '../shell/screens.ts'
import { ScreenKeyboard } from '../ui/keyboard/ScreenKeyboard.tsx'
import css from './AppShell.module.css'
import { NoticeBanner } from './NoticeBanner.tsx'
import { ShellSheets } from './ShellSheets.tsx'
import { StackView } from './StackView.tsx'
import { startUp } from './startUp.ts'
import { WebPageVeil } from './WebPageVeil.tsx'

/** The frame of the whole application: its screens, and above them what belongs to none of them. */
export function AppShell({ screens }: { screens: Screens<Routes> }) {
  useEffect(startUp, [])
  return (
    <>
      <div ref={keepFieldInView} className={css.screens}>
        <StackView screens={screens} />
      </div>
      <Boundary>
        <ExternalScreen mosaicOnly />
      </Boundary>
      <ShellSheets />
      <ScreenKeyboard />
      <NoticeBanner />
      <WebPageVeil />
      <ConnectionNotice />
    </>
  )
}

/** The on-screen keyboard makes the screens lower, and the field may lie where it now stands. */
function keepFieldInView(screens: HTMLElement | null) {
  if (!screens) return
  const size = new ResizeObserver(() => {
    if (document.activeElement?.matches('input, textarea')) document.activeElement.scrollIntoView({ block: 'nearest' })
  })
  size.observe(screens)
  return () => size.disconnect()
}

/** The host is back within a second or two. Until then nothing that needs it answers. */
function ConnectionNotice() {
  const { t } = useTranslation()
  const connection = useSyncExternalStore(onConnection, getConnection)
  return <output className={css.connection}>{connection === 'lost' && `${t('DROVANA_RECONNECTING')}…`}</output>
}

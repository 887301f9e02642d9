import { useState } from 'react'
import type { PageProps } from '../../../settings/registry.ts'
import { BackgroundTab } from '../../background/settings/BackgroundTab.tsx'
import { EffectsTab } from './EffectsTab.tsx'
import type { Frame, Tab } from './PhotoFrame.tsx'

/** What becomes of guests' photos: their colours and skin, and what stands behind them. A sample shows it at once. */
export function PhotoEffectsSub({ pageKey, fromFavoriteMenu, fromFavoriteSettings }: PageProps) {
  const [tab, changeTab] = useState<Tab>('effects')
  const [isMenuVisible, setMenuVisible] = useState(true)
  const frame: Frame = {
    page: { pageKey, fromFavoriteMenu, fromFavoriteSettings },
    tab,
    changeTab,
    isMenuVisible,
    toggleMenu: () => setMenuVisible(!isMenuVisible),
  }
  return tab === 'effects' ? <EffectsTab frame={frame} /> : <BackgroundTab frame={frame} />
}

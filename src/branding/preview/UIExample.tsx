import type { CSSProperties, ReactNode } from 'react'
import { bringMirrorThemes } from '../../booth/mirror/packs.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { type Preferences, PreviewSettings } from '../../core/preferences.ts'
import { useOwnSize } from '../../ui/useOwnSize.ts'
import { useScreenSize } from '../../ui/useScreenSize.ts'
import { screens } from './screens.tsx'
import css from './UIExample.module.css'

export type Example = {
  screen?: keyof typeof screens
  /** What guests would see it with, in place of what is stored. A mirror or experience booth is one only if this says so. */
  settings?: Partial<Preferences>
}

const ordinary: Partial<Preferences> = { mirrorBoothEnabled: false, experienceBoothEnabled: false }

type GuestsProps = Pick<Example, 'settings'> & { children: ReactNode }

/** For pieces of the guests' screens outside of the small one. */
export function GuestsSettings({ settings, children }: GuestsProps) {
  const guests = <PreviewSettings settings={{ ...ordinary, ...settings }}>{children}</PreviewSettings>
  return settings?.mirrorBoothEnabled ? <WithMirrorThemes>{guests}</WithMirrorThemes> : guests
}

/** What is drawn without them looks for them only once. */
function WithMirrorThemes({ children }: { children: ReactNode }) {
  return useAnswer(bringMirrorThemes) === undefined ? null : children
}

const LARGEST = 0.6
/** Around it, in points. */
const MARGIN = 16

/** A screen as its guests see it, in small. It only shows: nothing in it does anything. It fills its parent's middle. */
export function UIExample({ screen = 'home', settings }: Example) {
  const [place, room] = useOwnSize()
  const { width, height } = useScreenSize()
  const fitting = room && Math.min((room.width - 2 * MARGIN) / width, (room.height - 2 * MARGIN) / height)
  const Screen = screens[screen]
  return (
    <div ref={place} className={css.place} aria-hidden="true">
      {fitting && (
        <div className={css.frame} style={{ '--scale': Math.max(0, Math.min(LARGEST, fitting)) } as CSSProperties}>
          <div className={css.screen}>
            <GuestsSettings settings={settings}>
              <Screen />
            </GuestsSettings>
          </div>
        </div>
      )}
    </div>
  )
}

import type { ReactNode } from 'react'
import { playSound } from '../../../platform/browser/sounds.ts'
import { navigate } from '../../../shell/navigation.ts'
import type { useFling } from '../../../ui/touch/useFling.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import { experienceSound } from '../paths.ts'
import { VolumeButton } from '../VolumeButton.tsx'
import { readVolume } from '../volume.ts'
import css from './ExperienceBoothMenu.module.css'
import { ExperienceTile } from './ExperienceTile.tsx'
import { MenuHeader } from './MenuHeader.tsx'
import { useGrid } from './useGrid.ts'

type Props = {
  /** The home that guests have as long as there are no experiences. */
  ordinary: ReactNode
  /** The operator's way to the settings. */
  fling: ReturnType<typeof useFling>
}

/** The experience booth's home: a tile for each experience, and for each game of the mirror box. */
export function ExperienceBoothMenu({ ordinary, fling }: Props) {
  const rows = useGrid()
  const guard = useTapGuard(1000)
  if (!rows.length) return ordinary

  return (
    <div className={css.menu}>
      <div className={css.page} {...fling}>
        <MenuHeader openGallery={() => guard(() => navigate('Gallery'))} />
        {/* From here on the finger scrolls. */}
        <div className={css.grid} onPointerCancel={playScrollSound}>
          {rows.map((row, index) => (
            <div key={index} className={css.row}>
              {row.map((item, place) => (
                <ExperienceTile
                  key={place}
                  item={item}
                  openDetailPage={() => guard(() => navigate('ExperienceDetail', { item }))}
                />
              ))}
            </div>
          ))}
        </div>
      </div>
      <VolumeButton />
    </div>
  )
}

const playScrollSound = () => void playSound(experienceSound('scroll'), readVolume())

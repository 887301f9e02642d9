// What the television shows of a result, one after the other.
import type { ReactNode } from 'react'
import { useWait } from '../../core/clock.ts'
import { isVideo } from '../../core/media/fileTypes.ts'
import { assetPath, fileAddress } from '../../platform/files.ts'
import { Media } from '../../ui/media/Media.tsx'
import { TvAnimation } from '../animations/TvAnimation.tsx'
import { useTelevision } from '../modes.ts'
import { getReplayTime } from './getReplayTime.ts'
import css from './scenes.module.css'

/**
 * Worked out once, when the module loads; Scene makes an address of it.
 */
const rays = assetPath('externalScreen/rays.svg')

/** The operator's own background lies over the booth's: one that is missing leaves that in view. */
const Scene = ({ background, children }: { background?: string; children: ReactNode }) => (
  <>
    <img className={css.rays} src={fileAddress(rays)} alt="" />
    {background && <img className={css.background} src={fileAddress(background)} alt="" />}
    {children}
  </>
)

/**
 * Loops, as its end depends on the run: the view puts the next scene in its place when the stage
 * changes.
 */
export const Making = ({ status }: { status: string }) => (
  <Scene>
    <div className={css.animation}>
      <TvAnimation slot="processing" loop resizeMode="cover" />
    </div>
    <p className={css.status}>{status}</p>
  </Scene>
)

/**
 * Plays once, because its end leads on: the view then publishes the result, and opens the replay
 * or sends the guests on.
 */
export const Ready = ({ onEnd }: { onEnd: () => void }) => (
  <Scene>
    <div className={css.animation}>
      <TvAnimation slot="processingfinished" resizeMode="cover" onEnd={onEnd} />
    </div>
  </Scene>
)

export function Replay({ mediaPath, onEnd }: { mediaPath: string; onEnd: () => void }) {
  const television = useTelevision()
  const isFilm = isVideo(mediaPath)
  // A photo ends by this wait alone, after 7000 ms. A film has 3600000, so that its own end
  // normally comes first; shortReplay cuts both to 5000. Should both ends come, goOn lets only the
  // first through.
  useWait(getReplayTime(isFilm, television), onEnd)
  return (
    <Scene background={television.background}>
      <div className={css.result}>
        {isFilm ? (
          <Media address={mediaPath} resizeMode="contain" once sound onEnd={onEnd} />
        ) : (
          <img src={fileAddress(mediaPath)} alt="" />
        )}
      </div>
    </Scene>
  )
}

import { type CSSProperties, type ReactNode, useSyncExternalStore } from 'react'
import { createPortal } from 'react-dom'
import { useFromPreferences, usePreference } from '../core/preferences.ts'
import { getPlace, hasTelevision, onTelevision } from '../platform/devices/television.ts'
import { Boundary } from '../shell/Boundary.tsx'
import { CoveredContext, ScreenContext } from '../shell/navigation.ts'
import { Background } from './between/Background.tsx'
import { Carousel } from './between/Carousel.tsx'
import { hasCarousel } from './between/carouselFiles.ts'
import { hasAttractPicture } from './between/chooseTvBackground.ts'
import { Slideshow } from './between/Slideshow.tsx'
import { Wall } from './between/Wall.tsx'
import css from './ExternalScreen.module.css'
import { useIsMirrored, useTelevision } from './modes.ts'
import { TurnedBox } from './window/TurnedBox.tsx'
import { useIsNewest } from './window/useIsNewest.ts'

type Props = {
  /** The shell's own, which lies below all others. */
  mosaicOnly?: boolean
  /** Guests are called: with the event's picture for it, if there is one, and the mosaic. */
  enableAttractScreen?: boolean
  /** What guests see of their session. It lives on when the television goes: they wait for its end. */
  children?: ReactNode
}

/** In the television's units. What matters lies above it: every layer finds it as `--carousel-height`. */
const CAROUSEL_HEIGHT = 135

/** On the television nothing covers anything else, whatever the booth shows meanwhile. */
const inView = { focused: true, visible: true }

/** What the television beside the booth shows. Of several, people see the newest. */
export function ExternalScreen({ mosaicOnly = false, enableAttractScreen = false, children }: Props) {
  const isNewest = useIsNewest(mosaicOnly)
  const isOn = usePreference('externalScreen')
  const isThere = useSyncExternalStore(onTelevision, hasTelevision)
  const calls = useFromPreferences((now) => enableAttractScreen && hasAttractPicture(now))
  const { mode } = useTelevision()
  // Nothing covers what guests see of their session, whatever mode an operator chooses meanwhile.
  const isFree = !useIsMirrored()
  const showsSlides = isFree && !calls && (mode === 'slideshow' || mode === 'showBoth')
  const showsCarousel = useFromPreferences(hasCarousel) && !calls
  const isShown = isOn && isThere && isNewest
  if (!isShown && !children) return null

  const layers = [
    isShown && <Background key="background" calls={calls} />,
    children && <TurnedBox key="session">{children}</TurnedBox>,
    isShown && showsSlides && <Slideshow key={`slideshow ${mode}`} />,
    isShown && showsCarousel && <Carousel key="carousel" />,
    isShown && isFree && mode === 'mosaic' && <Wall key="wall" />,
  ]
  return createPortal(
    <ScreenContext value={inView}>
      <CoveredContext value={false}>
        <div
          className={css.screen}
          style={{ '--carousel-height': `${showsCarousel ? CAROUSEL_HEIGHT : 0}px` } as CSSProperties}
          hidden={!isShown}
        >
          {layers.map((layer) => layer && <Layer key={layer.key}>{layer}</Layer>)}
        </div>
      </CoveredContext>
    </ScreenContext>,
    getPlace(),
  )
}

/** One that can't be drawn leaves the others, and the booth, as they are. */
const Layer = ({ children }: { children: ReactNode }) => <Boundary onError={() => {}}>{children}</Boundary>

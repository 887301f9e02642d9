/*
 * Draws the slides that useSlides hands out: the one in sight and, while it loads, its successor.
 * A slide that reports it is ready becomes the shown one, and one that ends makes useSlides draw
 * the next, which keeps the show going. Until the gallery has been read nothing is drawn, so the
 * notice about an empty gallery can't flash up too early.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { useTelevision } from '../modes.ts'
import { TurnedBox } from '../window/TurnedBox.tsx'
import css from './Slideshow.module.css'
import { SlideView } from './SlideView.tsx'
import { useSlides } from './useSlides.ts'

/** The photos and films of the event in turn, and between them the operator's advertisement. */
export function Slideshow() {
  const { t } = useTranslation()
  const { slideshowTime, advertisement } = useTelevision()
  const { items, slides, shown, setShown, end } = useSlides()
  if (!items) return null
  const first = slides.at(0)
  // Counts from 1 in the gallery's order, not in the order drawn. Advertisements give 0, which
  // hides the counter.
  const place = first && !first.isAdvertisement ? items.indexOf(first.item) + 1 : 0
  return (
    <TurnedBox>
      <div className={css.place}>
        {slides.map((slide) => {
          // Together with the turn this forms the key, so the same file drawn twice in a row is
          // mounted afresh and a film starts over. With a single item the time below is 0, and a
          // photo stands for ever.
          const path = slide.isAdvertisement ? advertisement : slide.item.path
          return (
            <SlideView
              key={`${slide.turn} ${path}`}
              path={path}
              time={items.length > 1 ? slideshowTime * 1000 : 0}
              isShown={slide === shown}
              onReady={() => setShown(slide)}
              onEnd={() => end(slide)}
            />
          )
        })}
      </div>
      {place > 0 && <p className={css.counter}>{`${place} ${t('EXTERNAL_SCREEN_OF')} ${items.length}`}</p>}
      {items.length === 0 && <p className={css.counter}>{t('EXTERNAL_SCREEN_SLIDESHOW_NO_ITEMS')}</p>}
    </TurnedBox>
  )
}

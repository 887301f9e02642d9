import { useEffect, useEffectEvent, useState } from 'react'
import { RetrieveAWSQueue } from '../../gallery/files/RetrieveAWSQueue.ts'
import type { LocalGalleryRecord } from '../../gallery/files/records.ts'
import { undecidedFiles } from '../../queue/results.ts'
import { useTelevision } from '../modes.ts'
import { firstSlide, nextSlide, type Slide } from './slides.ts'
import { useOnRemoval } from './useOnRemoval.ts'

export type GallerySlide = Slide<LocalGalleryRecord>

/** Goes through the gallery as it was when the slideshow began, from its newest file on. */
export function useSlides() {
  const { advertisement, advertisementAfterSlides } = useTelevision()
  /** Undefined until they are read. */
  const [items, setItems] = useState<readonly LocalGalleryRecord[]>()
  const [slide, setSlide] = useState<GallerySlide>()
  /** What people see until the next slide can be drawn. */
  const [shown, setShown] = useState<GallerySlide>()

  useEffect(() => {
    getData().then((found) => {
      setItems(found)
      if (found[0]) setSlide(firstSlide(found[0]))
    })
  }, [])
  useOnRemoval((isGone) => {
    if (items?.some(({ path }) => isGone(path))) setItems((now) => now?.filter(({ path }) => !isGone(path)))
  })

  const hasAdvertisement = !!advertisement
  const isThere = (one?: GallerySlide) =>
    !!one && !!items?.length && (one.isAdvertisement ? hasAdvertisement : items.includes(one.item))
  const getNewItem = () => {
    if (slide && items?.length) setSlide(nextSlide(slide, items, hasAdvertisement ? advertisementAfterSlides : 0))
  }
  const replaceGone = useEffectEvent(() => !isThere(slide) && getNewItem())
  useEffect(() => {
    if (items) replaceGone()
  }, [items, hasAdvertisement])

  return {
    items,
    /** The one that shows and, while it loads, the next one. */
    slides: [...new Set([shown, slide])].filter((one) => one && isThere(one)) as GallerySlide[],
    shown,
    setShown,
    /** Also when one that has gone says so late. */
    end: (ended: GallerySlide) => ended === slide && getNewItem(),
  }
}

/** Without what guests may still discard. */
async function getData() {
  const files = await RetrieveAWSQueue.shared.getGalleryFiles()
  const undecided = undecidedFiles()
  return files.filter(({ name }) => !undecided.has(name))
}

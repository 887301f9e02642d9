/*
 * Shows one overlay of a session type with its labels, and arrows to page through the others. The
 * position comes from the preferences or from local state, and picks both the picture and the
 * template files. These are loaded together, and the result is fitted to the screen and drawn on a
 * canvas. The bitmap is released right after drawing, so each load has to supply a new one.
 */
import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react'
import { useAnswer } from '../core/hooks/useAnswer.ts'
import { chooseTemplateFiles, getDesign, getEventFileURL, type TemplateFiles } from '../core/media/templates.ts'
import { type Preferences, updatePreferences, useFromPreferences } from '../core/preferences.ts'
import { findTypeByShortWord, sessionTypes } from '../core/sessionTypes.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { loadPicture } from '../platform/pictures.ts'
import { Tile } from '../ui/Tile.tsx'
import { useScreenSize } from '../ui/useScreenSize.ts'
import { adjustOverlaySize } from './adjustOverlaySize.ts'
import { getCaptionsFromTemplate } from './captions.ts'
import labels from './Labels.module.css'
import { layoutPath, readOwnLayout } from './picker/getOverlays.ts'
import css from './SessionOverlay.module.css'
import { type OverlayType, overlayNames } from './tables.ts'

/** The event's overlays for a session type, one at a time. */
export function SessionOverlay({ sessionType }: { sessionType: OverlayType }) {
  const { t } = useTranslation()
  const { pictures, is4k, index, show } = useOverlays(sessionType)
  // The same position is passed twice, so that the files belong to the very overlay whose picture
  // is shown.
  const files = useFromPreferences((preferences) => chooseTemplateFiles(preferences, sessionType, index, index))
  // The one before stays until this one can be drawn.
  const shown = useAnswer(load, sessionType, files, pictures[index])
  const screen = useScreenSize()
  // Nothing is drawn before the first answer, as neither the shape nor the picture is known.
  if (!shown) return null

  const { layout, picture, hasCaptions } = shown
  // All room is for one whose layout can't be read.
  const { width, height } = layout ?? screen
  const { frame, box } = adjustOverlaySize(screen, { width, height })
  // Is -1 without overlays and 0 with a single one, and in both cases the arrows are left out.
  const last = pictures.length - 1
  return (
    <div className={css.frame} style={frame}>
      <div className={css.box} style={{ ...box, '--shape': width / height } as CSSProperties}>
        {picture ? (
          <Drawing picture={picture} label={`${index + 1} / ${pictures.length}`} />
        ) : (
          <p className={css.none}>
            {t(overlayNames[sessionType])}
            <br />
            {width} x {height}
          </p>
        )}
      </div>
      <div className={`${labels.labels} ${css.corner}`}>
        {hasCaptions && <b>{t('OVERLAY_CAPTIONS')}</b>}
        {is4k && <b>{t('OVERLAY_4K')}</b>}
      </div>
      {last > 0 && (
        <>
          <Tile
            label={t('LABEL_PREVIOUS')}
            icon="arrow"
            className={css.previous}
            disabled={index === 0}
            onPress={() => show(index - 1)}
          />
          <Tile
            label={t('LABEL_NEXT')}
            icon="arrow"
            className={css.next}
            disabled={index === last}
            onPress={() => show(index + 1)}
          />
        </>
      )}
    </div>
  )
}

/** Each is as large as a print, and Chromium would keep in memory what an `<img>` has shown. */
function Drawing({ picture, label }: { picture: ImageBitmap; label: string }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  // Runs before the browser paints, so the canvas is not seen at its default size. Setting the
  // width or height clears a canvas, so both must come before the drawing, and the bitmap may be
  // closed only after it.
  useLayoutEffect(() => {
    // Once it is drawn, it has no size.
    if (!canvas.current || !picture.width) return
    canvas.current.width = picture.width
    canvas.current.height = picture.height
    canvas.current.getContext('2d')?.drawImage(picture, 0, 0)
    picture.close()
  }, [picture])
  return <canvas ref={canvas} role="img" aria-label={label} />
}

/** Which one is shown. Of the session type whose overlay the main screen wears, it is the one that it wears. */
function useOverlays(sessionType: OverlayType) {
  // The worn position is undefined for all session types but the one that the main screen wears,
  // and that decides below where the position is read and written.
  const { pictures, marks, worn } = useFromPreferences((preferences) => ({
    pictures: listPictures(preferences, sessionType),
    marks: getDesign(preferences, sessionType)?.is4k,
    worn: isWorn(preferences, sessionType) ? preferences.useOverlayFromFunctionIndex : undefined,
  }))
  const [own, setOwn] = useState(0)
  const wanted = worn ?? own
  // The stored position may outlive its overlay: with 5 wanted and two pictures left, the result
  // is 1. Without any pictures it is -1, which finds no address, and so the name and size are
  // shown in place of a picture.
  const index = wanted in pictures ? wanted : pictures.length - 1
  // For the worn type, paging changes the preference and thereby what the main screen wears. For
  // others it changes only this view.
  const show = (next: number) =>
    worn === undefined ? setOwn(next) : updatePreferences({ useOverlayFromFunctionIndex: next })
  return { pictures, is4k: marks?.[index], index, show }
}

const isWorn = ({ useOverlayFromFunction }: Readonly<Preferences>, sessionType: OverlayType) =>
  findTypeByShortWord((word) => word === useOverlayFromFunction) === sessionType

/** The address of what people see of each overlay. Not all have a preview. */
function listPictures(preferences: Readonly<Preferences>, sessionType: OverlayType) {
  // A session type without a design counts as one without overlays.
  const { overlays = [], previews } = getDesign(preferences, sessionType) ?? {}
  return overlays.map((overlay, index) => {
    // A missing or empty preview gives way to the overlay itself. If that is empty too, the entry
    // stays without an address but keeps its place, so positions still match those of the design's
    // other lists.
    const picture = previews?.[index] || overlay
    return picture && getEventFileURL(preferences, picture)
  })
}

async function load(sessionType: OverlayType, files: TemplateFiles, address?: string) {
  // The three don't depend on each other, so they are read at the same time. Captions are looked
  // up for photos only; for video types the value is false at once.
  const [layout, picture, hasCaptions] = await Promise.all([
    readOwnLayout(sessionType, files),
    address ? loadPicture(address) : undefined,
    !sessionTypes[sessionType].isVideo && getCaptionsFromTemplate(layoutPath(sessionType, files)),
  ])
  return { layout, picture, hasCaptions }
}

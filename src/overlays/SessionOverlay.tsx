import { type CSSProperties, useState } from 'react'
import { chooseTemplateFiles, getDesign, getEventFileURL, type TemplateFiles } from '../core/media/templates.ts'
import { type Preferences, updatePreferences, useFromPreferences } from '../core/preferences.ts'
import { findTypeByShortWord, sessionTypes } from '../core/sessionTypes.ts'
import { useAnswer } from '../core/useAnswer.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { decodePicture } from '../ui/media/atHand.ts'
import { Tile } from '../ui/Tile.tsx'
import { useScreenSize } from '../ui/useScreenSize.ts'
import { getCaptionsFromTemplate } from './captions.ts'
import { fitOverlay } from './fitOverlay.ts'
import labels from './Labels.module.css'
import { layoutPath, readOwnLayout } from './picker/getOverlays.ts'
import css from './SessionOverlay.module.css'
import { type OverlayType, overlayNames } from './tables.ts'

/** The event's overlays for a session type, one at a time. */
export function SessionOverlay({ sessionType }: { sessionType: OverlayType }) {
  const { t } = useTranslation()
  const { pictures, is4k, index, show } = useOverlays(sessionType)
  const files = useFromPreferences((preferences) => chooseTemplateFiles(preferences, sessionType, index, index))
  const layout = useAnswer(readSize, sessionType, files)
  const hasCaptions = useAnswer(askForCaptions, sessionType, files)
  // The one before stays until this one can be drawn. No others are kept, for each is as large as a print.
  const picture = useAnswer(load, pictures[index])
  const screen = useScreenSize()
  if (layout === undefined) return null

  const { width, height } = layout ?? screen
  const { frame, box } = fitOverlay(screen, { width, height })
  const last = pictures.length - 1
  return (
    <div className={css.frame} style={frame}>
      <div className={css.box} style={{ ...box, '--shape': width / height } as CSSProperties}>
        {pictures[index] ? (
          picture && <img src={picture.src} decoding="sync" alt={`${index + 1} / ${pictures.length}`} />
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
            label="Previous"
            icon="arrow"
            className={css.previous}
            disabled={index === 0}
            onPress={() => show(index - 1)}
          />
          <Tile
            label="Next"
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

/** Which one is shown. Of the session type whose overlay the main screen wears, it is the one that it wears. */
function useOverlays(sessionType: OverlayType) {
  const { pictures, marks, worn } = useFromPreferences((preferences) => ({
    pictures: listPictures(preferences, sessionType),
    marks: getDesign(preferences, sessionType)?.is4k,
    worn: isWorn(preferences, sessionType) ? preferences.useOverlayFromFunctionIndex : undefined,
  }))
  const [own, setOwn] = useState(0)
  const wanted = worn ?? own
  const index = wanted in pictures ? wanted : pictures.length - 1
  const show = (next: number) =>
    worn === undefined ? setOwn(next) : updatePreferences({ useOverlayFromFunctionIndex: next })
  return { pictures, is4k: marks?.[index], index, show }
}

const isWorn = ({ useOverlayFromFunction }: Readonly<Preferences>, sessionType: OverlayType) =>
  findTypeByShortWord((word) => word === useOverlayFromFunction) === sessionType

/** The address of what people see of each overlay. Not all have a preview. */
function listPictures(preferences: Readonly<Preferences>, sessionType: OverlayType) {
  const { overlays = [], previews } = getDesign(preferences, sessionType) ?? {}
  return overlays.map((overlay, index) => {
    const picture = previews?.[index] || overlay
    return picture && getEventFileURL(preferences, picture)
  })
}

const load = async (picture?: string) => (picture ? decodePicture(picture) : undefined)

/** Null for a layout that can't be read. */
const readSize = async (sessionType: OverlayType, files: TemplateFiles) =>
  (await readOwnLayout(sessionType, files)) ?? null

const askForCaptions = async (sessionType: OverlayType, files: TemplateFiles) =>
  !sessionTypes[sessionType].isVideo && getCaptionsFromTemplate(layoutPath(sessionType, files))

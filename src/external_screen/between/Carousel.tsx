/*
 * Shows the first few files of a list kept in the preferences, each beside an upload icon or a QR
 * code. While mounted, it compares that list with the upload queue at intervals and writes what
 * has come online back into the preferences; that change renders the entries again, now with their
 * codes. Removed files are not taken off the list here: their entries stay and lose only the
 * picture.
 */
import { useEffect, useState } from 'react'
import { every } from '../../core/clock.ts'
import { getFilePathForSharing } from '../../core/internet/addresses.ts'
import { getNameFromPath, isVideo, thumbnailName } from '../../core/media/fileTypes.ts'
import { readPreferences, updatePreferences, usePreference } from '../../core/preferences.ts'
import type { ExScreenCarouselFile } from '../../core/records.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { externalFiles, fileAddress } from '../../platform/files.ts'
import { readQueue } from '../../queue/records.ts'
import { Icon } from '../../ui/Icon.tsx'
import { QRCode } from '../../ui/QRCode.tsx'
import { TurnedBox, useTelevisionSize } from '../window/TurnedBox.tsx'
import css from './Carousel.module.css'
import { noteUploads } from './carouselFiles.ts'
import { useOnRemoval } from './useOnRemoval.ts'

const LOOK_AGAIN = 5000

/** The newest photos and films, each with the code that leads to it once it is online. */
export function Carousel() {
  const files = usePreference('exScreenCarouselFiles') ?? []
  const { width, height } = useTelevisionSize()
  const isUpright = height > width
  // Looks at once, so that finished uploads need not wait five seconds for their code. What
  // every() returns is handed to React as the cleanup, which ends the timer with the carousel.
  useEffect(() => {
    lookForUploads()
    return every(LOOK_AGAIN, lookForUploads)
  }, [])
  return (
    <TurnedBox>
      <ul className={css.carousel} data-upright={isUpright}>
        {files.slice(0, isUpright ? 3 : 4).map((file) => (
          <Entry key={file.path} {...file} />
        ))}
      </ul>
    </TurnedBox>
  )
}

/**
 * Does nothing without a queue or when each file is already marked, so the preferences are not
 * written every five seconds for nothing.
 */
function lookForUploads() {
  const queue = readQueue()
  if (!queue || !readPreferences().exScreenCarouselFiles?.some(({ uploaded }) => !uploaded)) return
  // Works on the list handed in at the moment of the update, not on the one tested above, so a
  // change in between is kept.
  updatePreferences((now) => ({ exScreenCarouselFiles: noteUploads(now.exScreenCarouselFiles, queue) }))
}

function Entry({ path, uploaded }: ExScreenCarouselFile) {
  const { t } = useTranslation()
  // Dark on light in every theme, as phones need it.
  return (
    <li className={css.entry} data-theme="light">
      <Picture path={path} />
      <div className={css.take}>
        {uploaded ? (
          <>
            <QRCode text={getFilePathForSharing(getNameFromPath(path))} className={css.code} />
            {t('EXTERNAL_SCREEN_CAROUSEL_SCAN_TO_DOWNLOAD')}
          </>
        ) : (
          <Icon name="upload" size={40} />
        )}
      </div>
    </li>
  )
}

/** The small picture, or the photo itself when there is none. An empty square when that is gone, too. */
function Picture({ path }: { path: string }) {
  // Counts failed attempts and serves as the index into the addresses below. For a photo, 0 is the
  // thumbnail, 1 the photo itself, and 2 finds nothing, which gives the empty square. A film has
  // only its thumbnail, as its own file is no source for an img, so 1 is already the end.
  const [failed, setFailed] = useState(0)
  const small = `${externalFiles}/gallery/thumbnails/${thumbnailName(getNameFromPath(path))}`
  const address = (isVideo(path) ? [small] : [small, path])[failed]
  // Infinity lies past any list of addresses, and adding 1 for a late loading error leaves it
  // there. Without this, a picture already loaded would stay in sight after its file was deleted.
  useOnRemoval((isGone) => isGone(path) && setFailed(Number.POSITIVE_INFINITY))
  if (!address) return <span className={css.missing} />
  return <img className={css.photo} src={fileAddress(address)} alt="" onError={() => setFailed((times) => times + 1)} />
}

/*
 * Lists the backgrounds on offer and turns each tap into changes that are stored at once, so the
 * tiles are marked from the preferences and not from state of its own. The component keeps just
 * three things: which sheet is open, whether a strip is being defined, and how often the gallery
 * has arrived. Defining a strip swaps the header and the meaning of a tap, but uses the same
 * tiles. The sheets at the end open over the page and report back through callbacks.
 */
import { useState } from 'react'
import { KalvionSessionType } from '../../../core/enums.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { loadTemplateAndOverlay } from '../../../core/media/templates.ts'
import { defaultPreferences, readPreferences, updatePreferences, usePreferences } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { showBanner } from '../../../shell/banner.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { type Frame, PhotoFrame } from '../../photo/effects/PhotoFrame.tsx'
import { Backgrounds } from '../Backgrounds.tsx'
import { listBackgrounds } from '../backgroundFiles.ts'
import { getChosen, withGallery } from '../chosenBackgrounds.ts'
import { deleteBackground } from '../ownBackgrounds.ts'
import css from './BackgroundTab.module.css'
import { type Choice, preferStrip, selectBackground, selectForStrip } from './choices.ts'
import { GalleryDownload } from './GalleryDownload.tsx'
import { OptionsSheet, RandomSheet } from './OptionSheets.tsx'
import { readOffered } from './offered.ts'

/** What stands behind guests: one background for all photos, one for each photo of a strip, or what options say. */
export function BackgroundTab({ frame }: { frame: Frame }) {
  const { t } = useTranslation()
  const { preferences = defaultPreferences } = usePreferences()
  const isLying = useLayoutVariant().endsWith('landscape')
  // Only its change matters: given to `useAnswer` below, it has the files listed again when the
  // gallery arrives, though the preferences are the same.
  const [arrivals, setArrivals] = useState(0)
  const [sheet, setSheet] = useState<'random' | 'options' | 'deletion'>()
  const [isDefiningStrip, setDefiningStrip] = useState(false)
  const closeSheet = () => setSheet(undefined)

  const files = useAnswer((now, _) => listBackgrounds(now), preferences, arrivals)
  const layout = useAnswer((now) => loadTemplateAndOverlay(now, KalvionSessionType.photo, 0), preferences)
  // 0 until the template is known, which keeps Confirm disabled.
  const photos = layout?.template?.numberOfPhotos ?? 0

  const gallery = preferences.selectedPhotoFilters.backgroundGallery
  const chosen = getChosen(gallery)
  // A file without a size is taken for the operator's own. Until the list is there this is
  // undefined, and nothing can be deleted.
  const isOwn = files?.some(({ path, size }) => size === undefined && path === gallery.selectedPath)
  // One that is no longer on offer can't be taken out.
  const strip = gallery.stripBackgrounds.filter((path) => !files || files.some((file) => file.path === path))

  // Strip mode works on the filtered `strip`, so paths no longer on offer take up no place and
  // drop out with the next tap. Otherwise the tap picks one background, and what is offered is
  // read at that moment, not at the last rendering.
  function choose(path: string, isCustom: boolean) {
    const { changes, own }: Choice = isDefiningStrip
      ? selectForStrip({ ...gallery, stripBackgrounds: strip }, path, photos)
      : selectBackground(gallery, path, isCustom, readOffered(readPreferences()))
    dataUploader(changes)
    // `own` goes into the preferences directly and is not handed to the uploader; some choices
    // have none.
    if (own) updatePreferences((now) => withGallery(now, own))
  }

  async function deleteChosen() {
    // Closes first, because the deletion waits for the backend.
    closeSheet()
    // On false the background is back in the list, so operators need to be told.
    if (!(await deleteBackground(gallery.selectedPath))) showBanner('ERROR_GENERIC')
  }

  // Discards nothing: each tap was already stored, so closing the header leaves a half-filled
  // strip in place.
  const endStrip = () => setDefiningStrip(false)
  // With one of two photos served this is " (1/2)"; without a template there is no count.
  const count = layout?.template ? ` (${strip.length}/${photos})` : ''
  // What the frame shows around the tiles. Tabs are locked while a strip is defined, and Confirm
  // waits until there are exactly as many backgrounds as photos.
  const look = isDefiningStrip
    ? {
        title: t('PHOTO_DEFINE_STRIP_BG'),
        tabsLocked: true,
        header: {
          onClose: endStrip,
          enableConfirm: true,
          confirmDisabled: !photos || strip.length !== photos,
          onConfirm: () => {
            // The backgrounds themselves are stored by now. This makes the strip count again where
            // another option, such as `random`, had come before it.
            dataUploader(preferStrip(gallery))
            endStrip()
          },
        },
      }
    : {
        title: t('PHOTO_EFFECT_BG_GALLERY'),
        subtitle: t('SETTINGS_PHOTO_EFFECTS'),
        header: {
          enableDelete: isOwn && chosen[0] === gallery.selectedPath,
          // Only asks; `deleteChosen` runs on the sheet's confirmation. It deletes `selectedPath`,
          // so the button is offered only while that is also the first one marked.
          onDelete: () => setSheet('deletion'),
          enableMore: true,
          onMore: () => setSheet('options'),
        },
      }

  // While a strip is defined, the tiles in `strip` are marked; otherwise those that `getChosen`
  // finds in effect.
  const panel = (
    <div className={css.panel}>
      <Backgrounds
        backgroundFiles={files ?? []}
        selectedBackground={chosen[0] ?? ''}
        multipleBackgrounds={isDefiningStrip ? strip : chosen}
        editValue={choose}
        hideOptions={isDefiningStrip}
        hideLabels={isDefiningStrip}
        title={isDefiningStrip ? t('PHOTO_STRIP_CHOOSE_FILES') + count : t('PHOTO_EFFECT_ADD_BG')}
        landscape={isLying}
        setShowRandomBackgroundOptions={() => setSheet('random')}
      />
    </div>
  )

  return (
    <PhotoFrame frame={frame} {...look} panel={panel}>
      <GalleryDownload onArrival={() => setArrivals((count) => count + 1)} />
      <RandomSheet show={sheet === 'random'} onClose={closeSheet} />
      <OptionsSheet show={sheet === 'options'} onClose={closeSheet} onDefineStrip={() => setDefiningStrip(true)} />
      <SettingsBottomSheet
        alert
        title={t('PHOTO_EFFECT_DELETE_ALERT')}
        value={t('PHOTO_EFFECT_DELETE')}
        confirmAlertStyle
        show={sheet === 'deletion'}
        onClose={closeSheet}
        onConfirm={deleteChosen}
      />
    </PhotoFrame>
  )
}

/*
 * Stacks a background, a mark for random backgrounds and a guest inside one ColorLook, so that a
 * single matrix colours them together. The filters come from the stored preferences. When `edited`
 * is given, the matrix and the smoothness take it into account, which shows a change before it is
 * stored.
 */
import { usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import { ColorLook } from './ColorLook.tsx'
import css from './ExampleImage.module.css'
import { type Edited, getSmoothness, newColorMix, type PhotoFilters } from './effects.ts'
import { useSmoothSample } from './useSmoothSample.ts'

const guest = fileAddress(assetPath('img/photo_example.png'))
const randomMark = fileAddress(assetPath('img/random_bg_overlay.png'))

/** A sample guest, in the colours and before the background that the next photo would have. */
export function ExampleImage({ edited }: { edited?: Edited }) {
  const { t } = useTranslation()
  const filters = usePreference('selectedPhotoFilters')
  const sample = useSmoothSample(getSmoothness(filters, edited))
  const { random, randomFixed } = filters.backgroundGallery
  return (
    <>
      <ColorLook matrix={newColorMix(filters, edited)} className={css.sample}>
        <img className={css.background} src={fileAddress(chooseBackground(filters))} alt="" />
        {(random || randomFixed) && <img className={css.background} src={randomMark} alt="" />}
        <img className={css.guest} src={sample.address || guest} alt="" onError={sample.forget} />
      </ColorLook>
      <LoaderSheet title={`${t('PHOTO_EFFECTS_LOADING_EFFECT')}...`} show={sample.isBeingMade} />
    </>
  )
}

/**
 * The first strip background goes before selectedPath, and `||` also passes over an empty path.
 * transparentBg counts only when a background is chosen: without one, and without glam, the result
 * is example_bg.png even if transparentBg is on.
 */
function chooseBackground({ backgroundGallery, glam }: PhotoFilters) {
  const { selectedPath, stripBackgrounds, transparentBg } = backgroundGallery
  const chosen = stripBackgrounds[0] || selectedPath
  // Glam has a backdrop of its own, whatever else is chosen.
  if (glam || (chosen && transparentBg)) return assetPath('img/glam_bg.png')
  return chosen || assetPath('img/example_bg.png')
}

/*
 * Draws the head of the gallery: a logo and one or two counts. The total comes from the parent,
 * the pending downloads from sync and the pending uploads from the queue. The sync mode decides
 * which of the two pending counts is shown.
 */
import { Size, Sort } from '../../../core/enums.ts'
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useTranslation, withCount } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import type { Sync } from '../../sync/useSync.tsx'
import { useUploadCounts } from '../pending/uploadCounts.ts'
import css from './GalleryInfo.module.css'

/** The event's logo, how much there is, and how much is still on its way. */
export function GalleryInfo({ total, sync }: { total: number; sync: Sync }) {
  const { t } = useTranslation()
  const { pendingUpload } = useUploadCounts()
  // Grouped, the total is left out, since each group's title carries a count of its own.
  const isGrouped = usePreference('gallerySortOrder') === Sort.GROUP
  // The mirror's logo needs both its mode and a logo that is set; otherwise the app's logo is
  // used, which may be null.
  const logo = useFromPreferences(
    (now) => (now.mirrorBoothEnabled && now.mirrorboothBrandingEventLogo) || now.appBrandingEventLogo,
  )
  return (
    <div className={css.info}>
      <GalleryLogo logo={logo} />
      <p className={css.counts}>
        {!isGrouped && <span data-text>{withCount(t('GALLERY_TOTAL_TITLE'), total)}</span>}
        <span data-text>
          {sync.mode
            ? withCount(t('GALLERY_PENDING_DOWNLOADS'), sync.pending)
            : withCount(t('GALLERY_PENDING_UPLOADS'), pendingUpload)}
        </span>
      </p>
    </div>
  )
}

function GalleryLogo({ logo }: { logo: string | null }) {
  const isSmall = usePreference('galleryLogoSize') === Size.S
  // Returns only after the hook above, which has to run on each render whether there is a logo or
  // not.
  if (!logo) return null
  return (
    <div className={css.logo}>
      <img key={logo} className={isSmall ? css.small : undefined} src={fileAddress(logo)} alt="" />
    </div>
  )
}

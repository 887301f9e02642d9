/*
 * Turns the preview file of a template into an item for the removal page, and draws that item as a
 * tile. The item comes from the file alone and is enough for the picture, the shape and the size.
 * Icon and labels depend on the detail, which is read separately and may be missing.
 */
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { OverlayPreviewFile } from '../../event/files/customOverlays.ts'
import { type TextKey, t, useTranslation } from '../../i18n/i18n.ts'
import { Icon, type IconName } from '../../ui/Icon.tsx'
import { usePreview } from '../../ui/picker/usePreview.ts'
import labels from '../Labels.module.css'
import type { OverlayType } from '../tables.ts'
import css from './ManageCustomOverlays.module.css'
import type { OverlayDetail } from './overlayDetails.ts'

/** A file's own key changes as others come and go. Several types may share the frame of an archive. */
export const toItem = (type: OverlayType, { path, modified, name: shape, size }: OverlayPreviewFile) => ({
  key: `${type} ${path}`,
  type,
  path,
  name: getNameFromPath(path),
  modified,
  shape,
  size,
})

export type OverlayItem = ReturnType<typeof toItem>

/**
 * The keys are what a preview file carries as its `name`. `toItem` moves that to `shape`, because
 * an item's `name` is taken from its path.
 */
const shapes: Record<OverlayItem['shape'], TextKey> = {
  square: 'SETTINGS_CUSTOM_OVERLAY_SQUARE',
  portrait: 'SETTINGS_CUSTOM_OVERLAY_PORTRAIT',
  landscape: 'SETTINGS_CUSTOM_OVERLAY_LANDSCAPE',
}

/** Such as "Portrait 1240x1844". */
export const describeSize = ({ shape, size }: OverlayItem) => `${t(shapes[shape])} ${size}`

/** The layers that a template has; nothing when it has none. */
export function getIcon({ overlay, background }: OverlayDetail): IconName | undefined {
  // Both have to be asked for first: the next line looks at the overlay alone and would answer
  // 'template' for a template that has a background too.
  if (overlay && background) return 'overlay'
  if (overlay) return 'template'
  return background ? 'picture' : undefined
}

/**
 * Without a detail the tile has neither icon nor labels. With those of `getOverlayDetails` it gets
 * one label at most, as captions are looked for in photos and 4K in videos.
 */
export function OverlayTile({ file, detail }: { file: OverlayItem; detail?: OverlayDetail }) {
  const { t } = useTranslation()
  const preview = usePreview(file)
  const icon = detail && getIcon(detail)
  return (
    <>
      <span className={css.picture}>
        {preview && <img src={preview} alt="" decoding="async" />}
        {icon && (
          <span className={css.layers}>
            <Icon name={icon} size={16} />
          </span>
        )}
        <span className={`${labels.labels} ${css.corner}`}>
          {detail?.hasCaptions && <b>{t('OVERLAY_CAPTIONS')}</b>}
          {detail?.is4k && <b>{t('OVERLAY_4K')}</b>}
        </span>
      </span>
      <span className={css.size}>{describeSize(file)}</span>
    </>
  )
}

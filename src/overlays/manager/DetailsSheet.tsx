/*
 * Opens a sheet with the overlay and the background of one template as soon as its details are
 * given, and closes through the parent, which has to clear them. The parent thus holds all the
 * state, and this component only turns paths into pictures.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import css from './ManageCustomOverlays.module.css'
import { describeSize, type OverlayItem } from './OverlayTile.tsx'
import type { OverlayDetail } from './overlayDetails.ts'

type Props = { file?: OverlayItem; detail?: OverlayDetail; onClose: () => void }

/** Shows the layers of a template one by one. */
export function DetailsSheet({ file, detail, onClose }: Props) {
  const { t } = useTranslation()
  // Either path may be missing, and its layer is then left out along with its caption. The order
  // here is the order on the sheet.
  const layers = [
    { title: t('SETTINGS_OVERLAY'), path: detail?.overlay },
    { title: t('SETTINGS_BACKGROUND'), path: detail?.background },
  ]
  return (
    <SettingsBottomSheet
      infoWindow
      show={!!detail}
      title={t('SETTINGS_OVERLAY_DETAILS_TITLE')}
      subtitle={file && describeSize(file)}
      infoComponent={
        <div className={css.layerList}>
          {layers.map(
            ({ title, path }) =>
              path && (
                <figure key={title}>
                  <figcaption>{title}</figcaption>
                  <img src={fileAddress(path)} alt="" />
                </figure>
              ),
          )}
        </div>
      }
      infoButtons={[{ title: t('BTN_DONE'), normalStyle: true, onPress: onClose }]}
      onClose={onClose}
    />
  )
}

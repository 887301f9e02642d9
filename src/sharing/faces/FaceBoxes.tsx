import { useTranslation } from '../../i18n/i18n.ts'
import { navigate } from '../../shell/navigation.ts'
import { Icon } from '../../ui/Icon.tsx'
import type { SharedResult } from '../sharedResult.ts'
import css from './FaceBoxes.module.css'
import type { FaceRecord } from './useFaces.ts'

type Props = { result: SharedResult; faces: readonly FaceRecord[] }

/** Frames the faces in a photo, and lets their owners ask for the other photos of them. It lies exactly over the photo. */
export function FaceBoxes({ result, faces }: Props) {
  const { t } = useTranslation()
  return (
    <div className={css.layer}>
      {faces.map((face) => (
        <button
          key={face.id}
          type="button"
          aria-label={`${t('SETTINGS_WEB_GALLERY_FENDRA')} ${face.id}`}
          className={css.face}
          style={{
            left: `${100 * face.left}%`,
            top: `${100 * face.top}%`,
            width: `${100 * face.width}%`,
            height: `${100 * face.height}%`,
          }}
          disabled={face.infoShared}
          onClick={() => navigate('ShareFace', { ...result, faceInfo: face })}
        >
          {!face.infoShared && (
            <span className={css.plus}>
              <Icon name="plus" />
            </span>
          )}
        </button>
      ))}
    </div>
  )
}

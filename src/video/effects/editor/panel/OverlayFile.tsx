/*
 * Lets an operator choose, see and remove the film of one overlay effect. A chosen file gets a
 * name that begins with the effect's key, is placed among the resources and then uploaded under
 * the setting of the session type. The path shown is looked up again by effect and session type,
 * so it is the stored setting and not this component that decides which film is displayed.
 */
import { useState } from 'react'
import { MIME } from '../../../../core/enums.ts'
import { getNameFromPath } from '../../../../core/media/fileTypes.ts'
import { getKeyFromEffectName, VideoEffect } from '../../../../core/media/videoEffects.ts'
import { useFromPreferences } from '../../../../core/preferences.ts'
import { sessionTypes } from '../../../../core/sessionTypes.ts'
import { uploadAssets } from '../../../../event/uploads/fileSettings.ts'
import { placeFiles } from '../../../../event/uploads/placeFiles.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { RemovalQuestion } from '../../../../settings/files/RemovalQuestion.tsx'
import { useUpload } from '../../../../settings/files/useUpload.tsx'
import { BottomSheetFileUploader } from '../../../../ui/sheet/editors/BottomSheetFileUploader.tsx'
import type { SheetFile } from '../../../../ui/sheet/types.ts'
import { getEffectFile } from '../../overlayClip.ts'
import type { FilmType } from '../filters.ts'
import css from './EffectComponent.module.css'

type Props = { sessionType: FilmType; effect: string }

/** The film that an effect lays over the guests'. Those of all overlays are one setting, which is removed as a whole. */
export function OverlayFile({ sessionType, effect }: Props) {
  const { t } = useTranslation()
  // The preferences are not passed on; the hook is there so that the path is looked up anew when
  // they change, such as after an upload or a removal.
  const path = useFromPreferences(() => getEffectFile(effect, sessionType, true))
  const [isAsking, setAsking] = useState(false)
  // follow takes the promise of the upload, and notice is what the page shows of it.
  const { notice, follow } = useUpload()
  // For slow motion this gives 'slomo_effects_files'. Upload and removal must use the same key, or
  // the question would remove another setting.
  const key = `${sessionTypes[sessionType].word}_effects_files`

  return (
    <div className={css.file}>
      <BottomSheetFileUploader
        noBottomPadding
        amountOfFiles={1}
        uploaderType="video"
        uploaderAdviceText={
          effect === VideoEffect.OVERLAY_ALPHA ? t('SETTING_VIDEO_EFFECT_OVERLAY_ALPHA_MOV_ONLY') : undefined
        }
        selectedFiles={path ? [{ uri: path, name: getNameFromPath(path) }] : []}
        showDeleteAlert={() => setAsking(true)}
        onChange={(file) => file && follow(upload(key, effect, file))}
      />
      <RemovalQuestion setting={{ key }} show={isAsking} onClose={() => setAsking(false)} />
      {notice}
    </div>
  )
}

/** The name tells later which effect the film is for. */
async function upload(key: string, effect: string, file: SheetFile) {
  // 'clip.MP4' for the alpha overlay becomes 'resources/overlay_alpha_clip.MP4'. The prefix also
  // keeps films of the same name apart when two overlays use them.
  const target = (name: string) => `resources/${getKeyFromEffectName(effect)}_${name}`
  const type = file.name?.endsWith('.mp4') ? MIME.MP4 : MIME.MOV
  // The file must be in place first, as the upload takes what placeFiles returns; if placing
  // fails, nothing is uploaded and the error reaches follow.
  return uploadAssets(await placeFiles([{ key, target, type, file }]), { onlyVisible: true })
}

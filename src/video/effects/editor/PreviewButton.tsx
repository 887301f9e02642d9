import { useState } from 'react'
import type { TemplateLayout } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { exists } from '../../../platform/files.ts'
import { getPreviewRecording, readPreviewTemplate } from '../../../processing/filmFiles.ts'
import { startProcessing } from '../../../processing/start.ts'
import { startSession } from '../../../session/start.ts'
import { CapsuleButton } from '../../../ui/page/CapsuleButton.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import type { FilmType } from './filters.ts'

/** Shows the operator what the effects make of a clip: of a new one, or of the last one that was recorded for this. */
export function PreviewButton({ sessionType }: { sessionType: FilmType }) {
  const { t } = useTranslation()
  const [isChoosing, setChoosing] = useState(false)
  /** Of the last clip; none without one. */
  const [template, setTemplate] = useState<TemplateLayout>()
  const recordClip = t('SETTING_VIDEO_RECORD_VIDEO')
  const path = getPreviewRecording(sessionType)

  async function chooseClip() {
    setTemplate((await exists(path)) ? await readPreviewTemplate(sessionType) : undefined)
    setChoosing(true)
  }

  return (
    <>
      <CapsuleButton outlined icon="eye_show" text={t('SETTING_VIDEO_PREVIEW_EFFECTS')} onPress={chooseClip} />
      <SettingsBottomSheet
        iconList
        title={t('VIDEO_EFFECTS_PREVIEW_TITLE')}
        options={[
          { title: recordClip, icon: 'upload' },
          ...(template ? [{ title: t('VIDEO_EFFECTS_PREVIEW_PREVIOUS'), icon: 'reset' as const }] : []),
        ]}
        show={isChoosing}
        onClose={() => setChoosing(false)}
        onConfirm={(title) => {
          setChoosing(false)
          if (title === recordClip) startSession(sessionType, { recordFromSettings: true })
          else if (template)
            startProcessing({ originalVideo: { path }, sessionType, template, overlayURL: null, previewEffect: true })
        }}
      />
    </>
  )
}

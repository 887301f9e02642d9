/*
 * Lists the planned clips and turns each addition, change and removal into a new plan. Each edit
 * passes through manage, which applies manageClip to the stored preferences, wraps the result with
 * planClips and hands it to dataUploader. The list on the page is read back from the preferences,
 * so no second copy has to be kept in step.
 */
import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { readPreferences, useFromPreferences } from '../../../../core/preferences.ts'
import { dataUploader } from '../../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { Icon } from '../../../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../../../ui/touch/useTapGuard.ts'
import { planClips } from '../../../clipPlan.ts'
import { Clip } from './Clip.tsx'
import { type ClipEdit, listClips, MOST_CLIPS, manageClip } from './manageClip.ts'
import css from './VideoClips.module.css'

/** Plans the clips that guests record for one video, one after another. */
export function VideoClips() {
  const { t } = useTranslation()
  const clips = useFromPreferences(listClips)
  const [removed, setRemoved] = useState<string>()
  // One guard serves adding and deleting, so a tap on either also holds back the other for a
  // while.
  const guard = useTapGuard(1000)
  const list = useRef<HTMLDivElement>(null)
  const closeQuestion = () => setRemoved(undefined)
  // Reads the preferences at the moment of the edit instead of using the rendered `clips`, so an
  // edit builds on the latest plan.
  const manage = (edit: ClipEdit) => dataUploader([planClips(manageClip(readPreferences(), edit))])

  function addClip() {
    // It must be there to be scrolled to.
    flushSync(() => manage({ action: 'add' }))
    // manageClip appends, so the last child is the new clip.
    list.current?.lastElementChild?.scrollIntoView({ behavior: 'smooth' })
  }

  return (
    <>
      <button type="button" className={css.add} disabled={clips.length >= MOST_CLIPS} onClick={() => guard(addClip)}>
        <span>
          <Icon name="plus" size={20} />
        </span>
        {t('SETTINGS_MULTI_VIDEO_ADD_CLIP')}
      </button>
      <div ref={list} className={css.clips}>
        {clips.map((clip, index) => (
          <Clip
            key={clip.id}
            clip={clip}
            number={index + 1}
            onChange={(change) => manage({ action: 'update', id: clip.id, change })}
            onDelete={() => guard(() => setRemoved(clip.id))}
          />
        ))}
      </div>
      <SettingsBottomSheet
        alert
        title={t('SETTINGS_MULTI_VIDEO_CLIP_DELETE_TITLE')}
        value={t('SETTINGS_MULTI_VIDEO_CLIP_DELETE')}
        buttonText={t('BTN_DELETE')}
        confirmAlertStyle
        show={!!removed}
        onClose={closeQuestion}
        onConfirm={() => {
          // `removed` keeps its value within this render, so the id is still there after the
          // question is closed.
          closeQuestion()
          if (removed) manage({ action: 'delete', id: removed })
        }}
      />
    </>
  )
}

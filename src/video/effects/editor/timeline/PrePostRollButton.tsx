/*
 * Draws one button that has two tasks, chosen by whether there is a path. Without a clip it picks
 * a file and uploads it; with one it asks whether to remove it. Both tasks use the same key, and
 * the button changes its look when the parent passes another `url`.
 */
import { useState } from 'react'
import { debugLog } from '../../../../core/log/debugLog.ts'
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import { sessionTypes } from '../../../../core/sessionTypes.ts'
import { useTranslation } from '../../../../i18n/i18n.ts'
import { RemovalQuestion } from '../../../../settings/files/RemovalQuestion.tsx'
import { useUpload } from '../../../../settings/files/useUpload.tsx'
import { Icon } from '../../../../ui/Icon.tsx'
import { pickFiles } from '../../../../ui/picker/pickFiles.ts'
import type { FilmType } from '../filters.ts'
import css from './PrePostRollButton.module.css'
import { uploadRoll } from './uploadRoll.ts'

type Props = {
  select: typeof VideoEffect.PREROLL | typeof VideoEffect.POSTROLL
  sessionType: FilmType
  /** The clip's path; empty without one. */
  url: string
}

/** Adds the clip before or after a session type's films, or removes it. */
export function PrePostRollButton({ select, sessionType, url }: Props) {
  const { t } = useTranslation()
  const { notice, follow } = useUpload()
  const [isAsking, setAsking] = useState(false)
  const isFirst = select === VideoEffect.PREROLL
  // The upload and the removal must name the same setting, so the key is made once, from the
  // session type's word and the side of the film.
  const key = `${sessionTypes[sessionType].word}_${isFirst ? 'pre' : 'post'}`
  const label = t(isFirst ? 'SETTING_VIDEO_PREROLL' : 'SETTING_VIDEO_POSTROLL')

  async function handleInsert() {
    // Only the first file counts. An empty list leaves `film` undefined, which ends in the log and
    // changes nothing.
    const [film] = await pickFiles({ types: ['video/*'] })
    if (film) follow(uploadRoll(key, film))
    else debugLog(`Error loading a new ${label} video: none was chosen`)
  }

  return (
    <>
      <button
        type="button"
        className={css.roll}
        aria-pressed={!!url}
        onClick={url ? () => setAsking(true) : handleInsert}
      >
        <Icon name={url ? 'trash' : 'plus'} size={16} />
        {label}
      </button>
      <RemovalQuestion setting={{ key }} show={isAsking} onClose={() => setAsking(false)} />
      {notice}
    </>
  )
}

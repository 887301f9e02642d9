// The files of a film, all under its name: the gallery's film with its thumbnail, and a copy of the recording. What
// operators try out goes into a folder of its own.
import type { KalvionSessionType } from '../core/enums.ts'
import { thumbnailName } from '../core/media/fileTypes.ts'
import { readLayout } from '../core/media/templates.ts'
import { externalFiles, move, write } from '../platform/files.ts'
import { createVideoThumbnail } from '../video/pipeline/finish.ts'
import type { Film } from '../video/pipeline/ProcessVideo.ts'
import type { Job } from './job.ts'
import { isPreview } from './params.ts'
import { copyFile } from './photo/outputFiles.ts'

const previews = `${externalFiles}/preview`

/** The film that shows an operator what the effects do. */
export const previewPath = `file://${previews}/preview.mp4`

/** The last clip of a session type that an operator has recorded to see effects on it. */
export const getPreviewRecording = (type: KalvionSessionType) => `${previews}/${type}.mp4`

const getPreviewLayout = (type: KalvionSessionType) => `${previews}/${type}.json`

/** The template that it was recorded for: another one may lie where this one stands. */
export const readPreviewTemplate = (type: KalvionSessionType) => readLayout(getPreviewLayout(type))

/** Files a film as the result; false when it can't be kept. */
export async function fileFilm({ path, duration }: Film, { params, folder, fileName, mediaPath, signal, say }: Job) {
  const name = thumbnailName(fileName)
  if (!isPreview(params) && (await createVideoThumbnail(path, `${folder}/${name}`, duration, signal)))
    await move(`${folder}/${name}`, `${externalFiles}/gallery/thumbnails/${name}`)
  if (signal.aborted) return false
  say('PROCESS_FINISH')
  return (await move(path, mediaPath)).ok
}

/** As the camera took it. The operator can try out other effects on what was recorded for that. */
export async function keepRecording(path: string, { params, fileName }: Job) {
  const { sessionType, template } = params
  if (params.recordFromSettings) {
    await write(getPreviewLayout(sessionType), JSON.stringify(template))
    return copyFile(path, getPreviewRecording(sessionType))
  }
  if (!params.previewEffect) return copyFile(path, `${externalFiles}/originals/original_${fileName}`)
}

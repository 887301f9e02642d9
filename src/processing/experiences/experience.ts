// What the experiences share.
import { date } from '../../core/clock.ts'
import type { Size } from '../../core/media/boxes.ts'
import { resizeImageToJPG } from '../../core/media/ffmpeg.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { removeBackground } from '../background/removeBackground.ts'
import type { Job } from '../job.ts'
import type { Photo } from '../photo/layers.ts'

/** The experience that the guests have started, and the job that its pictures are for. */
export type Task = Pick<Job, 'preferences' | 'folder' | 'signal'> & { experience: ExperienceSessionData }

export const workingSize: Size = { width: 768, height: 1024 }

/** A photo in the working size, which it fills. Answers its path, or an empty text when that failed. */
export async function getImageSize(photo: string, { folder }: Task) {
  const path = `${folder}/experience_${date().getTime()}.jpg`
  return (await resizeImageToJPG(photo, path, workingSize)) ? path : ''
}

/** Cuts the guests out, online if it can be, and puts them into a scene. Answers as `removeBackground` does. */
export const putIntoScene = (
  scene: string | undefined,
  photos: readonly Photo[],
  index: number,
  { experience, ...job }: Task,
) => removeBackground(photos, index, experience.template, job, { background: scene, online: true })

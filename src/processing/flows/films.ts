/*
 * Both flows end in makeFilm: one recording goes there directly, several are first joined into a
 * file in the job's folder. When files are missing or still on a camera they answer undefined, so
 * that a later flow can take the capture.
 */
import { mergeVideoClips } from '../../video/pipeline/joinClips.ts'
import { ProcessVideo } from '../../video/pipeline/ProcessVideo.ts'
import { fileFilm, keepRecording } from '../filmFiles.ts'
import type { Flow, Job } from '../job.ts'
import { besides, getFiles } from './shots.ts'

/** A recording becomes a film. */
export const recording: Flow = ({ originalVideo }) => {
  const [file] = getFiles(originalVideo && [originalVideo]) ?? []
  return file && ((job) => makeFilm(file.path, job))
}

/** Several recordings become one, and that a film. */
export const clips: Flow = ({ clips }) => {
  const files = getFiles(clips)
  return (
    files &&
    (async (job) => {
      // This lies in the job's folder and so goes with the guest; what keepRecording keeps of
      // several clips is a copy of the joined film.
      const joined = `${job.folder}/joined-${job.fileName}`
      return (await mergeVideoClips(files, joined, job.signal)) && makeFilm(joined, job)
    })
  )
}

/**
 * Keeping and processing read the same recording at the same time; besides answers only after both
 * have ended.
 */
const makeFilm = (recording: string, job: Job) =>
  besides(
    keepRecording(recording, job),
    new ProcessVideo(job).ofRecording(recording).then((film) => fileFilm(film, job)),
  )

/*
 * Finds the maker for the guests' experience by its key and turns its answer, one path or several,
 * into the photos for what follows. Makers that work on a single picture are wrapped in ofFirst,
 * which hands them the first photo after getImageSize; bgRemovalExperience gets the whole list.
 * Without an experience, a known key or a path in the answer, the step gives undefined, which by
 * the contract of Step leaves the photos as they were.
 */
import type { Step } from '../job.ts'
import type { Photo } from '../photo/layers.ts'
import { PATIENCE } from '../steps/ai.ts'
import { bgRemovalExperience } from './bgRemoval.ts'
import { cartoonExperience } from './cartoon.ts'
import { castelvaExperience } from './castelva.ts'
import { getImageSize, type Task } from './experience.ts'
import { glamExperience } from './glam.ts'
import { pellaroExperience } from './pellaro.ts'
import { faceSwapExperience, worldSwapExperience } from './swaps.ts'

/** Answers the paths of its pictures. An empty text, or none, leaves the photos as they were. */
type Experience = (photos: readonly Photo[], task: Task) => Promise<string | readonly string[]>

/** Of the first photo, in the working size. */
const ofFirst =
  (make: (photo: string, task: Task) => ReturnType<Experience>): Experience =>
  async ([photo], task) => {
    // An empty list leaves photo undefined: path is then empty, and the maker is not called.
    const path = photo ? await getImageSize(photo.path, task) : ''
    // Looked at after the wait, because guests may have left while the picture was being prepared.
    // The maker, which may take long, is then not started.
    return path && !task.signal.aborted ? make(path, task) : ''
  }

/** By their keys. */
const experiences: { of: readonly string[]; make: Experience }[] = [
  { of: ['marble_me'], make: ofFirst(cartoonExperience('marble')) },
  { of: ['cartoon_me'], make: ofFirst(cartoonExperience('toon')) },
  { of: ['spooky_halloween', 'winter_wonderland'], make: bgRemovalExperience },
  {
    of: ['the_silvadine_effect', 'historical_face_swap', 'underwater_world', 'caveman', 'baby_face', 'rock_star'],
    make: ofFirst(faceSwapExperience),
  },
  {
    of: ['forest_elf', 'beach_getaway', 'age_me', 'bulk_me_up', 'disco_fever', 'pirate_adventure'],
    make: ofFirst(worldSwapExperience),
  },
  { of: ['glam_me_up'], make: ofFirst(glamExperience) },
  { of: ['the_castelva_effect'], make: ofFirst(castelvaExperience) },
  { of: ['pellaro'], make: ofFirst(pellaroExperience) },
]

/** Makes of the photos what the guests' experience promises. */
export const handleExperience: Step = async (photos, job) => {
  const { preferences, folder, signal } = job
  const { experienceSessionData: experience } = preferences
  const found = experiences.find(({ of }) => experience && of.includes(experience.key))
  if (!experience || !found) return undefined
  // Comes before the maker starts, so that its work has the whole new waiting time. Sessions
  // without a known experience have returned above and keep the time they had.
  job.allow(PATIENCE)
  job.say('SESSION_EXPERIENCE_LOADER')
  const made = await found.make(photos, { preferences, folder, signal, experience })
  job.say('PROCESS_MEDIA')
  // Brings both kinds of answer into one shape: 'a.jpg' becomes ['a.jpg'], and an empty text
  // becomes an empty list. The same path may stand here more than once, as each entry fills a
  // place.
  const paths = [made].flat().filter(Boolean)
  return paths.length > 0 ? paths.map((path) => ({ path })) : undefined
}

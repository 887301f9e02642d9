// The seed gives a filter its look. The same words with another seed make another picture.
import { getRandomNumber } from '../../core/values/random.ts'

export type Seeding = {
  /** Of the last generation. */
  seed?: number
  /** The words are others than those of the picture that is shown. */
  isEdited: boolean
}

/** What happens to a filter. A generation that fails is never 'made'. */
type Step = 'edited' | 'generates' | 'made'

/** Who generates the same words again wants to see something else; who has changed some of them, the same look. */
export function followSeed({ seed, isEdited }: Seeding, step: Step): Seeding {
  if (step !== 'generates') return { seed, isEdited: step === 'edited' }
  return { seed: isEdited ? seed : getRandomNumber(1_000_000_000, 9_000_000_000), isEdited }
}

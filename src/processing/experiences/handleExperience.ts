import type { Step } from '../job.ts'

/** Makes of the photos what the guests' experience promises. */
export const handleExperience: Step = async () => undefined

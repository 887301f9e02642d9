/** How many milliseconds after its picture a job ends, or how else. */
export type JobEnd = number | 'error' | 'never'

/** Jobs of which whoever waits asks again and again how far they are. */
export function createJobs() {
  /** What their status says. */
  const jobs = new Map<string, object>()
  let end: JobEnd = 0
  return {
    currentEnd: () => end,
    /** For jobs that begin from now on. */
    setEnd(next: string) {
      end = next === 'error' || next === 'never' ? next : Number(next) || 0
    },

    start(made: Promise<object>) {
      const id = crypto.randomUUID()
      const own = end
      jobs.set(id, {})
      setTimeout(() => jobs.delete(id), 3_600_000).unref()
      void made.then((result) => {
        if (own === 'error') jobs.set(id, { error: 'This job was told to fail.' })
        else if (own !== 'never') setTimeout(() => jobs.set(id, result), own).unref()
      })
      return id
    },

    /** Empty until the job has ended. */
    status: (id = '') => jobs.get(id),
  }
}

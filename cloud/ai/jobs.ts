type Job = { end?: object }

/** How long they take beyond the painting, in milliseconds, or how else they end. */
export type JobEnd = number | 'error' | 'never'

/** Pictures that are made while whoever wants them asks again and again. */
export function createJobs() {
  const jobs = new Map<string, Job>()
  let next: JobEnd = 0
  return {
    next: () => next,
    setNext(end: JobEnd) {
      next = end
    },

    start(make: () => Promise<object>) {
      const id = crypto.randomUUID()
      const job: Job = {}
      jobs.set(id, job)
      const end = next
      const finish = async () => {
        const made = await make()
        if (end === 'never') return
        if (end === 'error') job.end = { error: 'This job was told to fail.' }
        else setTimeout(() => Object.assign(job, { end: made }), end).unref()
      }
      void finish()
      return id
    },

    /** Empty while it is made; undefined when there is no such job. */
    status: (id: string): object | undefined => {
      const job = jobs.get(id)
      return job && (job.end ?? {})
    },
  }
}

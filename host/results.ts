/** What an action answers that may fail. The reason is for the log, not for a guest. */
export type Done = { ok: true } | { ok: false; reason: string }

export const reasonOf = (error: unknown) => (error instanceof Error ? error.message : String(error))

/** Runs something that may fail for reasons outside the program, and answers how it went. */
export async function attempt(action: () => Promise<unknown>): Promise<Done> {
  try {
    await action()
    return { ok: true }
  } catch (error) {
    return { ok: false, reason: reasonOf(error) }
  }
}

/** What an action answers that may fail. The reason is for the log, not for a guest. */
export type Done = { ok: true } | { ok: false; reason: string }

export const reasonOf = (error: unknown) => (error instanceof Error ? error.message : String(error))

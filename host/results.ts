/** What an action answers that may fail. The reason is for the log, not for a guest. `silent`: nobody has answered. */
export type Done = { ok: true } | Failure
export type Failure = { ok: false; reason: string; silent?: boolean }

export const reasonOf = (error: unknown) => (error instanceof Error ? error.message : String(error))

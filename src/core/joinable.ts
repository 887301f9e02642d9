/** An action that never runs twice at once: who asks meanwhile gets the answer of the run under way. */
export function joinable<Answer>(action: () => Promise<Answer>): () => Promise<Answer> {
  let running: Promise<Answer> | undefined
  return () => {
    running ??= action().finally(() => {
      running = undefined
    })
    return running
  }
}

/** The app store's question how people like the booth. Machines without such a store have none. */
export const reviews = {
  isAvailable: () => false,
  /** Answers true when the store has taken the request; whether it asks anything is up to it. */
  request: async () => false,
}

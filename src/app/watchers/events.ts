declare module '../../core/events.ts' {
  interface AppEvents {
    /** The backend of the open event can be reached, for the first time or again. */
    backendConnected: []
  }
}

export {}

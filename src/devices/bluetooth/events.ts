declare module '../../core/events.ts' {
  interface AppEvents {
    /** The operator has connected a controller. */
    controllerConnected: [id: string]
  }
}

export {}

declare module '../core/events.ts' {
  interface AppEvents {
    /** How many files of a download are still to come. */
    galleryPendingFiles: [count: number]
  }
}

export {}

declare module '../core/events.ts' {
  interface AppEvents {
    /** How many percent of a file are uploaded. `path` is the file's own, also while its thumbnail follows. */
    putAWSObjectProgress: [progress: { data: number; path: string }]
  }
}

export {}

declare module '../../core/events.ts' {
  interface AppEvents {
    /**
     * How far the download of the background gallery is: whole percents as text, then the number 100 once the pictures are
     * there, or null when it ended without them. One of the two always comes.
     */
    downloadFilesProgress: [progress: string | 100 | null]
  }
}

export {}

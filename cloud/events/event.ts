/** An event as its operator has set it up. Each file in demos/ is one. */
export type Event = {
  id: number
  /** What the event's code must hold, or the name of the setting that tells it. */
  accessKey: string
  /** Names of frames below assets/art, by the session type that they are for. */
  templates: Partial<Record<(typeof sessions)[number], string[]>>
  /** Where they differ from assets/settings.json. Files are named as below assets/art. */
  settings: Record<string, string | number | boolean | string[]>
}

export const sessions = ['photo', 'photo_ai', 'gif_still', 'gif_animated', 'video', 'slomo', 'boomerang'] as const

/** Whose events they are. The token is part of the public gallery's addresses. */
export const account = { id: 1001, token: 'c0ffee00-0000-4000-8000-000000001001', bucket: 'US' as const }

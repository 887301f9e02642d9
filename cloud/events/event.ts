/** An event as its operator has set it up. Each file in examples/ is one. */
export type Event = {
  /** What people can try out with it. */
  about: string
  id: number
  /** What the event's code must hold, or the name of the setting that tells it. */
  accessKey: string
  /** The operator still tries it out. */
  isTest?: boolean
  /** It can't be loaded any more. */
  isClosed?: boolean
  /** Names of frames below assets/art, by the session type that they are for. */
  templates: Partial<Record<(typeof sessions)[number], string[]>>
  /**
   * Where they differ from assets/settings.json. Files are named as below assets/art. A setting that speaks of other
   * settings' files is a function of their ids.
   */
  settings: Record<string, Value | ((idOf: (file: string) => number) => unknown[])>
}

type Value = string | number | boolean | string[]

/** An event of the older backend, which sends all of it as an archive. Files are named as below assets/art. */
export type OldEvent = {
  about: string
  accessKey: string
  description: {
    event: { id: number; name: string } & Members
    sharing: { gallery: { token: string; amazon_bucket_id: string; amazon_prefix: string } & Members } & Members
  } & Members
}

type Members = Record<string, unknown>

export const sessions = ['photo', 'photo_ai', 'gif_still', 'gif_animated', 'video', 'slomo', 'boomerang'] as const

/** Whose events they are. The token is part of the public gallery's addresses. */
export const account = { id: 1001, token: 'c0ffee00-0000-4000-8000-000000001001', bucket: 'US' as const }

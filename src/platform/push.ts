// Messages that the event's owner sends to the booth.
import { notBuilt } from './notBuilt.ts'

export type PushMessage = { title?: string; body?: string; data: Record<string, string> }

export type PushMessages = {
  /** This device's address for messages. Nothing without a messaging service. */
  getToken: () => Promise<string | undefined>
  subscribe: (topic: string) => Promise<boolean>
  unsubscribe: (topic: string) => Promise<boolean>
  /** A message has come. Answers the function that removes the listener. */
  onMessage: (listener: (message: PushMessage) => void) => () => void
  /** Somebody tapped a message. Answers the function that removes the listener. */
  onOpened: (listener: (message: PushMessage) => void) => () => void
}

const none = async (name: string) => void notBuilt(`push.${name}`)

export const push: PushMessages = {
  getToken: () => none('getToken'),
  subscribe: () => none('subscribe').then(() => false),
  unsubscribe: () => none('unsubscribe').then(() => false),
  onMessage: () => () => {},
  onOpened: () => () => {},
}

/** The second service, through which the maker reaches all booths. The host knows the account. */
export const secondPush = {
  initialise: () => notBuilt('secondPush.initialise'),
}

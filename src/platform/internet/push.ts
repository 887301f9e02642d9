// Push messages. The service gives this device a token once, and is asked for messages once a minute, in JSON:
//   POST /devices    answers {token, last}: the newest message is not for this device any more
//   POST /messages   with {topics, last}, authorized by the token, answers [{id, title, body, data}]: those after the last
import { joinable } from '../../core/joinable.ts'
import { createListeners } from '../../core/listeners.ts'
import { PUSH_DEVICE } from '../../core/storageKeys.ts'
import { readJson, storageDel, writeJson } from '../../core/store.ts'
import { services } from './services.ts'

export type PushMessage = { id: string; title?: string; body?: string; data?: Record<string, string> }

type Device = { token: string; last?: string; topics: string[] }

const readDevice = () => readJson<Device>(PUSH_DEVICE)
const change = (changes: Partial<Device>) => writeJson(PUSH_DEVICE, { ...readDevice(), ...changes })

const received = createListeners<[PushMessage]>()
const opened = createListeners<[PushMessage]>()

/** Tells the service this device's topics, and everybody here the messages that wait. A service that fails is asked again. */
const look = joinable(async () => {
  const { token, ...state } = readDevice() ?? {}
  if (!token) return
  const answer = await services.push.post('/messages', { headers: { authorization: `Bearer ${token}` }, json: state })
  // The service has forgotten this device, or is another one now.
  if (answer.status === 401) storageDel(PUSH_DEVICE)
  const messages = answer.ok ? answer.json<PushMessage[]>() : []
  for (const message of Array.isArray(messages) ? messages : []) {
    if (!message?.id) continue
    // Before anybody acts on it: it comes once.
    change({ last: message.id })
    received.tell(message)
    if (document.hidden && message.title) show(message.title, message)
  }
})

function show(title: string, message: PushMessage) {
  new Notification(title, { body: message.body }).onclick = () => opened.tell(message)
}

export const push = {
  look,
  /** This device's address for messages. Nothing without a service. */
  getToken: joinable(async () => {
    const known = readDevice()?.token
    if (known) return known
    const answer = await services.push.post('/devices')
    const device = answer.ok ? answer.json<Omit<Device, 'topics'>>() : undefined
    if (!device?.token) return undefined
    change({ ...device, topics: [] })
    return device.token
  }),
  /** The service learns of it now or with a later look. */
  subscribe(topic: string) {
    change({ topics: [...new Set(readDevice()?.topics).add(topic)] })
    look()
  },
  unsubscribe: (topic: string) => change({ topics: readDevice()?.topics.filter((one) => one !== topic) }),
  /** A message has come. Answers the function that removes the listener. */
  onMessage: received.add,
  /** Somebody tapped a message. Answers the function that removes the listener. */
  onOpened: opened.add,
}

/** The second service, through which the maker reaches all booths. The host knows the application's id there. */
export const secondPush = {
  initialise: () => services.secondPush.post('', { form: { log_level: 'info' } }),
}

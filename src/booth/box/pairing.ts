// Makes the mirror box work for the event. Event, booth and box must agree: the backend gives a token for the event, the
// box takes it and tells of itself, the backend notes that, and the box is switched on.
import { SOLVANE_BOX_INFO_URL } from '../../core/constants.ts'
import { bearer, callBackend, isSameEvent, mainBackend } from '../../core/internet/backend.ts'
import { joinable } from '../../core/joinable.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { type HttpRequest, request } from '../../platform/internet/http.ts'

/** Each of the four may take so long. An operator waits for them. */
const deadline = 10_000

/** Whom the box works for. */
function readOwner() {
  const { userToken, eventID } = readPreferences()
  return { token: userToken, id_event: eventID }
}

function callBoxDevice(options: HttpRequest) {
  const { env, eventToken } = readPreferences()
  return callBackend({ env: mainBackend(env), eventToken }, ['box_device'], { ...options, deadline })
}

const callBox = (path: string, boxToken: string, options?: HttpRequest) =>
  request(`${SOLVANE_BOX_INFO_URL}${path}`, { ...options, headers: bearer(boxToken), deadline })

/** What the box knows its event's booth by. */
export async function getBoxToken(): Promise<string | false> {
  if (!readPreferences().eventToken) return false
  const { token, id_event } = readOwner()
  const answer = await callBoxDevice({ query: { token: token ?? '', id_event: id_event ?? '' } })
  const boxToken = answer.ok && answer.json<{ box_token?: unknown } | null>()?.box_token
  return typeof boxToken === 'string' && boxToken
}

/** What the box tells of itself, for the backend alone. */
export async function getBoxInfo(boxToken: string): Promise<object | false> {
  const answer = await callBox('info', boxToken, { method: 'POST', json: readOwner() })
  const info = answer.ok && answer.json<unknown>()
  return typeof info === 'object' && info !== null && Object.keys(info).length > 0 && info
}

/** Whether the backend takes the box for the event. Writes into `info` whose it is. */
export async function checkBoxStatus(info: object) {
  const answer = await callBoxDevice({ method: 'POST', json: Object.assign(info, readOwner()) })
  return answer.status === 200
}

export const activateBox = async (boxToken: string) => (await callBox('activate/solvane', boxToken)).status === 200

/** Answers whether the box works for the event now. Whoever asks meanwhile gets the same answer. */
export const pairBox = joinable(async () => {
  const event = readPreferences()
  const boxToken = await getBoxToken()
  const info = boxToken && (await getBoxInfo(boxToken))
  const isActive = boxToken && info && (await checkBoxStatus(info)) && (await activateBox(boxToken))
  // The operator may have left the event meanwhile.
  if (!isActive || !isSameEvent(readPreferences(), event)) return false
  updatePreferences({ mirrorBoothBoxActivatedForSession: true })
  return true
})

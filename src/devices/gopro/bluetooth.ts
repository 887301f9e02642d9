// What the booth does with a GoPro over Bluetooth.
import { after, ofDevice } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { connect, listen, read, write } from '../../platform/devices/bluetooth.ts'

/** GoPros are known by it, too. */
export const serviceControlAndQuery = 'FEA6'
const serviceWIFI = 'B5F90001-AA8D-11E3-9046-0002A5D5C51B'
const charGetSSID = 'B5F90002-AA8D-11E3-9046-0002A5D5C51B'
const charGetPass = 'B5F90003-AA8D-11E3-9046-0002A5D5C51B'
const charWriteCommand = 'B5F90072-AA8D-11E3-9046-0002A5D5C51B'
const charListenCommand = 'B5F90073-AA8D-11E3-9046-0002A5D5C51B'

/**
 * A failed write, a silent camera and any answer other than `done` all count as a refusal.
 */
const enableWifi = [3, 23, 1, 1]
const done = [2, 23, 0]
const LONGEST_ANSWER = 30_000

export const command = (id: string, bytes: readonly number[]) =>
  write({ id, service: serviceControlAndQuery, characteristic: charWriteCommand }, bytes)

/** Has the camera open its own Wi-Fi, and asks for its name and password. Undefined as soon as one step fails. */
export async function openWifi(id: string) {
  const connected = await connect(id)
  if (!connected.ok) return fail(`Fail connecting to a device ${id}. Error: ${connected.reason}`)
  const { name } = connected.value
  if (!name) return fail(`The device ${id} has no name`)
  if (!(await switchOnWifi(id))) return fail('The GoPro does not open its Wi-Fi')
  const ssid = await readText(id, charGetSSID)
  if (!ssid) return fail('Error getting the ssid')
  const pass = await readText(id, charGetPass)
  if (!pass) return fail('Error getting the pass')
  return { name, ssid, pass }
}

/**
 * Its undefined is what openWifi returns, so each failed step logs its reason and leaves in one
 * statement.
 */
function fail(reason: string) {
  debugLog(reason)
  return undefined
}

/** The first answer counts. */
async function switchOnWifi(id: string) {
  // The promise runs its executor at once, so `settle` is the real resolve before `listen` can use
  // it. A promise keeps its first result: later answers and the deadline change nothing.
  let settle = (_bytes?: number[]) => {}
  const answer = new Promise<number[] | undefined>((resolve) => {
    settle = resolve
  })
  // Listening begins before the command is written, or a quick answer could be missed.
  const stopListening = await listen(
    { id, service: serviceControlAndQuery, characteristic: charListenCommand },
    (bytes) => settle(bytes),
  )
  if (!stopListening) return false
  const stopWaiting = after(ofDevice(LONGEST_ANSWER), () => settle())
  // A write that failed brings no answer, so waiting ends here and not at the deadline.
  if (!(await command(id, enableWifi)).ok) settle()
  const bytes = await answer
  stopWaiting()
  stopListening()
  // Arrays are compared as text: `done` gives "2,23,0". After a deadline or a failed write,
  // `bytes` is undefined and gives "undefined", which never matches.
  return String(bytes) === String(done)
}

async function readText(id: string, characteristic: string) {
  const answer = await read({ id, service: serviceWIFI, characteristic })
  // Empty bytes decode to an empty text, which openWifi rejects just like undefined.
  return answer.ok ? new TextDecoder().decode(new Uint8Array(answer.value)) : undefined
}

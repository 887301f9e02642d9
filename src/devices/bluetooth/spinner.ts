// The platform that turns the camera around the guests.
import { ofDevice, sleep } from '../../core/clock.ts'
import type { Preferences } from '../../core/preferences.ts'
import { write } from '../../platform/devices/bluetooth.ts'
import { BluetoothManager } from './BluetoothManager.ts'
import { controllers, relay, type Turning } from './controllers.ts'

export type Turn = Turning & {
  /** A box with a relay drives it, which a short pulse switches, or which stays on. */
  relay: boolean
  pulse: boolean
}

export function getTurn(preferences: Readonly<Preferences>): Turn {
  const { btMethodDefault, btMethodAchha, btMethodChacktok, btAchhaSpeed, btChacktokSpeed } = preferences
  return {
    relay: btMethodDefault && preferences.btDefaultTriggerBox === 'generic',
    pulse: btMethodDefault && preferences.btDefaultTriggerMode === 'default',
    reverse:
      (btMethodAchha && preferences.btAchhaDirection === 'reverse') ||
      (btMethodChacktok && preferences.btChacktokDirection === 'reverse'),
    speed: btMethodAchha ? btAchhaSpeed : btMethodChacktok ? btChacktokSpeed : 'medium',
  }
}

/** Each way of driving the platform has a switch of its own for it. */
export function turnsForPhotos(preferences: Readonly<Preferences>) {
  if (preferences.btMethodAchha) return preferences.btAchhaSpinnerInPhotoSessions
  if (preferences.btMethodChacktok) return preferences.btChacktokSpinnerInPhotoSessions
  return preferences.btDefaultSpinnerInPhotoSessions
}

/** Between the two frames of a pulse. */
const PULSE = 200

/** Sessions follow one another, and so do their commands, however long a device takes that was away. */
let last: Promise<unknown> = Promise.resolve()
const inTurn = (step: () => Promise<unknown>) => {
  last = last.catch(() => {}).then(step)
}

/** Turns the connected platform, if any, until the answered function is called. Nobody waits for it. */
export function startSpinner(turn: Turn) {
  const { id, uuid, type } = BluetoothManager.shared
  const controller = controllers[type ?? '']
  if (!id || !uuid || !controller) return () => {}
  const to = { id, service: uuid, characteristic: controller.characteristic }
  const pulse = turn.relay && turn.pulse && [relay.on, relay.off]
  let ended = false
  let started: boolean | undefined

  async function send(frames: readonly (readonly number[])[]) {
    let arrived = true
    for (const [position, frame] of frames.entries()) {
      if (position) await sleep(ofDevice(PULSE))
      const { ok } = await write(to, frame)
      arrived &&= ok
    }
    return arrived
  }

  inTurn(async () => {
    if (!ended) started = await send(pulse || [turn.relay ? relay.on : controller.start(turn)])
  })
  return () => {
    ended = true
    inTurn(async () => {
      // A pulse switches to and fro: a platform that hasn't started would start now.
      if (started || (started === false && !pulse)) await send(pulse || [turn.relay ? relay.off : controller.stop])
    })
  }
}

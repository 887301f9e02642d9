/*
 * Sends one device report to the test cloud and compares its whole body, so a field that is added,
 * renamed or dropped fails here.
 */
import { expect, test } from 'vitest'
import { setDate } from '../core/clock.ts'
import { updatePreferences } from '../core/preferences.ts'
import { deviceInfo } from '../platform/device.ts'
import { cloud } from '../test/cloud.ts'
import { registerDeviceInfo } from './deviceReport.ts'

test("the event's owner learns which device this is and how full it is", async () => {
  await cloud.forget('events')
  // The brand is in capitals to show that the report turns 'SAMSUNG' into 'Samsung' and puts the
  // model in brackets.
  Object.assign(deviceInfo, { brand: 'SAMSUNG', model: 'SM-X700', name: 'Booth 3' })
  updatePreferences({ env: `${cloud.address}/events/prod`, eventID: 7, userToken: 'owner' })
  setDate('2024-03-05T07:08:09.123Z')
  await registerDeviceInfo()
  setDate()

  const [report] = await cloud.calls('events')
  // Sizes depend on the machine that runs the test, so only their form with two decimals is fixed.
  const size = expect.stringMatching(/^\d+\.\d\d$/)
  expect(report?.path).toBe('/prod/devices/check')
  expect(report?.body).toEqual({
    id_event: 7,
    token: 'owner',
    device: 'Samsung (SM-X700)',
    finger_print: deviceInfo.id,
    used_ram: size,
    total_ram: size,
    used_storage: size,
    total_storage: size,
    app_version: deviceInfo.version,
    os_version: deviceInfo.release,
    name: 'Booth 3',
    platform: 'Android',
    last_connection: '2024-03-05 07:08:09',
  })
})

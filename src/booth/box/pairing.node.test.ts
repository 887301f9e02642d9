/*
 * Runs the pairing against a fake cloud and a `FakeMirrorBox`, and checks which requests go out,
 * what they carry and what ends up in the preferences. Before each test the event gets its token
 * from the fake backend, and faults and recorded calls are cleared, so the lists of requests start
 * empty.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { account } from '../../../cloud/events/event.ts'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { FakeMirrorBox } from '../../../test/devices/mirrorBox.ts'
import { NEW_API_KALVION_DEV, NEW_API_KALVION_PROD } from '../../core/constants.ts'
import { type BackendEventRecord, readJsonEvent } from '../../core/internet/backend.ts'
import { getLog } from '../../core/log/debugLog.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { cloud } from '../../test/cloud.ts'
import { checkBoxStatus, pairBox } from './pairing.ts'

/**
 * `vi.mock` runs before the imports, so what its factory uses has to be hoisted as well.
 */
const addresses = vi.hoisted(() => ({ SOLVANE_BOX_INFO_URL: '' }))
// The address is known only after `plugIn`, when the module is long loaded. `pairing.ts` reads the
// constant at each call, so the getter gives it the address of the box that runs.
vi.mock('../../core/constants.ts', async (load) => ({
  ...(await load<object>()),
  // A free port, so that other boxes can be plugged in meanwhile.
  get SOLVANE_BOX_INFO_URL() {
    return addresses.SOLVANE_BOX_INFO_URL
  },
}))

const box = new FakeMirrorBox()
beforeAll(async () => Object.assign(addresses, await box.plugIn()))
afterAll(() => box.unplug())

/**
 * What `readOwner` has to make of the preferences that are set before each test.
 */
const owner = { token: account.token, id_event: ordinary.id }

beforeEach(async () => {
  const { id: eventID, accessKey } = ordinary
  const { token: eventToken } = (await readJsonEvent({ env: 'prod', eventID, accessKey })) as BackendEventRecord
  const event = { env: NEW_API_KALVION_PROD, eventID, eventToken, userToken: account.token }
  // Starting from the defaults also takes back an activation that an earlier test left behind.
  setPreferences({ ...defaultPreferences, ...event })
  box.mend()
  box.sent.length = 0
  await cloud.mend('events')
  await cloud.forget('events')
})

const askBackend = async () => (await cloud.calls('events')).map(({ method, path }) => `${method} ${path}`)
const askBox = () => box.sent.map(({ method, path }) => `${method} ${path}`)

test('event, backend and box come to know each other, once for all who ask', async () => {
  // `joinable` lets both calls share one run, so each request may appear only once below.
  expect(await Promise.all([pairBox(), pairBox()])).toEqual([true, true])
  expect(readPreferences().mirrorBoothBoxActivatedForSession).toBe(true)
  expect(box.isActivated).toBe(true)

  const [question, answer, ...more] = await cloud.calls('events')
  // In the query the event's number arrives as text, in the JSON body below it stays a number.
  expect(question).toMatchObject({
    method: 'GET',
    path: '/prod/box_device',
    query: { ...owner, id_event: String(ordinary.id) },
  })
  expect(answer).toMatchObject({ method: 'POST', path: '/prod/box_device', body: { serial: 'SV-000123', ...owner } })
  expect(more).toEqual([])
  expect(askBox()).toEqual(['POST /api/info', 'GET /api/activate/solvane'])
  expect(JSON.parse(box.sent[0]?.body ?? '')).toEqual(owner)
  const boxToken = `box-${readPreferences().eventToken}`
  expect(box.sent.map(({ headers }) => headers.authorization)).toEqual(Array(2).fill(`Bearer ${boxToken}`))
  expect(getLog()).not.toContain(boxToken)
})

/**
 * In the order in which `pairBox` sends them.
 */
const steps = ['GET /prod/box_device', 'POST /api/info', 'POST /prod/box_device', 'GET /api/activate/solvane']

// `reached` counts the requests that go out, with the failing one: a box that refuses `/api/info`
// makes it 2. Even a 201 ends the pairing, as the last two steps ask for exactly 200.
test.each<[name: string, reached: number, spoil: () => unknown]>([
  ['an event without a token', 0, () => updatePreferences({ eventToken: null })],
  ['a backend that gives no token', 1, () => cloud.fail('events', { status: 403, only: 'GET /prod/box_device' })],
  ['a box that refuses', 2, () => box.fail('/api/info', 401)],
  ['a box that is something else', 2, () => box.fail('/api/info', 'html')],
  ['a backend that only notes the box', 3, () => cloud.fail('events', { status: 201, only: 'POST /prod/box_device' })],
  ['a box that does not start', 4, () => box.fail('/api/activate', 201)],
  ['a box that falls silent', 4, () => box.fail('/api/activate', 'silence')],
])('%s ends it', async (_, reached, spoil) => {
  await spoil()
  expect(await pairBox()).toBe(false)
  expect(readPreferences().mirrorBoothBoxActivatedForSession).toBe(false)
  // Backend and box record their calls apart, so the order between them is lost and both sides are
  // sorted.
  expect([...(await askBackend()), ...askBox()].toSorted()).toEqual(steps.slice(0, reached).toSorted())
})

test('a box that was paired for the event before does not count for the next', async () => {
  // The slow answer keeps the pairing under way while the event changes. `pairBox` compares the
  // events at its end and must not mark the new one.
  box.fail('/api/info', 'slow')
  const paired = pairBox()
  await expect.poll(askBox).toHaveLength(1)
  updatePreferences({ eventID: 7 })
  expect(await paired).toBe(false)
  expect(readPreferences().mirrorBoothBoxActivatedForSession).toBe(false)
})

test('a test event is known to the backend for tests, and what the box says of its owner counts nothing', async () => {
  updatePreferences({ env: NEW_API_KALVION_DEV, userToken: 'a&b=c' })
  // `checkBoxStatus` writes the owner over `token` and `id_event`, while `serial` stays as the box
  // gave it.
  await checkBoxStatus({ token: 'other', id_event: 1, serial: 'A' })
  const [call] = await cloud.calls('events')
  expect(call).toMatchObject({ path: '/test/box_device', body: { token: 'a&b=c', id_event: ordinary.id, serial: 'A' } })
})

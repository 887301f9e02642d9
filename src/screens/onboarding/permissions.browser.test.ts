import { expect, test, vi } from 'vitest'
import { isRefusedForGood } from '../../platform/browser/permissions.ts'
import { checkAllPermissions, requestAllPermissions } from './permissions.ts'

type States = { camera: PermissionState; microphone: PermissionState }
type Asked = { video: boolean; audio: boolean }

/** A browser that allows whatever it is asked for, unless it refuses. */
function useBrowser(states: States, plugged: readonly MediaDeviceKind[], refuses: boolean) {
  vi.spyOn(navigator.permissions, 'query').mockImplementation(
    async ({ name }) => ({ state: states[name as keyof States] }) as PermissionStatus,
  )
  vi.spyOn(navigator.mediaDevices, 'enumerateDevices').mockResolvedValue(
    plugged.map((kind) => ({ kind }) as MediaDeviceInfo),
  )
  return vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async (wanted) => {
    const { video, audio } = wanted as Asked
    const state = refuses ? 'denied' : 'granted'
    if (video) states.camera = state
    if (audio) states.microphone = state
    if (refuses) throw new DOMException('No', 'NotAllowedError')
    return new MediaStream()
  })
}

const both = ['videoinput', 'audioinput'] as const

test.each<[string, States, readonly MediaDeviceKind[], boolean, Asked | undefined, boolean]>([
  ['both in one go', { camera: 'prompt', microphone: 'prompt' }, both, false, { video: true, audio: true }, true],
  ['what is open', { camera: 'granted', microphone: 'prompt' }, both, false, { video: false, audio: true }, true],
  ['in vain', { camera: 'prompt', microphone: 'prompt' }, both, true, { video: true, audio: true }, false],
  ['nothing when all is allowed', { camera: 'granted', microphone: 'granted' }, both, false, undefined, true],
  ['nothing that was refused', { camera: 'granted', microphone: 'denied' }, both, false, undefined, false],
  [
    'for no camera that is not there',
    { camera: 'prompt', microphone: 'prompt' },
    ['audioinput'],
    false,
    { video: false, audio: true },
    true,
  ],
])('the browser is asked %s', async (_, states, plugged, refuses, asked, allowed) => {
  const ask = useBrowser(states, plugged, refuses)
  expect(await requestAllPermissions()).toBe(allowed)
  expect(ask.mock.calls).toEqual(asked ? [[asked]] : [])
  expect(await checkAllPermissions()).toBe(allowed)
  expect(await isRefusedForGood('camera', 'microphone')).toBe(!allowed)
})

import { expect, test, vi } from 'vitest'
import { now, pass, setSpeed } from '../../core/clock.ts'
import { borrowCamera, type CameraFormat, getCamera, isCameraAway } from './camera.ts'

const back: CameraFormat = { side: 'back', width: 1920, height: 1080, frameRate: 30 }
const name = () => getCamera()?.device.name
const replug = () => navigator.mediaDevices.dispatchEvent(new Event('devicechange'))

test('a camera that is pulled out is waited for before the other one serves, and is back with the next guest', async () => {
  const giveBack = borrowCamera(back)
  await expect.poll(name).toBe('fake_device_1')

  const devices = await navigator.mediaDevices.enumerateDevices()
  const list = vi.spyOn(navigator.mediaDevices, 'enumerateDevices')
  list.mockResolvedValue(devices.filter(({ label }) => label !== 'fake_device_1'))
  setSpeed(0)
  getCamera()?.track.dispatchEvent(new Event('ended'))
  const pulled = now()
  await expect.poll(isCameraAway).toBe(true)
  while (!getCamera()) {
    await pass(1000)
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  expect(now() - pulled).toBeGreaterThan(9000)
  expect(name()).toBe('fake_device_0')

  list.mockResolvedValue(devices)
  replug()
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(name()).toBe('fake_device_0')
  const giveBackToo = borrowCamera(back)
  await expect.poll(name).toBe('fake_device_1')
  giveBack()
  giveBackToo()
})

test('a camera that never answers is asked again', async () => {
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockReturnValueOnce(new Promise(() => {}))
  setSpeed(0)
  // Nobody has it open any more.
  await pass(5000)
  const giveBack = borrowCamera(back)
  await expect.poll(() => vi.mocked(navigator.mediaDevices.getUserMedia).mock.calls.length).toBe(1)
  await pass(60_000)
  setSpeed(1)
  await expect.poll(name, { timeout: 10_000 }).toBeTruthy()
  giveBack()
})

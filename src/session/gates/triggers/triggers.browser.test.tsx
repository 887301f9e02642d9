/*
 * Sessions run here through the app's real screens, and the stage or route tells how the gate
 * ended. Codes come from a canvas that replaces the camera, headings from an overridden
 * magnetometer. `open` sets the preferences and renders, so it has to come before `startSession`.
 * Some tests set the clock's speed to 0 and pass the time by hand.
 */
import { toCanvas } from 'qrcode'
import { afterEach, expect, test, vi } from 'vitest'
import { cdp, page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import '../../../shell/guests.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { startProcessing } from '../../../processing/start.ts'
import { SendOutQueue } from '../../../queue/SendOutQueue.ts'
import { getRoute } from '../../../shell/navigation.ts'
import { getStage, handedOver } from '../../../test/sessions.ts'
import { startSession } from '../../start.ts'

vi.mock('../../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

/**
 * Every test gets event 7 with key a-b on top of the defaults, and its own preferences win over
 * both. The mock is shared by the whole file, so its earlier calls are cleared.
 */
async function open(preferences: Partial<Preferences>) {
  setPreferences({ ...defaultPreferences, eventID: 7, eventAccessKey: 'a-b', eventToken: 'event', ...preferences })
  vi.mocked(startProcessing).mockClear()
  await render(<StackView screens={collectScreens()} />)
}

/** Guests hold a code before the camera; another one when they are told so. */
async function openCamera() {
  const picture = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 })
  const code = document.createElement('canvas')
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => picture.captureStream())
  // A stream brings a picture only when something is drawn.
  const film = setInterval(() => picture.getContext('2d')?.drawImage(code, 700, 300, 500, 500), 50)
  return {
    // Draws on the same canvas that the interval copies, so a new code reaches the running stream
    // without opening the camera again.
    show: (text: object) => toCanvas(code, JSON.stringify(text), { margin: 4 }),
    close: () => clearInterval(film),
  }
}

// With 'gopro' the code still comes through the booth's front camera, because `WaitForCode` takes
// any side but BACK as FRONT.
test.each(['front', 'gopro'] as const)(
  "a guest's code starts the session, another event's doesn't: %s",
  async (camera) => {
    const send = vi.spyOn(SendOutQueue.shared, 'catchUp')
    const guests = await openCamera()
    await guests.show({ event_id: 8, key: 'a-b' })
    await open({ useQrToStart: true, sharingMethodSms: true, camera })
    startSession('photo')
    await expect.element(page.getByText('Show the QR code to start the session')).toBeVisible()
    expect(send).toHaveBeenCalled()
    // That something doesn't happen can't be polled for. The wait gives the reader time to see the
    // code of event 8 and leave it alone.
    await new Promise((resolve) => setTimeout(resolve, 1500))
    expect(getStage()).toBe('qrToStart')

    await guests.show({ qr_trigger_version: 1, email: 'emma@example.com', sms: '+31612345678' })
    await expect.poll(getStage).not.toBe('qrToStart')
    // Email is empty although the code has one, since only a method that is switched on keeps its
    // value. The phone number loses its plus.
    expect(readPreferences().qrToStartData).toEqual({ email: '', sms: '31612345678', whatsapp: '' })
    if (camera === 'front') await expect.poll(handedOver).toHaveLength(1)
    guests.close()
  },
)

const send = (method: string, parameters: object) =>
  (cdp() as unknown as { send: (...message: unknown[]) => Promise<void> }).send(`Emulation.${method}`, {
    type: 'magnetometer',
    ...parameters,
  })

const setCompass = (enabled: boolean) => send('setSensorOverrideEnabled', { enabled })

// The override belongs to the browser page and not to one test, and a later test counts on having
// no compass.
afterEach(() => setCompass(false))

/**
 * Turns the horizontal part of the field, 20 strong, and leaves the vertical 40 alone. Heading 90
 * gives x = -20 and z near 0. The pause lets a reading arrive before the next turn.
 */
async function turnTo(heading: number) {
  const angle = (heading * Math.PI) / 180
  await send('setSensorOverrideReadings', {
    reading: { xyz: { x: -20 * Math.sin(angle), y: 40, z: 20 * Math.cos(angle) } },
  })
  await new Promise((resolve) => setTimeout(resolve, 250))
}

test('the booth films from its first movement to its full turn', async () => {
  await setCompass(true)
  await open({ motionTrigger: true, motionTriggerAutostop: true, countdownVideo: 0 })
  startSession('boomerang')
  // Chromium has readings only for a page that somebody has touched.
  await page.getByText('Start the spinner to start the session').click()
  // 100 becomes the first heading. 119 is 19 degrees away and too little, while 121 is 21 away and
  // starts the session.
  for (const heading of [100, 110, 119]) await turnTo(heading)
  expect(getStage()).toBe('motionTrigger')
  await turnTo(121)
  await expect.poll(getStage).toBe('recording')
  let heading = 121
  // Headings may grow past 360, as sine and cosine repeat.
  while (getStage() === 'recording') {
    heading += 30
    await turnTo(heading)
  }
  // Its first reading may come late.
  expect(heading).toBeGreaterThan(121 + 359)
  // In steps of 30, the earliest end allowed is 481, exactly 360 degrees after the start.
  expect(heading).toBeLessThan(121 + 700)
  await expect.poll(handedOver).toHaveLength(1)
})

test('without a compass the booth waits until somebody closes the page', async () => {
  const log = vi.spyOn(console, 'log')
  await open({ motionTrigger: true })
  startSession('photo')
  const close = page.getByRole('button', { name: 'Close' })
  // The live picture has the same button.
  await expect.poll(getStage).toBe('motionTrigger')
  setSpeed(0)
  await pass(3_600_000)
  expect(getStage()).toBe('motionTrigger')
  // One line in the whole wait: the complaint must not repeat.
  const complaints = () => log.mock.calls.filter(([line]) => String(line).includes('no compass'))
  await expect.poll(complaints).toHaveLength(1)
  setSpeed(1)
  await close.click()
  await expect.poll(getRoute).toBe('Main')
})

// The wait differs from the one without consent, which stays on its page for much longer: here the
// session is given up, so the next guests are asked again.
test('guests who have agreed and walked away agree for nobody else', async () => {
  await open({ motionTrigger: true, inSessionConsent: true, disclaimerAllFunctions: true })
  startSession('photo')
  await expect.poll(getStage).toBe('motionTrigger')
  setSpeed(0)
  await pass(60_000)
  await expect.poll(getRoute).toBe('Main')
})

// A session started from the settings goes back there and not to the main screen.
test('an operator who has left a preview leaves no invitation behind', async () => {
  await open({ motionTrigger: true })
  startSession('boomerang', { recordFromSettings: true })
  await expect.poll(getStage).toBe('motionTrigger')
  setSpeed(0)
  await pass(60_000)
  await expect.poll(getRoute).toBe('SettingsPage')
})

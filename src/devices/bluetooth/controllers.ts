// The controllers of platforms that turn around the guests: how they are found, and what they understand.

/** What the operator has chosen for them. */
export type Turning = { reverse: boolean; speed: string }

type Frame = readonly number[]

type Controller = {
  /** Texts in the names of such devices. */
  names: readonly string[]
  characteristic: string
  start: (turning: Turning) => Frame
  stop: Frame
}

const text = (command: string): Frame => [...new TextEncoder().encode(command)]
const sum = (bytes: Frame) => bytes.reduce((sum, byte) => sum + byte, 0) % 256

/** Most makers have the platform start with an "O" and stop with an "I". */
const usual = {
  characteristic: '6E400003-B5A3-F393-E0A9-E50E24DCCA9E',
  start: () => text('O\r'),
  stop: text('I\r'),
}

/** Two bytes for Achha Tech, one for Chacktok. */
const speeds = new Map<string, [Frame, number]>([
  ['super_slow', [[0x11, 0x22], 0x10]],
  ['low', [[0x33, 0x44], 0x22]],
  ['medium', [[0x55, 0x66], 0x55]],
  ['high', [[0x77, 0x88], 0x88]],
])
const speedOf = ({ speed }: Turning) => speeds.get(speed) ?? (speeds.get('medium') as [Frame, number])
const directionOf = ({ reverse }: Turning) => (reverse ? 0x22 : 0x11)

/** By kind, in the order in which a device's name is compared. */
export const controllers: Record<string, Controller> = {
  relayControl: { ...usual, names: ['DSD', 'HMSoft'], characteristic: 'FFE1' },
  mobiBooth: { ...usual, names: ['MOBIBLE_'] },
  dzen: {
    names: ['DT-SPIN', 'DT-Spinner360', 'MLT-BT05'],
    characteristic: 'FFE1',
    start: () => text('P\r'),
    stop: text('W\r'),
  },
  salsa: { ...usual, names: ['S-000'], characteristic: 'FFE1' },
  bleTester: { ...usual, names: ['My BLE Tester'], characteristic: '9801' },
  // Achha Tech
  pbecc: {
    names: ['PBECC-'],
    characteristic: 'FFF1',
    start: (turning) => [0xaa, 0xcc, directionOf(turning), ...speedOf(turning)[0], 0xcc, 0xaa],
    stop: [],
  },
  // Chacktok
  '360 controller': {
    ...usual,
    names: ['360 Controller'],
    start(turning) {
      const command = [directionOf(turning), speedOf(turning)[1], 0x11, 0x00, 0x32, 0x11, 0x00]
      return [0xaa, 0xcc, ...command, sum(command), 0xcc, 0xaa]
    },
    stop: [],
  },
}

/** What a box with a relay understands, whoever has made it. */
export const relay = { on: [0xa0, 0x01, 0x01, 0xa2], off: [0xa0, 0x01, 0x00, 0xa1] } satisfies Record<string, Frame>

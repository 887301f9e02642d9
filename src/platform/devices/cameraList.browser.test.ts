import { expect, test, vi } from 'vitest'
import { findCamera } from './cameraList.ts'

type Attached = string | [name: string, facing: 'user' | 'environment']

/** The system's list, with ids as a new start of the browser makes them. */
function attach(...cameras: Attached[]) {
  const devices = cameras.map((camera) => {
    const [label, facing] = typeof camera === 'string' ? [camera] : camera
    const getCapabilities = () => ({ facingMode: facing ? [facing] : [] })
    return { kind: 'videoinput', deviceId: crypto.randomUUID(), label, getCapabilities }
  })
  const list = [{ kind: 'audioinput', deviceId: 'm', label: 'Microphone' }, ...devices]
  vi.spyOn(navigator.mediaDevices, 'enumerateDevices').mockResolvedValue(list as unknown as MediaDeviceInfo[])
}

const findBoth = async () => [(await findCamera('front'))?.name, (await findCamera('back'))?.name]

test('cameras that name no side keep theirs, whatever is plugged in and out', async () => {
  const expected: [Attached[], unknown[]][] = [
    [[], [undefined, undefined]],
    [['Lid'], ['Lid', 'Lid']],
    [
      ['Good', 'Lid', 'Third'],
      ['Lid', 'Good'],
    ],
    [
      ['Third', 'Good'],
      ['Good', 'Third'],
    ],
    [['Good'], ['Good', 'Good']],
    [
      ['Third', 'Lid', 'Good'],
      ['Lid', 'Good'],
    ],
  ]
  for (const [cameras, sides] of expected) {
    attach(...cameras)
    expect(await findBoth(), String(cameras)).toEqual(sides)
  }
})

test.each<[what: string, cameras: Attached[], sides: string[]]>([
  [
    'a tablet',
    [
      ['B', 'environment'],
      ['F', 'user'],
      ['B2', 'environment'],
    ],
    ['F', 'B'],
  ],
  ['one at a side', [['B', 'environment']], ['B', 'B']],
  ['a cable beside a front camera', ['Cable', ['F', 'user']], ['F', 'Cable']],
  ['a cable beside a back camera', ['Cable', ['B', 'environment']], ['Cable', 'B']],
  ['two of the same make', ['Webcam', 'Webcam'], ['Webcam', 'Webcam (2)']],
])('a side that a camera names counts: %s', async (_, cameras, sides) => {
  attach(...cameras)
  expect(await findBoth()).toEqual(sides)
})

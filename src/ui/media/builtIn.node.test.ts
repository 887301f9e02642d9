import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

type Layer = { ind: number; refId?: string; parent?: number; td?: number; tt?: number; ip: number; op: number }

const read = (name: string) => JSON.parse(readFileSync(`assets/${name}.json`, 'utf8'))

type Facts = [name: string, v: string, nm: string, w: number, h: number, fr: number, op: number]

/** The television's, for a lying and for a turned one. Its screens know how long each is. */
const ofTelevision = (slot: string, frames: number): Facts[] => [
  [`externalScreen/animations/${slot}_horizontal`, '5.9.0', `${slot}_horizontal`, 1920, 1080, 30, frames],
  [`externalScreen/animations/${slot}_vertical`, '5.9.0', `${slot}_vertical`, 1080, 1920, 30, frames],
]

/** Calls back for every value in a document, with its key. */
function visit(value: unknown, found: (key: string, value: unknown) => void, key = '') {
  found(key, value)
  if (typeof value === 'object' && value) for (const [name, part] of Object.entries(value)) visit(part, found, name)
}

test.each<Facts>([
  ['lotties/CountdownAnimation', '5.9.0', 'Countdown Portrait', 2048, 2732, 30, 330],
  ['lotties/MoveToBeginTabletAnimation', '5.7.0', 'Move-to-begin Tablet Animation', 744, 1133, 60, 216.18],
  ['lotties/MoveToBeginPhoneAnimation', '5.7.0', 'Move-to-Begin Animated Transition', 375, 786, 60, 180.18],
  ['lotties/JukeboxBackgroundAnimation', '5.7.4', 'New-file', 375, 735, 60, 241],
  ['lotties/JukeboxIntroAnimation', '5.7.4', 'Jukebox Intro', 375, 250, 60, 345],
  ['lotties/ExperienceArrowAnimation', '4.8.0', 'UI Interface_Camera is here 03', 1080, 1920, 30, 181],
  ['lotties/ThankYouTabletAnimation', '5.7.0', 'Thank you Animated Transition  - Tablet A', 834, 1194, 60, 246.12],
  ['lotties/ThankYouPhoneAnimation', '5.7.0', 'Thank you Animated Transition 1', 375, 786, 60, 228.12],
  ['lotties/MoveToBeginWideAnimation', '5.7.0', 'Move-to-begin, lying screens', 1422, 800, 60, 216],
  ['lotties/ThankYouWideAnimation', '5.7.0', 'Thank you, lying screens', 1422, 800, 60, 246],
  ...ofTelevision('countdown/countdown', 330),
  ...ofTelevision('presession/ready_1', 90),
  ...ofTelevision('presession/ready_2', 90),
  ...ofTelevision('recording/recording', 48),
  ...ofTelevision('processing/processing', 180),
  ...ofTelevision('processing/finished', 72),
  ...ofTelevision('printing/printing', 120),
  ...ofTelevision('thanks/thanks', 72),
  ...ofTelevision('postsession/goodjob_1', 108),
  ...ofTelevision('postsession/goodjob_2', 108),
  ...ofTelevision('postsession/goodjob_3', 108),
])('%s is whole and needs nothing from elsewhere', (name, v, nm, w, h, fr, op) => {
  const document = read(name)
  expect(document).toMatchObject({ v, nm, w, h, fr, ip: 0, op })

  const assets = new Set(document.assets.map(({ id }: { id: string }) => id))
  expect(assets.size).toBe(document.assets.length)
  for (const { layers = [] } of [document, ...document.assets] as { layers?: Layer[] }[]) {
    const numbers = layers.map(({ ind }) => ind)
    expect(new Set(numbers).size).toBe(numbers.length)
    for (const [index, layer] of layers.entries()) {
      if (layer.refId) expect(assets).toContain(layer.refId)
      if (layer.parent !== undefined) expect(numbers).toContain(layer.parent)
      expect(layer.op).toBeGreaterThan(layer.ip)
      expect(Boolean(layer.tt)).toBe(layers[index - 1]?.td === 1)
    }
  }

  visit(document, (key, value) => {
    if (typeof value !== 'string') return
    if (key === 'p') expect(value).toMatch(/^data:image\/(png|webp);base64,/)
    else expect(value).not.toMatch(/:\/\//)
    // The player repeats a cycle itself and runs no other expression.
    if (key === 'x') expect(['loopOut()', 'transform.scale']).toContain(value)
  })
})

test.each([
  ['lotties/CountdownAnimation', []],
  ['externalScreen/animations/countdown/countdown_horizontal', ['Last']],
  ['externalScreen/animations/countdown/countdown_vertical', ['Last']],
])('%s shows each number for its second, and then %j', (name, last) => {
  const { layers } = read(name) as { layers: (Layer & { nm: string })[] }
  const shownAt = (frame: number) =>
    layers.filter(({ nm, ip, op }) => /^(\d+|Last)$/.test(nm) && ip <= frame && frame < op).map(({ nm }) => nm)
  for (let left = 10; left > 0; left--) {
    const begin = (10 - left) * 30
    expect([begin, begin + 15, begin + 29.9].map(shownAt)).toEqual([[`${left}`], [`${left}`], [`${left}`]])
  }
  expect(shownAt(300)).toEqual(last)
})

test.each([
  'lotties/MoveToBeginTabletAnimation',
  'lotties/MoveToBeginPhoneAnimation',
  'lotties/JukeboxIntroAnimation',
  ...['recording/recording', 'processing/processing', 'printing/printing'].flatMap((slot) =>
    ofTelevision(slot, 0).map(([name]) => name),
  ),
])('%s ends as it began', (name) => {
  const document = read(name)
  visit(document, (_, value) => {
    const keys = (value as { a?: number; k?: { t: number; s: unknown }[] } | null)?.k
    if (!Array.isArray(keys) || keys[0]?.t === undefined) return
    // A whole turn ends where it began.
    const [first, last] = [keys[0].s, keys.at(-1)?.s].map((state) =>
      Array.isArray(state) && state.length === 1 && typeof state[0] === 'number' ? state[0] % 360 : state,
    )
    expect(last).toEqual(first)
  })
})

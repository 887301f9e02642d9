import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

type Layer = { ind: number; refId?: string; parent?: number; td?: number; tt?: number; ip: number; op: number }

const read = (name: string) => JSON.parse(readFileSync(`assets/lotties/${name}.json`, 'utf8'))

/** Calls back for every value in a document, with its key. */
function visit(value: unknown, found: (key: string, value: unknown) => void, key = '') {
  found(key, value)
  if (typeof value === 'object' && value) for (const [name, part] of Object.entries(value)) visit(part, found, name)
}

test.each([
  ['CountdownAnimation', '5.9.0', 'Countdown Portrait', 2048, 2732, 30, 330],
  ['MoveToBeginTabletAnimation', '5.7.0', 'Move-to-begin Tablet Animation', 744, 1133, 60, 216.18],
  ['MoveToBeginPhoneAnimation', '5.7.0', 'Move-to-Begin Animated Transition', 375, 786, 60, 180.18],
  ['JukeboxBackgroundAnimation', '5.7.4', 'New-file', 375, 735, 60, 241],
  ['JukeboxIntroAnimation', '5.7.4', 'Jukebox Intro', 375, 250, 60, 345],
  ['ExperienceArrowAnimation', '4.8.0', 'UI Interface_Camera is here 03', 1080, 1920, 30, 181],
  ['ThankYouTabletAnimation', '5.7.0', 'Thank you Animated Transition  - Tablet A', 834, 1194, 60, 246.12],
  ['ThankYouPhoneAnimation', '5.7.0', 'Thank you Animated Transition 1', 375, 786, 60, 228.12],
  ['MoveToBeginWideAnimation', '5.7.0', 'Move-to-begin, lying screens', 1422, 800, 60, 216],
  ['ThankYouWideAnimation', '5.7.0', 'Thank you, lying screens', 1422, 800, 60, 246],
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

test('the countdown shows each number for its second, and nothing after the last', () => {
  const { layers } = read('CountdownAnimation') as { layers: (Layer & { nm: string })[] }
  const shownAt = (frame: number) =>
    layers.filter(({ nm, ip, op }) => /^\d+$/.test(nm) && ip <= frame && frame < op).map(({ nm }) => nm)
  for (let left = 10; left > 0; left--) {
    const begin = (10 - left) * 30
    expect([begin, begin + 15, begin + 29.9].map(shownAt)).toEqual([[`${left}`], [`${left}`], [`${left}`]])
  }
  expect(shownAt(300)).toEqual([])
})

test.each(['MoveToBeginTabletAnimation', 'MoveToBeginPhoneAnimation', 'JukeboxIntroAnimation'])(
  '%s ends as it began',
  (name) => {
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
  },
)

// What the player does to a document before it plays: on a copy, because the library writes into what it plays.

/** A vector animation in the published JSON format, as far as the player itself reads it. */
export type LottieDocument = {
  /** Frames per second. */
  fr: number
  /** First frame, and the frame at which it ends. */
  ip: number
  op: number
  layers: object[]
}

type Item = Record<string, unknown>
type Keyframe = { t: number; s?: unknown; h?: number }

const SHADOW = 25
/** After Effects writes more than the call itself. */
const LOOP_OUT = /^(?:var \$bm_rt;\s*\$bm_rt = )?loopOut\((?:'cycle'|"cycle")?\);?$/

/**
 * Copies a document without what would run or load something: expressions, fonts from elsewhere, parts in other files.
 * A keyframed cycle that the document repeats by expression is written out. `shadows` are the layers' drop shadows, as
 * CSS filters by class name, since the library's small build draws none.
 */
export function prepare(source: LottieDocument) {
  const shadows = new Map<string, string>()

  function copy(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(copy)
    if (typeof value !== 'object' || value === null) return value
    const item: Item = {}
    for (const [name, part] of Object.entries(value)) item[name] = copy(part)

    if (typeof item.x === 'string') {
      if (LOOP_OUT.test(item.x.trim()) && Array.isArray(item.k)) item.k = repeat(item.k, source.op)
      delete item.x
    }
    delete item.fPath
    const shadow = Array.isArray(item.ef) && item.ef.find((effect) => effect?.ty === SHADOW && effect.en !== 0)
    if (shadow) {
      item.cl = `shadow-${shadows.size}`
      shadows.set(String(item.cl), shadowFilter(shadow.ef))
    }
    return item
  }

  const document = copy(source) as LottieDocument & Item
  delete document.segments
  return { document, shadows }
}

function repeat(keyframes: Keyframe[], until: number) {
  const [first, last] = [keyframes[0], keyframes.at(-1)]
  if (!first || !last || !(last.t > first.t)) return keyframes
  // A cycle that doesn't end where it began jumps back, so its last value stays for the frame that it stands on.
  const cycle = last.s ? [...keyframes.slice(0, -1), { ...last, h: 1 }] : keyframes.slice(0, -1)
  const repeated: Keyframe[] = []
  for (let late = 0; first.t + late <= until; late += last.t - first.t) {
    for (const keyframe of cycle) repeated.push({ ...keyframe, t: keyframe.t + late })
  }
  return repeated
}

/** Colour, opacity up to 255, direction in degrees clockwise from the top, distance and softness, in this order. */
function shadowFilter(values: { v: { k: unknown } }[]) {
  const [colour, opacity, direction, distance, softness] = values.map(({ v }) => v.k)
  const [red, green, blue] = (colour as number[]).map((channel) => Math.round(channel * 255))
  const angle = ((Number(direction) - 90) * Math.PI) / 180
  const x = Number(distance) * Math.cos(angle)
  const y = Number(distance) * Math.sin(angle)
  const blur = Number(softness) / 4
  return `drop-shadow(${x}px ${y}px ${blur}px rgb(${red} ${green} ${blue} / ${Number(opacity) / 255}))`
}

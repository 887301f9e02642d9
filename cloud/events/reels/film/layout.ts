// Places pictures of any shape on a page without cutting one: a page is split in two again and again, side by side or one
// above the other. Of many such ways the one is taken in which all pictures get large.

export type Box = { x: number; y: number; width: number; height: number }

/** What is to be seen on a page. */
export type Shape = {
  /** Its width for its height. */
  ratio: number
  /** It is a card with words. */
  hasWords?: boolean
}

/** What is kept free around each picture: at its foot, and at its other sides. */
export type Edge = { side: number; foot: number }

type Leaf = { ratio: number; position: number }
type Tree = Leaf | { ratio: number; one: Tree; other: Tree; isBeside: boolean }

/** Part of a page that each of its pictures needs. */
const LEAST = 0.09

/** Of a few pictures there are only so many ways. More didn't get visibly larger by more tries, which took 150 ms. */
const [FEW, TRIES, MANY_TRIES] = [4, 200, 1000]

/**
 * A tree of pictures. Two side by side are as wide as both together; one above the other, their heights add up.
 * `wanted` is the shape that the whole should about have.
 */
function grow(leaves: readonly Leaf[], wanted: number, random: () => number): Tree {
  const [first] = leaves
  if (first && leaves.length === 1) return first
  const cut = Math.min(leaves.length - 1, Math.max(1, Math.round(leaves.length * (0.3 + 0.4 * random()))))
  const usual = Math.exp(leaves.reduce((sum, { ratio }) => sum + Math.log(ratio), 0) / leaves.length)
  const isBeside = random() < 1 / (1 + (usual / wanted) ** 2)
  const growPart = (part: readonly Leaf[]) => {
    const share = part.length / leaves.length
    return grow(part, isBeside ? wanted * share : wanted / share, random)
  }
  const [one, other] = [growPart(leaves.slice(0, cut)), growPart(leaves.slice(cut))]
  const ratio = isBeside ? one.ratio + other.ratio : 1 / (1 / one.ratio + 1 / other.ratio)
  return { one, other, isBeside, ratio }
}

/** A box for each picture of a tree, which has the shape of `box`. */
function split(tree: Tree, box: Box): (Box & { position: number })[] {
  if ('position' in tree) return [{ ...box, position: tree.position }]
  const { one, other, isBeside, ratio } = tree
  const { x, y, width, height } = box
  const [w, h] = [(width * one.ratio) / ratio, (height * ratio) / one.ratio]
  return isBeside
    ? [...split(one, { ...box, width: w }), ...split(other, { ...box, x: x + w, width: width - w })]
    : [...split(one, { ...box, height: h }), ...split(other, { ...box, y: y + h, height: height - h })]
}

/** The largest box of a shape in the middle of another box. */
export function fit(ratio: number, { x, y, width, height }: Box): Box {
  const [w, h] = width / height > ratio ? [height * ratio, height] : [width, width / ratio]
  return { x: x + (width - w) / 2, y: y + (height - h) / 2, width: w, height: h }
}

/** The same numbers each time, so that a film looks alike when it is made again. */
function createRandom() {
  let state = 7
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

/** Where the pictures go, in their order, and how much of the box they fill. */
export function arrange(shapes: readonly Shape[], box: Box, { side, foot }: Edge) {
  const random = createRandom()
  const place = ({ x, y, width, height }: Box, ratio: number) =>
    fit(ratio, { x: x + side, y: y + side, width: width - 2 * side, height: height - side - foot })
  // What surrounds a picture changes its shape: little in a large one, much in a small one.
  const leaves = shapes.map(({ ratio }, position): Leaf => {
    const area = (0.7 * box.width * box.height) / shapes.length
    const width = Math.min(Math.sqrt(area * ratio), box.width - 2 * side, (box.height - side - foot) * ratio)
    return { ratio: (width + 2 * side) / (width / ratio + side + foot), position }
  })
  /** Few pictures stand in their order. Many may mix, best with others of their shape. */
  const mix = () => {
    const places = new Map(leaves.map((leaf) => [leaf, Math.log(leaf.ratio)]))
    const much = 4 * random()
    for (const [leaf, place] of places) places.set(leaf, place + much * random())
    return [...leaves].sort((one, other) => (places.get(one) ?? 0) - (places.get(other) ?? 0))
  }

  let best = { pictures: [] as Box[], filled: 0, least: 0, score: Number.NEGATIVE_INFINITY }
  for (let tries = shapes.length > FEW ? MANY_TRIES : TRIES; tries; tries--) {
    const tree = grow(shapes.length > FEW ? mix() : leaves, box.width / box.height, random)
    const pictures = split(tree, fit(tree.ratio, box))
      .sort((one, other) => one.position - other.position)
      .map(({ position, ...around }) => place(around, shapes[position]?.ratio ?? 1))
    const areas = pictures.map(
      ({ width, height }) => (Math.max(0, width) * Math.max(0, height)) / (box.width * box.height),
    )
    // A small picture that shrinks costs more than a large one gains. Words need less room than faces.
    const score = -areas.reduce((sum, area, position) => sum + (shapes[position]?.hasWords ? 0.2 : 1) / area, 0)
    const filled = areas.reduce((sum, area) => sum + area, 0)
    if (score > best.score) best = { pictures, filled, least: Math.min(...areas), score }
  }
  return best
}

/** Pages for pictures in their order: each takes as many, up to `most`, as fill it well. */
export function paginate<One extends Shape>(media: readonly One[], most: number, box: Box, edge: Edge) {
  const pages: { shown: readonly One[]; pictures: Box[] }[] = []
  for (let next = 0; next < media.length; ) {
    let best = { shown: media.slice(next, next + 1), ...arrange(media.slice(next, next + 1), box, edge) }
    for (let count = 2; count <= most && next + count <= media.length; count++) {
      const shown = media.slice(next, next + count)
      // Words have a page of their own.
      if (shown.some(({ hasWords }) => hasWords)) break
      const arranged = arrange(shown, box, edge)
      if (arranged.least > LEAST && arranged.filled > best.filled * 1.15) best = { shown, ...arranged }
    }
    pages.push(best)
    next += best.shown.length
  }
  return pages
}

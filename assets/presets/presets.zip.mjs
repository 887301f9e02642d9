// The ready-made effect lists of each session type's films, by the names that operators read.
import { randomUUID } from 'node:crypto'

/**
 * Each effect with the parts of the film at which it begins and ends. Those that always last the same time would be wrong
 * in films of another length.
 */
const presets = {
  video: {
    'Black and white': [
      ['B&W + Color H.', 0.15, 0.5],
      ['B&W + Color Slide V.', 0.6, 0.9],
    ],
    Glitch: [
      ['CRT 1', 0.1, 0.3],
      ['CRT 2', 0.45, 0.6],
      ['CRT 3', 0.75, 0.9],
    ],
    'Music video': [
      ['Bounce 2', 0.1, 0.3],
      ['Collage three', 0.35, 0.5],
      ['Hyper Zoom', 0.55, 0.75],
      ['Collage', 0.8, 1],
    ],
    'Party bounce': [
      ['Beautifier', 0, 1],
      ['Bounce 1', 0.1, 0.5],
      ['Bounce', 0.6, 0.95],
    ],
    'Retro TV': [
      ['CRT Base', 0, 1],
      ['CRT 3', 0.4, 0.6],
    ],
  },
  boomerang: {
    Bouncy: [['Bounce', 0, 1]],
    'Four at once': [['Collage 2x2 (Full length)', 0, 1]],
    Glitch: [['CRT 2', 0.25, 0.75]],
    'Pop art': [
      ['Monochrome', 0, 1, { color: '#ff4fa3' }],
      ['Collage 2x2 (Full length)', 0, 1],
    ],
    'Soft skin': [['Beautifier', 0, 1]],
  },
  slomo: {
    'Big moment': [
      ['Slomo timing', 0.4, 0.8],
      ['Hyper Zoom', 0.35, 0.6],
    ],
    'Color in the middle': [
      ['Slomo timing', 0.25, 0.75],
      ['B&W + Color H.', 0.2, 0.8],
    ],
    'Long and soft': [
      ['Slomo timing', 0.15, 0.85],
      ['Beautifier', 0, 1],
    ],
    'Retro TV': [
      ['Slomo timing', 0.33, 0.66],
      ['CRT Base', 0, 1],
    ],
  },
  animatedgif: {
    'Four at once': [['Collage 2x2 (Full length)', 0, 1]],
    Glitch: [
      ['CRT 1', 0.2, 0.45],
      ['CRT 3', 0.65, 0.9],
    ],
    'Photo wall': [['Collage 3x3 (Full length)', 0, 1]],
    'Soft skin': [['Beautifier', 0, 1]],
  },
}

/** As the booth keeps it. The backend's key is added when the preset is loaded. */
const createEntry = ([effect, timeStart, timeEnd, details]) => ({
  id: randomUUID(),
  effect,
  timeStart,
  timeEnd,
  countable: true,
  fullLength: effect.includes('(Full length)'),
  displayPercentage: effect === 'Slomo timing',
  ...details,
})

/** Every file of the pack, with its path in the archive. */
export default () =>
  Object.entries(presets).flatMap(([folder, lists]) =>
    Object.entries(lists).map(([name, effects]) => ({
      name: `${folder}/${name}.json`,
      data: Buffer.from(JSON.stringify({ name, effects: effects.map(createEntry) })),
    })),
  )

import type { Wish } from './paint.ts'

/** How a scene or style is painted, whatever guests and operators send along. */
type Painted = { wish: Wish }

type Scene = Painted & { id: number; name: string; category: 'faceswap' | 'worldswap' }

const scene = (id: number, name: string, category: Scene['category'], world: string): Scene => ({
  id,
  name,
  category,
  wish: { world },
})

export const scenes = [
  scene(101, 'Astronaut', 'worldswap', 'An astronaut among the stars'),
  scene(102, 'Pirate captain', 'faceswap', 'A pirate captain on deck'),
  scene(103, 'Forest elf', 'worldswap', 'An elf in an old forest'),
  scene(104, 'Wild West', 'faceswap', 'A sheriff in the Wild West'),
  scene(105, 'Royal portrait', 'faceswap', 'A royal portrait in a golden frame'),
  scene(106, 'Under the sea', 'worldswap', 'A diver under the sea'),
  scene(107, 'Superhero', 'faceswap', 'A superhero above the city'),
  scene(108, 'Halloween night', 'worldswap', 'A witch on Halloween night'),
  scene(109, 'Rock star', 'faceswap', 'A rock star on stage'),
  scene(110, 'First snow', 'worldswap', 'The first snow of a winter'),
  scene(111, 'Island sunset', 'worldswap', 'A beach at sunset'),
  scene(112, 'Stone Age', 'faceswap', 'Cavemen of the Stone Age'),
]

export const groups = [
  { id: 'cartoon', name: 'Cartoon' },
  { id: 'art', name: 'Art' },
  { id: 'toys', name: 'Toys and games' },
]

type Style = Painted & {
  id: number
  name: string
  title: string
  category: string
  visible: boolean
  allow_group: boolean
}

/** Styles without pictures of their own: an event brings them. */
const base = (id: number, name: string, title: string): Style => ({
  id,
  name,
  title,
  category: 'custom',
  visible: false,
  allow_group: true,
  wish: {},
})

const style = (id: number, name: string, title: string, category: string, wish: Wish, allow_group = true): Style => ({
  id,
  name,
  title,
  category,
  visible: true,
  allow_group,
  wish,
})

export const styles = [
  base(1, 'clothes', 'Clothes'),
  base(3, 'background', 'Background'),
  base(6, 'custom-filter', 'Custom filter'),
  base(8, 'composition', 'Composition'),
  style(11, 'toy-box-figure', 'Action figure', 'toys', { box: { title: 'Hero', color: 'red' } }, false),
  style(12, 'comic', 'Comic', 'cartoon', { look: 'comic' }),
  style(13, 'knitted', 'Knitted', 'toys', { look: 'pixels' }),
  style(14, 'marble', 'Marble', 'art', { look: 'marble' }),
  style(15, 'neon-sign', 'Neon sign', 'art', { look: 'sunset' }),
  style(16, 'pencil', 'Pencil', 'art', { look: 'marble' }),
  style(17, 'pixel-hero', 'Pixel hero', 'cartoon', { look: 'pixels' }),
  style(18, 'playing-card', 'Playing card', 'toys', { look: 'comic' }, false),
  style(19, 'pop-art', 'Pop art', 'cartoon', { look: 'sunset' }),
  style(20, 'postage-stamp', 'Postage stamp', 'art', { look: 'sunset' }),
]

// What the service offers. Events name scenes and styles by their ids, so an id stays with its picture.
import type { Wish } from './painter/paint.ts'
import type { SceneName } from './painter/scenes.ts'

type Scene = { id: number; name: string; category: 'faceswap' | 'worldswap'; scene: SceneName }

export const scenes: Scene[] = [
  { id: 101, name: 'Astronaut', category: 'worldswap', scene: 'astronaut' },
  { id: 102, name: 'Pirate captain', category: 'faceswap', scene: 'pirate' },
  { id: 103, name: 'Forest elf', category: 'worldswap', scene: 'elf' },
  { id: 104, name: 'Wild West', category: 'faceswap', scene: 'west' },
  { id: 105, name: 'Royal portrait', category: 'faceswap', scene: 'royal' },
  { id: 106, name: 'Under the sea', category: 'worldswap', scene: 'sea' },
  { id: 107, name: 'Superhero', category: 'faceswap', scene: 'hero' },
  { id: 108, name: 'Halloween night', category: 'worldswap', scene: 'witch' },
  { id: 109, name: 'Rock star', category: 'faceswap', scene: 'rock' },
  { id: 110, name: 'First snow', category: 'worldswap', scene: 'winter' },
  { id: 111, name: 'Island sunset', category: 'worldswap', scene: 'beach' },
  { id: 112, name: 'Stone Age', category: 'faceswap', scene: 'caveman' },
]

export const groups = [
  { id: 'cartoon', name: 'Cartoon' },
  { id: 'art', name: 'Art' },
  { id: 'toys', name: 'Toys and games' },
]

/** A name with "woman" tells booths whom to show before the style is applied. */
type Style = { id: number; name: string; title: string; category: string; allow_group: boolean; wish: Wish }

/** Guests don't see them: an event brings the pictures or words that they need. */
const baseStyles: Style[] = [
  { id: 1, name: 'clothes', title: 'Clothes', category: 'own', allow_group: true, wish: {} },
  { id: 3, name: 'background', title: 'Background', category: 'own', allow_group: true, wish: {} },
  { id: 6, name: 'filter', title: 'Custom filter', category: 'own', allow_group: true, wish: {} },
  { id: 8, name: 'composition', title: 'Composition', category: 'own', allow_group: true, wish: {} },
]

const ownBox = { title: 'Hero of the day', color: 'red' }

const guestStyles: Style[] = [
  // Guests write on a box, which its name tells the booth.
  {
    id: 11,
    name: 'toy-box-figure',
    title: 'Action figure',
    category: 'toys',
    allow_group: false,
    wish: { box: ownBox },
  },
  { id: 12, name: 'comic-woman', title: 'Comic', category: 'cartoon', allow_group: true, wish: { look: 'comic' } },
  { id: 13, name: 'knitted', title: 'Knitted', category: 'toys', allow_group: true, wish: { look: 'knitted' } },
  { id: 14, name: 'marble-woman', title: 'Marble', category: 'art', allow_group: true, wish: { look: 'marble' } },
  { id: 15, name: 'neon-sign', title: 'Neon sign', category: 'art', allow_group: true, wish: { look: 'neon' } },
  { id: 16, name: 'pencil', title: 'Pencil', category: 'art', allow_group: true, wish: { look: 'pencil' } },
  { id: 17, name: 'pixel-hero', title: 'Pixel hero', category: 'cartoon', allow_group: true, wish: { look: 'pixels' } },
  {
    id: 18,
    name: 'playing-card',
    title: 'Playing card',
    category: 'toys',
    allow_group: false,
    wish: { look: 'card' },
  },
  { id: 19, name: 'pop-art-woman', title: 'Pop art', category: 'cartoon', allow_group: true, wish: { look: 'pop' } },
  { id: 20, name: 'stamp', title: 'Postage stamp', category: 'art', allow_group: false, wish: { look: 'stamp' } },
]

export const styles = [
  ...baseStyles.map((style) => ({ ...style, visible: false })),
  ...guestStyles.map((style) => ({ ...style, visible: true })),
]

export const formats = { portrait: { width: 800, height: 1024 }, landscape: { width: 1024, height: 800 } }

/** What the catalogue's pictures are called. Booths send a scene's back when guests are to take its people's places. */
export const nameScene = (id: number, format: string) => `scene-${id}-${format}.jpg`
export const nameStyle = (id: number) => `style-${id}.jpg`
/** Somebody whom booths have a picture of, in this style. */
export const nameExample = (id: number) => `style-${id}-example.jpg`

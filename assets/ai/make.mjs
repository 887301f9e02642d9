// Draws what the painter of AI pictures lays over guests' photos: node assets/ai/make.mjs [names]
import { readFileSync } from 'node:fs'
import { savePngs } from '../art/kit/png.mjs'
import { W } from '../packs/backgrounds/shapes.mjs'
import { scenes } from './scenes.mjs'

/** Drawings have the size of the pictures that the service is asked for, and are kept larger, for prints. */
const SCALE = 1.5
/**
 * Keyed by a shape's name, each entry holds the picture's size and the window's middle and radii,
 * all before SCALE.
 */
const shapes = JSON.parse(readFileSync(new URL('windows.json', import.meta.url)))

/**
 * The first mask cuts the window out of place and costume; `front` comes last and unmasked, so it
 * may overlap the face. The second mask leaves a crescent at the window's upper left, a shadow as
 * of a thick board. `room` and `bottom` are the distances from the window's middle to the
 * picture's upper and lower edges.
 */
function draw({ view, costume, front }, top, { width, height, x, y, rx, ry }) {
  const around = { rx, ry, room: y, bottom: height - y }
  const hole = `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}"`
  const lift = (art) => `<g style="filter:drop-shadow(14px 9px 0 rgba(30,20,50,.18))">${art}</g>`
  return `<g transform="scale(${SCALE})">
    <mask id="open"><rect width="${width}" height="${height}" fill="#fff"/>${hole} fill="#000"/></mask>
    <g mask="url(#open)">
      <svg width="${width}" height="${height}" viewBox="0 ${top} ${W} ${(W * height) / width}">${view()}</svg>
      <g transform="translate(${x},${y})">${lift(costume(around))}</g>
    </g>
    <mask id="shade">${hole} fill="#fff"/><ellipse cx="${x + 8}" cy="${y + 12}" rx="${rx}" ry="${ry}" fill="#000"/></mask>
    <rect width="${width}" height="${height}" fill="#1E1744" opacity=".25" mask="url(#shade)"/>
    <g transform="translate(${x},${y})">${lift(front(around))}</g></g>`
}

const wanted = process.argv.slice(2)
/**
 * A name that no scene has is passed over silently.
 */
const names = Object.keys(scenes).filter((name) => !wanted.length || wanted.includes(name))
/**
 * Each shape's name must also be a key in the scene's `top`.
 */
const drawings = names.flatMap((name) =>
  Object.entries(shapes).map(([shape, size]) => ({
    id: `${name}-${shape}`,
    width: size.width * SCALE,
    height: size.height * SCALE,
    art: draw(scenes[name], scenes[name].top[shape], size),
  })),
)
await savePngs(drawings, new URL('.', import.meta.url), 96)

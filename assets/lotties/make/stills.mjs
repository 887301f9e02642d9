// Still pictures that belong to the animations' screens: node assets/lotties/make/stills.mjs
import { writeFileSync } from 'node:fs'
import { rnd } from '../../art/kit/people.mjs'
import { embedded } from './pictures.mjs'

/** What lies under the waiting animation until it plays, in its colours. It is small, since it holds no edges. */
const backdrop = {
  id: 'bg_gradient',
  width: 135,
  height: 240,
  art: `<linearGradient id="g" x1="0" y1=".8" x2="1" y2=".3"><stop stop-color="#5D12D2"/><stop offset="1" stop-color="#F05941"/></linearGradient><rect width="135" height="240" fill="url(#g)"/>`,
}

/** A code in a finder's frame: hold yours up like this. It leads nowhere. */
const sign = {
  id: 'qr_trigger',
  width: 600,
  height: 600,
  art: `${corners()}<g transform="translate(96,96)">${code()}</g>`,
}

function corners() {
  const corner = 'M24,150V84A60,60 0 0 1 84,24H150'
  return [0, 90, 180, 270]
    .map(
      (turn) =>
        `<path d="${corner}" transform="rotate(${turn} 300 300)" fill="none" stroke="#fff" stroke-width="22" stroke-linecap="round"/>`,
    )
    .join('')
}

function code() {
  const size = 17
  const cell = 20
  const random = rnd(6)
  const eye = (x, y) =>
    `<path fill-rule="evenodd" d="M${x},${y}h100v100h-100zM${x + 20},${y + 20}v60h60v-60zM${x + 36},${y + 36}h28v28h-28z"/>`
  const inEye = (x, y) => (x < 6 && y < 6) || (x > size - 7 && y < 6) || (x < 6 && y > size - 7)
  const cells = Array.from({ length: size * size }, (_, index) => [index % size, Math.floor(index / size)])
  const dots = cells.filter(([x, y]) => random() < 0.5 && !inEye(x, y) && Math.hypot(x - 8, y - 8) > 3.2)
  return `<rect width="408" height="408" rx="44" fill="#fff"/><g transform="translate(34,34)" fill="#2A2058">${eye(0, 0)}${eye(240, 0)}${eye(0, 240)}${dots
    .map(([x, y]) => `<rect x="${x * cell}" y="${y * cell}" width="${cell}" height="${cell}"/>`)
    .join(
      '',
    )}<circle cx="170" cy="170" r="50" fill="#F9B233"/><circle cx="153" cy="158" r="7"/><circle cx="187" cy="158" r="7"/><path d="M145,178Q170,208 195,178" fill="none" stroke="#2A2058" stroke-width="9" stroke-linecap="round"/></g>`
}

/** The song picker's background: the arches of an old jukebox, dim enough for white words. */
function jukebox() {
  const tubes = ['#E09845', '#F05941', '#7752FE', '#68CBD7']
  const arches = tubes.map((colour, index) => {
    const radius = 500 - index * 44
    return `<path d="M${540 - radius},1920V560A${radius},${radius} 0 0 1 ${540 + radius},560V1920" fill="#171522" stroke="${colour}" stroke-opacity=".38" stroke-width="16"/>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1080 1920" width="1080" height="1920" preserveAspectRatio="xMidYMid slice"><rect width="1080" height="1920" fill="#0E0D16"/>${arches.join('')}</svg>\n`
}

const write = (name, content) => writeFileSync(new URL(`../${name}`, import.meta.url), content)
for (const { id, p } of await embedded([backdrop, sign].map((drawing) => ({ ...drawing, format: 'png' })))) {
  write(`${id}.png`, Buffer.from(p.split(',')[1], 'base64'))
}
write('jukebox.svg', jukebox())

// Still pictures that belong to the animations' screens: node assets/lotties/make/stills.mjs
import { writeFileSync } from 'node:fs'
import { embedded } from './pictures.mjs'
import { NIGHT } from './scene.mjs'
import { rays } from './television/props.mjs'

/** What lies under the waiting animation until it plays, in its colours. It is small, since it holds no edges. */
const backdrop = {
  id: 'bg_gradient',
  width: 135,
  height: 240,
  art: `<linearGradient id="g" x1="0" y1=".8" x2="1" y2=".3"><stop stop-color="#5D12D2"/><stop offset="1" stop-color="#F05941"/></linearGradient><rect width="135" height="240" fill="url(#g)"/>`,
}

/** A hand that holds up a phone. Its code is too plain for people to try and scan it. */
const sign = { id: 'qr_trigger', width: 600, height: 600, art: phoneInHand() }

function phoneInHand() {
  const skin = '#DDA577'
  const line = (d, width) =>
    `<path d="${d}" fill="none" stroke="${skin}" stroke-width="${width}" stroke-linecap="round"/>`
  const box = (x, y, width, height, radius, paint) =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" ${paint}/>`
  const dot = (x, y) => `<circle cx="${x}" cy="${y}" r="9" fill="${NIGHT}"/>`
  const eye = (x, y) => box(x - 24, y - 24, 48, 48, 10, `fill="none" stroke="${NIGHT}" stroke-width="12"`) + dot(x, y)
  const phone = [
    box(180, 30, 240, 440, 42, 'fill="#fff"'),
    box(194, 44, 212, 412, 30, 'fill="#1A1B23"'),
    box(216, 92, 168, 168, 22, 'fill="#fff"'),
    ...[eye(264, 140), eye(336, 140), eye(264, 212)],
    ...[dot(320, 196), dot(352, 196), dot(336, 212), dot(320, 228), dot(352, 228)],
  ]
  const fingers = [292, 340, 388, 434].map((y, index) => line(`M${176 + index * 3},${y}l30,-6`, 40))
  return [
    line('M356,420L376,520', 124),
    `<path d="M230,380H460Q466,440 440,486L400,540L300,520Q240,490 230,380Z" fill="${skin}"/>`,
    `<g transform="rotate(-12 384 556)">${box(300, 530, 168, 56, 20, 'fill="#F9B233"')}</g>`,
    `<g transform="rotate(-5 300 250)">${phone.join('')}</g>`,
    ...fingers,
    line('M434,450C450,390 436,340 404,304', 50),
  ].join('')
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
write(
  '../externalScreen/rays.svg',
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1080 1080" width="1080" height="1080" preserveAspectRatio="none">${rays(1080, 1080)}</svg>\n`,
)

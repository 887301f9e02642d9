// The line icons of the booth as drawings on a grid of 24, for buttons that are pictures.
const names = {
  photo: 'camera',
  ai: 'sparkles',
  gif: 'images',
  video: 'video',
  boomerang: 'infinity',
  slomo: 'timer',
  airdrop: 'send',
  print: 'printer',
  email: 'mail',
  general: 'share-2',
  qr: 'qr-code',
  sms: 'message-square-text',
  whatsapp: 'message-circle',
  settings: 'settings',
  gallery: 'images',
  liveview_on: 'video',
  liveview_off: 'video-off',
  touch: 'pointer',
  gaming: 'gamepad-2',
  single: 'user',
  multi: 'users',
  discard: 'x',
  done: 'check',
}

export const icons = Object.fromEntries(
  await Promise.all(
    Object.entries(names).map(async ([name, file]) => {
      const { __iconData } = await import(/* @vite-ignore */ `lucide-react/dist/esm/icons/${file}.mjs`)
      return [name, (colour) => draw(__iconData.node, colour)]
    }),
  ),
)

function draw(nodes, colour) {
  const shapes = nodes.map(([name, { key, ...place }]) => {
    if (name === 'line') return `<path d="M${place.x1},${place.y1}L${place.x2},${place.y2}"/>`
    const attributes = Object.entries(place).map(([attribute, value]) => `${attribute}="${value}"`)
    return `<${name} ${attributes.join(' ').replace('currentColor', colour)}/>`
  })
  const line = `fill="none" stroke="${colour}" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"`
  return `<g ${line}>${shapes.join('')}</g>`
}

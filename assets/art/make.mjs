// Renders every SVG to a PNG of its own size, and previews of all templates with example guests.
//   node make.mjs [part of a name]
import { execFileSync } from 'node:child_process'
import fs from 'node:fs'
import path from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { chromium } from 'playwright-core'

const root = path.dirname(fileURLToPath(import.meta.url)),
  only = process.argv[2] || ''
const which = (name) => {
  try {
    return execFileSync('which', [name], { encoding: 'utf8' }).trim()
  } catch {
    return ''
  }
}
const browser = await chromium.launch({
  executablePath: process.env.CHROMIUM || which('chromium') || which('google-chrome'),
  args: ['--no-sandbox', '--allow-file-access-from-files'],
})
const quant = which('pngquant'),
  at = (...p) => path.join(root, ...p),
  read = (f) => JSON.parse(fs.readFileSync(f, 'utf8'))
const url = (f) => pathToFileURL(f).href

async function shoot(target, html, width, height, scale = 1) {
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: scale }),
    tmp = `${target}.html`
  fs.writeFileSync(
    tmp,
    `<!doctype html><style>html,body{margin:0;overflow:hidden}svg,img{display:block}</style>${html}`,
  )
  try {
    await page.goto(url(tmp))
    await page.evaluate(() =>
      document.getAnimations().forEach((a) => {
        a.pause()
        a.currentTime = 0
      }),
    )
    await page.screenshot({ path: target, omitBackground: true })
  } finally {
    fs.rmSync(tmp)
    await page.close()
  }
  if (quant)
    try {
      execFileSync(quant, [
        '--force',
        '--skip-if-larger',
        '--strip',
        '--speed',
        '1',
        '--quality',
        '92-100',
        '--output',
        target,
        target,
      ])
    } catch {
      /* better left as it is */
    }
}
const size = (svg) =>
  svg
    .match(/viewBox="0 0 (\d+) (\d+)"/)
    .slice(1)
    .map(Number)
const jobs = []
for (const dir of ['guests', 'wedding', 'party', 'brand'])
  for (const f of fs.readdirSync(at(dir)).filter((n) => n.endsWith('.svg'))) {
    const name = f.slice(0, -4),
      svg = fs.readFileSync(at(dir, f), 'utf8')
    // Backgrounds take the size of their screen.
    if (name === 'favicon' || name === 'background') continue
    const [w, h] = size(svg)
    for (const px of name === 'icon' ? [512, 192, 32] : [w])
      jobs.push([`${dir}/${name}${name === 'icon' ? `-${px}` : ''}.png`, svg, w, h, px / w])
  }
// previews: white canvas, photos in their slots, overlay on top
const guests = ['couple', 'family', 'friends', 'kids']
const compose = (layout, overlay, who) => {
  const { width: W, height: H, numberOfPhotos: n } = layout,
    slots = layout.photos.length ? layout.photos : [{ photoId: 0, centerX: W / 2, centerY: H / 2, width: W, height: H }]
  const box = (s) => {
    const id = n > 1 && s.photoId >= n ? s.photoId - n : s.photoId
    return `<img src="${url(at('guests', `${who[id % who.length]}.png`))}" style="position:absolute;object-fit:cover;left:${s.centerX - s.width / 2}px;top:${s.centerY - s.height / 2}px;width:${s.width}px;height:${s.height}px;transform:rotate(${s.rotation || 0}rad)">`
  }
  return `<div style="position:relative;width:${W}px;height:${H}px;background:#fff;overflow:hidden">${slots.map(box).join('')}${overlay ? `<img src="${url(overlay)}" style="position:absolute;inset:0;width:${W}px;height:${H}px">` : ''}</div>`
}
const late = []
for (const dir of ['wedding', 'party'])
  for (const f of fs.readdirSync(at(dir)).filter((n) => n.endsWith('.json'))) {
    const name = f.slice(0, -5),
      l = read(at(dir, f)),
      wide = l.width > l.height
    const who = dir === 'party' ? ['friends'] : wide ? ['family'] : guests
    late.push([
      `${dir}/preview/${name}.png`,
      () => `<div style="zoom:.5">${compose(l, at(dir, `${name}.png`), who)}</div>`,
      l.width / 2,
      l.height / 2,
    ])
  }
const sheet = Array.from({ length: 10 }, (_, i) => `PhotoTemplate_${i + 1}`)
late.push([
  'templates/preview.png',
  () =>
    `<div style="zoom:.2;display:flex;flex-wrap:wrap;gap:100px;padding:100px;width:6600px;background:#ECEDF2">${sheet.map((n) => compose(read(at('templates', `${n}.json`)), '', guests)).join('')}</div>`,
  1360,
  798,
])

const run = async (list) => {
  const todo = list.filter(([t]) => t.includes(only))
  while (todo.length)
    await Promise.all(
      todo.splice(0, 6).map(async ([t, html, w, h, s]) => {
        fs.mkdirSync(path.dirname(at(t)), { recursive: true })
        await shoot(at(t), typeof html === 'string' ? html : html(), w, h, s)
      }),
    )
}
await run(jobs)
await run(late)
await browser.close()

// favicon.ico: the 32-pixel icon in an icon file
const png = fs.readFileSync(at('brand', 'icon-32.png')),
  head = Buffer.alloc(22)
head.writeUInt16LE(1, 2)
head.writeUInt16LE(1, 4)
head[6] = head[7] = 32
head.writeUInt16LE(1, 10)
head.writeUInt16LE(32, 12)
head.writeUInt32LE(png.length, 14)
head.writeUInt32LE(22, 18)
fs.writeFileSync(at('brand', 'favicon.ico'), Buffer.concat([head, png]))

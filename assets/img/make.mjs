// Draws the menu's pictures into menu_icons/ beside this script, and what photos' settings need: node assets/img/make.mjs
import { copyFileSync, writeFileSync } from 'node:fs'
import * as icons from 'lucide-react'
import { chromium } from 'playwright-core'
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { balloon, cast } from '../art/kit/people.mjs'

/** Sharp at 20 points on the densest displays. */
const SIZE = 96

/** What each settings page is about. The menu tints the shapes. */
const pictures = {
  menu_general: icons.Settings,
  menu_sessions: icons.Timer,
  menu_sessions_timeouts: icons.Hourglass,
  menu_camera: icons.Camera,
  menu_trigger_session: icons.Pointer,
  menu_privacy: icons.ShieldCheck,
  menu_ui_customisation: icons.SlidersHorizontal,

  menu_photo: icons.Images,
  menu_photo_functions: icons.Image,
  menu_photo_effects: icons.WandSparkles,
  menu_photo_ai: icons.Sparkles,
  menu_photo_overlays: icons.Layers,
  menu_photo_mosaic: icons.LayoutGrid,

  menu_video: icons.Film,
  menu_video_functions: icons.Video,
  menu_video_outputs: icons.FileVideo,
  menu_video_effects: icons.Clapperboard,
  menu_video_overlays: icons.Layers2,

  menu_tv_functions: icons.Tv,
  menu_mirrorbooth: icons.MirrorRectangular,
  menu_experience_booth: icons.PartyPopper,

  menu_print: icons.Printer,
  menu_offline_sharing: icons.Router,
  menu_device_sharing_methods: icons.Share2,
  menu_web_gallery_sharing_methods: icons.Globe,
  menu_google_drive_dropbox: icons.CloudUpload,
  menu_bluetooth_methods: icons.Bluetooth,

  menu_analytics: icons.ChartNoAxesColumn,
  menu_template_branding: icons.LayoutTemplate,
  menu_app_branding: icons.Palette,
  menu_mirrorbooth_branding: icons.Brush,
  menu_web_gallery_branding: icons.AppWindow,

  // One page under two names.
  menu_tools: icons.Wrench,
  menu_advanced_tools: icons.Wrench,
}

/** Over any background, to tell that each photo will have another one. */
const shuffled = renderToStaticMarkup(createElement(icons.Shuffle, { size: 130, strokeWidth: 1.75, color: 'white' }))
const marks = [130, 490, 850, 1210, 1570].flatMap((y, row) =>
  [0, 380, 760, 1140].map((x) => `<g transform="translate(${x - (row % 2) * 190} ${y})">${shuffled}</g>`),
)

const photoPictures = {
  // As large as a print, for guests who are cut out.
  glam_bg: { width: 1240, height: 1844, style: 'background: radial-gradient(#fcfcfc 40%, #e6e6e6)' },
  random_bg_overlay: { width: 1240, height: 1844, style: 'background: #2a205899', drawing: marks.join('') },
  // Cut out, since effects are shown before any background.
  photo_example: { width: 960, height: 1280, drawing: cast.ada({ x: 480, y: 460, s: 2.5 }) },
  // What each colour filter makes of a photo.
  photo_example_bg: {
    width: 180,
    height: 180,
    style: 'background: #f7b7a3',
    drawing:
      balloon(24, 34, 16, '#f05941') +
      balloon(154, 30, 17, '#7752fe') +
      balloon(60, 16, 11, '#f9b233') +
      balloon(118, 14, 11, '#fff') +
      cast.leo({ x: 56, y: 112, s: 0.4, extra: ['partyhat'], mouth: 'laugh' }) +
      cast.mia({ x: 126, y: 116, s: 0.4, extra: ['partyhat'], mouth: 'laugh' }),
  },
  // A photo on the mosaic's wall.
  mosaic_photo_example: {
    width: 730,
    height: 1070,
    style: 'background: #b9b2f0',
    drawing: `<circle cx="365" cy="560" r="430" fill="#d8d4ff"/>${cast.ada({ x: 365, y: 470, s: 2 })}`,
  },
  // Requests to the AI service that only describe a picture have to send one all the same.
  'effects-preview-transparent': { width: 800, height: 1024 },
  'ai-placeholder': portrait('#b9b2f0', '#d8d4ff', cast.tom),
  cartoon_placeholder: portrait('#f7b7a3', '#fac8b8', cast.lin),
  'custom-filter-preview': portrait('#a5d6c3', '#c4e6d9', cast.ivy),
}

function portrait(wall, light, draw) {
  const drawing = `<circle cx="400" cy="560" r="430" fill="${light}"/>${draw({ x: 400, y: 440, s: 1.9, mouth: 'laugh' })}`
  return { width: 800, height: 1024, style: `background: ${wall}`, drawing, type: 'jpeg' }
}

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
const page = await browser.newPage()

async function draw(name, { width, height, style = '', drawing = '', type = 'png' }) {
  await page.setViewportSize({ width, height })
  const svg = `<svg width="${width}" height="${height}">${drawing}</svg>`
  await page.setContent(`<style>body { margin: 0; ${style} } svg { display: block }</style>${svg}`)
  const options = type === 'png' ? { omitBackground: true } : { type, quality: 85 }
  const file = `${name}.${type === 'png' ? type : 'jpg'}`
  writeFileSync(new URL(file, import.meta.url), await page.screenshot(options))
}

for (const [name, icon] of Object.entries(pictures)) {
  const drawing = renderToStaticMarkup(createElement(icon, { size: SIZE, strokeWidth: 1.75 }))
  await draw(`menu_icons/${name}`, { width: SIZE, height: SIZE, drawing })
}
for (const [name, picture] of Object.entries(photoPictures)) await draw(name, picture)
await browser.close()

// What stands behind the sample guest until there is a background.
copyFileSync(
  new URL('../packs/assets_eu/bggallery/Balloons.png', import.meta.url),
  new URL('example_bg.png', import.meta.url),
)

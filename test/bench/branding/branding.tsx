// The home of an event, as guests have it and as the page of the themes shows it in small.
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { CustomAnimations } from '../../../src/branding/animations/CustomAnimations.tsx'
import { ownAnimations } from '../../../src/branding/animations/ownAnimations.ts'
import { screens } from '../../../src/branding/preview/screens.tsx'
import { UIExample } from '../../../src/branding/preview/UIExample.tsx'
import { AppThemes } from '../../../src/branding/themes/AppThemes.tsx'
import { themePages } from '../../../src/branding/themes/themePages.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { externalFiles } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'
import { followWindow } from '../../../src/ui/layout.ts'
import '../../../src/ui/look/base.css'

declare global {
  /** Milliseconds that each of many new colours takes. */
  function changeColors(): Promise<{ home: number[]; small: number[] }>
  /** Milliseconds from frame to frame. */
  function playTheme(): Promise<{ page: number; plain: number }>
  /** Settles once the page of the operator's own films plays those that it shows. */
  function playFilms(names: readonly string[]): Promise<void>
}

connect()
await openStore()
followWindow()
const event = { ...defaultPreferences, eventID: 1, showPhotoAi: true }
const root = createRoot(document.body)

const nextFrame = () => new Promise<number>(requestAnimationFrame)
const settle = () => new Promise((resolve) => setTimeout(resolve, 1000))

/** All of them differ. */
let last = 0x100000
const nextColor = () => `#${(++last).toString(16)}`

async function time(change: () => void) {
  await settle()
  const times: number[] = []
  for (let count = 0; count < 60; count++) {
    await nextFrame()
    const begun = performance.now()
    flushSync(change)
    // Has the browser lay it out.
    document.body.getBoundingClientRect()
    times.push(performance.now() - begun)
  }
  return times
}

globalThis.changeColors = async () => {
  setPreferences(event)
  root.render(<screens.home />)
  const home = await time(() => updatePreferences({ appBrandingButtonColorButton: nextColor() }))
  const draw = () => root.render(<UIExample settings={{ appBrandingButtonColorButton: nextColor() }} />)
  draw()
  return { home, small: await time(draw) }
}

async function countFrames() {
  await settle()
  const FRAMES = 120
  const begun = await nextFrame()
  for (let frame = 1; frame < FRAMES; frame++) await nextFrame()
  return ((await nextFrame()) - begun) / FRAMES
}

globalThis.playTheme = async () => {
  setPreferences({ ...event, appBrandingAppThemesLanding: 'birthday' })
  const table = themePages.app_branding_app_themes
  const pack = { ...table.pack, renew: async () => {} }
  root.render(<AppThemes pageKey="" table={{ ...table, pack }} />)
  while (!document.querySelector('nav button svg g g')) await nextFrame()
  const page = await countFrames()
  root.render(null)
  return { page, plain: await countFrames() }
}

globalThis.playFilms = async (names) => {
  const greatJobScreenMirrorboothFile = names.map((name) => `${externalFiles}/resources/${name}`)
  setPreferences({ ...event, greatJobScreenMirrorboothFile })
  root.render(<CustomAnimations pageKey="" table={ownAnimations.mirrorbooth_great_job_screen} />)
  while (!document.querySelector('video')?.currentTime) await nextFrame()
  await settle()
}

import type { ChildProcess } from 'node:child_process'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { env } from 'node:process'
import { driveChromium } from '../internet/drivenChromium.ts'
import { spawnChromium } from './chromium.ts'
import { fillDisplay, findDisplay, scaleOf } from './display.ts'
import { keepOwnWindows } from './ownWindows.ts'

/** What every window of the booth needs, in tests too. */
export const pageFlags = [
  '--autoplay-policy=no-user-gesture-required',
  // The compass, which notices when the booth turns on its spinner.
  '--enable-features=GenericSensorExtraClasses',
]

const kioskFlags = [
  '--kiosk',
  // Where there is an X server it is told how large to draw, and Chromium doesn't find a Wayland compositor by itself.
  `--ozone-platform=${env.DISPLAY ? 'x11' : 'wayland'}`,
  // A page behind another window would stop drawing, and its timers would run once a second.
  '--disable-backgrounding-occluded-windows',
  '--disable-background-timer-throttling',
  '--disable-pinch',
  '--overscroll-history-navigation=0',
  // A bar that takes room would cut the last column of the gallery.
  '--enable-features=OverlayScrollbar',
  '--remote-debugging-pipe',
  // Pages would hear that they are driven, and some refuse that.
  '--disable-blink-features=AutomationControlled',
  // The booth's cookie would be sent to any server of this machine whose page is opened.
  '--enable-features=EnablePortBoundCookies',
  // With it, web pages cut themselves off from the booth's page, which could never close their window.
  '--disable-features=CrossOriginOpenerPolicy',
]

/** What a guest must never be asked for. */
const permissions = [
  'media_stream_camera',
  'camera_pan_tilt_zoom',
  'media_stream_mic',
  'notifications',
  'window_placement',
  'popups',
  'automatic_fullscreen',
]

const BLOCK = 2

/**
 * What else web pages could ask for: devices, links of their own, what is on the screen, and to keep passwords. Chromium
 * itself would offer to translate them.
 */
const refused = {
  devices: { usb_guard: BLOCK, serial_guard: BLOCK, hid_guard: BLOCK, bluetooth_guard: BLOCK },
  others: {
    custom_handlers: { enabled: false },
    hardware: { screen_capture_enabled: false },
    credentials_enable_service: false,
    translate: { enabled: false },
  },
}

/** Shows the address on the whole screen. `moreFlags` are the operator's, and win over the booth's own. */
export async function startChromium(address: string, data: string, moreFlags: string[]): Promise<ChildProcess> {
  const { origin } = new URL(address)
  const exceptions = Object.fromEntries(permissions.map((name) => [name, { [`${origin},*`]: { setting: 1 } }]))
  const display = await findDisplay()
  const scale = readScale(moreFlags) ?? (display && scaleOf(display))
  const profile = makeProfile(join(data, 'chromium'), {
    ...refused.others,
    profile: { content_settings: { exceptions }, default_content_setting_values: refused.devices },
    browser: { window_placement: display && scale && fillDisplay(display, scale) },
    // The colours of the GTK theme, which is the profile's own.
    extensions: { theme: { system_theme: 1 } },
  })

  const ownFlags = [...pageFlags, ...kioskFlags, ...(scale ? [`${scaleFlag}${scale}`] : [])]
  const dataFolders = `${profile}:${env.XDG_DATA_DIRS || '/usr/local/share:/usr/share'}`
  const chromium = spawnChromium(profile, [...ownFlags, ...moreFlags, address], {
    detached: true,
    stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
    env: { ...env, GTK_THEME: 'Kalvion', XDG_DATA_DIRS: dataFolders },
  })
  keepOwnWindows(driveChromium(chromium))
  return chromium
}

const scaleFlag = '--force-device-scale-factor='

/** An operator may have chosen the size of all things. */
const readScale = (flags: string[]) =>
  Number(flags.findLast((flag) => flag.startsWith(scaleFlag))?.slice(scaleFlag.length)) || undefined

let inMemory = ''
const clearMemory = () => inMemory && rmSync(inMemory, { recursive: true, force: true })
process.once('exit', clearMemory)

/** The folder of a new profile: nothing in it is worth keeping, and a torn one would ask guests for permissions. */
export function makeProfile(folder: string, preferences: object) {
  clearMemory()
  try {
    rmSync(folder, { recursive: true, force: true })
    return fillProfile(folder, preferences)
  } catch {
    // The disk may be full. Behind a black screen nobody would find out.
    inMemory = mkdtempSync('/dev/shm/chromium-')
    return fillProfile(inMemory, preferences)
  }
}

function fillProfile(folder: string, preferences: object) {
  mkdirSync(join(folder, 'Default'), { recursive: true })
  writeFileSync(join(folder, 'Default/Preferences'), JSON.stringify(preferences))
  for (const toolkit of ['gtk-3.0', 'gtk-4.0']) {
    const theme = join(folder, 'themes/Kalvion', toolkit)
    mkdirSync(theme, { recursive: true })
    writeFileSync(join(theme, 'gtk.css'), night)
  }
  return folder
}

/** Until the page is drawn, its window has the theme's colour. This is the page's own, in place of a white flash. */
const night = '* { color: #fff; background-color: #2a2058 }'

// What the booth shows at example events, and what its guests get. screens.mjs keeps it for the pictures.
import { copyFile, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Locator, Page } from 'playwright-core'
import type { Event } from '../../cloud/events/event.ts'
import { examples } from '../../cloud/events/examples.ts'
import { type Booth, openBooth } from '../../test/booth.ts'
import setUpBrowser from '../../test/browser.ts'
import openClouds from '../../test/clouds.ts'
import { askByEmail, awaitResult, loadEvent } from '../../test/guests.ts'

/** Small devices: what people tap is large in the pictures. */
const sizes = {
  tablet: { width: 600, height: 960 },
  lying: { width: 960, height: 600 },
  phone: { width: 390, height: 800 },
}
/** Three pixels for each point. */
const display = { width: 2400, height: 2400 }

const font = 'node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2'

/** The settings that offer them, by the names on their buttons. */
const modes = {
  'AI Photo': 'show_photo_ai',
  Photo: 'show_photo',
  Slomo: 'show_slomo',
  GIF: 'show_burst_gif',
  Video: 'show_video',
  Boomerang: 'show_boomerang',
}
const offer = (...names: string[]) =>
  Object.fromEntries(Object.entries(modes).map(([name, setting]) => [setting, names.includes(name)]))

/** An event like one of the local services' own. */
function add(name: string, like: string, settings: Event['settings']) {
  const event = examples.get(like) as Event
  // As many modes as fit beside each other, and nobody hurries the guests.
  const common = { ...offer('Photo', 'GIF', 'Boomerang'), show_liveview: false, timeout_sharing: 300 }
  const id = 400_000 + examples.size
  examples.set(name, { ...event, id, accessKey: name, settings: { ...event.settings, ...common, ...settings } })
}

const inTheme = (name: string) => ({ app_branding_app_background_image: '', app_branding_app_themes_landing: name })

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Who is before the drawn camera changes every second since it opened, so that guests who wait have other faces. */
async function pose(page: Page, seconds: number, design = '1') {
  await button(page, 'Photo').click()
  await button(page, design).waitFor()
  await page.waitForTimeout(seconds * 1000)
  await button(page, design).click()
}

export default async function takeScreens(folder: string, only = '') {
  add('all modes', 'party', offer(...Object.keys(modes)))
  add('summer', 'party', { sharing_method_sms: true })
  add('garden', 'wedding', {})
  add('birthday', 'party', { ...inTheme('birthday'), event_name: 'Max is 40' })
  add('winter', 'party', { ...inTheme('winter_holiday'), event_name: 'Winter Ball' })
  const closers = [await openClouds(), await setUpBrowser()]

  const take = async (what: Page | Locator, name: string) => {
    await what.screenshot({ path: join(folder, `${name}.png`) })
  }
  const keep = ({ data }: Booth, file: string, name: string) =>
    copyFile(join(data, 'files/gallery', file), join(folder, `${name}.jpg`))

  /** A booth at one of the events, ready for guests. */
  async function open(event: string, size: keyof typeof sizes, speed = 1) {
    const booth = await openBooth({ display, speed })
    await booth.page.setViewportSize(sizes[size])
    await loadEvent(booth, event)
    await button(booth.page, 'Photo').waitFor()
    // Backgrounds and themes are still on their way.
    await booth.page.waitForTimeout(12_000)
    return booth
  }

  /** Guests with a finished photo go, and open its link on a device of their own. */
  async function follow({ context, page }: Booth, size: keyof typeof sizes) {
    await button(page, 'QR').click()
    const link = await page.getByRole('img', { name: /^http/ }).getAttribute('aria-label')
    await button(page, 'Close').click()
    await button(page, 'Confirm').click()
    await page.waitForTimeout(10_000)
    const own = await context.newPage()
    await own.setViewportSize(sizes[size])
    await own.goto(link as string)
    // Phones have a font that looks like it.
    const inter = `url(data:font/woff2;base64,${await readFile(font, 'base64')})`
    await own.addStyleTag({ content: `@font-face { font-family: Inter; font-weight: 100 900; src: ${inter} }` })
    await own.evaluate(() => document.fonts.ready)
    return own
  }

  async function showLook(event: string) {
    const booth = await open(event, 'phone')
    await take(booth.page, event)
    return booth
  }

  const visits: Record<string, () => Promise<Booth>> = {
    summer: () => showLook('summer'),
    garden: () => showLook('garden'),
    birthday: () => showLook('birthday'),
    winter: () => showLook('winter'),

    async modes() {
      const booth = await open('all modes', 'lying')
      for (const name of Object.keys(modes)) await take(button(booth.page, name), `mode-${name}`)
      return booth
    },

    async designs() {
      const booth = await open('garden', 'phone')
      await button(booth.page, 'Photo').click()
      await booth.page.waitForTimeout(10_000)
      await take(booth.page, 'designs')
      return booth
    },

    async strip() {
      const booth = await open('garden', 'tablet')
      await pose(booth.page, 0)
      await keep(booth, await awaitResult(booth.page), 'strip')
      return booth
    },

    async photo() {
      const booth = await open('summer', 'tablet')
      const { page } = booth
      await take(page, 'booth')
      await pose(page, 4)
      await page.waitForTimeout(2000)
      await take(page, 'countdown')
      await keep(booth, await awaitResult(page), 'photo')
      await page.waitForTimeout(1000)
      await take(page, 'sharing')
      for (const name of ['QR', 'SMS', 'Email']) await take(button(page, name), `share-${name}`)
      await take(await follow(booth, 'phone'), 'guest')
      return booth
    },

    async evening() {
      const booth = await open('summer', 'tablet', 3)
      const { page } = booth
      for (let guest = 0; guest < 12; guest++) {
        if (guest) await button(page, 'Confirm').click()
        await pose(page, guest, guest % 3 === 1 ? '2' : '1')
        await awaitResult(page)
        if (guest % 2) await askByEmail(page, 'rosa@example.com')
      }
      const gallery = await follow(booth, 'tablet')
      await gallery.getByText('See all pictures').click()
      await gallery.waitForTimeout(1500)
      await take(gallery, 'gallery')
      await page.setViewportSize(sizes.phone)
      await button(page, 'Settings').click()
      await button(page, 'Manage Uploads').click()
      await page.waitForTimeout(1500)
      await take(page, 'queue')
      return booth
    },
  }

  const waiting = Object.keys(visits).filter((name) => name.includes(only))
  const work = async () => {
    for (let name = waiting.pop(); name; name = waiting.pop()) await (await visits[name]?.())?.close()
  }
  // Few at a time: a busy machine shows what isn't finished.
  await Promise.all([work(), work(), work()])
  for (const close of closers.reverse()) await close?.()
}

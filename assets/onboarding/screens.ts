// What the booth shows at example events, as screens.mjs keeps it for the pictures.
import { copyFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Locator, Page } from 'playwright-core'
import type { Event } from '../../cloud/events/event.ts'
import { examples } from '../../cloud/events/examples.ts'
import { type Booth, openBooth } from '../../test/booth.ts'
import setUpBrowser from '../../test/browser.ts'
import openClouds from '../../test/clouds.ts'
import { askByEmail, awaitResult, loadEvent, startPhotos } from '../../test/guests.ts'

/** Small devices: what people tap is large in the pictures. */
const sizes = {
  tablet: { width: 600, height: 960 },
  lying: { width: 960, height: 600 },
  phone: { width: 390, height: 800 },
}

/** Three pixels for each point. */
const display = { width: 2400, height: 2400 }

const allModes = { show_photo_ai: true, show_slomo: true, show_video: true, show_burst_gif: true, show_boomerang: true }
/** As many as fit beside each other. */
const threeModes = { ...allModes, show_photo_ai: false, show_slomo: false, show_video: false }
const inTheme = (name: string) => ({ app_branding_app_background_image: '', app_branding_app_themes_landing: name })

/** An event that the local services offer besides their own, like one of them. */
function add(name: string, like: string, settings: Event['settings']) {
  const event = examples.get(like) as Event
  // Nobody hurries the guests.
  const common = { timeout_sharing: 300, sharing_method_sms: true, show_liveview: false }
  const id = 400_000 + examples.size
  examples.set(name, { ...event, id, accessKey: name, settings: { ...event.settings, ...common, ...settings } })
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

export default async function takeScreens(folder: string, only = '') {
  add('all modes', 'party', allModes)
  add('summer', 'party', threeModes)
  add('garden', 'wedding', threeModes)
  add('birthday', 'party', { ...threeModes, ...inTheme('birthday'), event_name: 'Max is 40' })
  add('winter', 'party', { ...threeModes, ...inTheme('winter_holiday'), event_name: 'Winter Ball' })
  const closers = [await openClouds(), await setUpBrowser()]

  const take = async (what: Page | Locator, name: string) => {
    await what.screenshot({ path: join(folder, `${name}.png`) })
  }

  /** A booth at one of the events, ready for guests. */
  async function open(event: string, size: keyof typeof sizes = 'tablet', speed = 1) {
    const booth = await openBooth({ display, speed })
    await booth.page.setViewportSize(sizes[size])
    await loadEvent(booth, event)
    await button(booth.page, 'Photo').waitFor()
    // Backgrounds and themes are still on their way.
    await booth.page.waitForTimeout(12_000)
    return booth
  }

  /** A page of the web gallery on another device. */
  async function openGallery({ context }: Booth, link: string, size: keyof typeof sizes) {
    const page = await context.newPage()
    await page.setViewportSize(sizes[size])
    await page.goto(link)
    return page
  }

  const looks = ['summer', 'garden', 'birthday', 'winter'].map((event) => async () => {
    const booth = await open(event)
    await take(booth.page, event)
    return booth
  })

  async function modes() {
    const booth = await open('all modes', 'lying')
    for (const name of ['AI Photo', 'Photo', 'Slomo', 'GIF', 'Video', 'Boomerang'])
      await take(button(booth.page, name), `mode-${name}`)
    return booth
  }

  async function designs() {
    const booth = await open('garden')
    await button(booth.page, 'Photo').click()
    await booth.page.waitForTimeout(10_000)
    await take(booth.page, 'designs')
    return booth
  }

  async function photo() {
    const booth = await open('summer')
    const { page } = booth
    await startPhotos(page, 'strip')
    await page.waitForTimeout(2000)
    await take(page, 'countdown')
    const name = await awaitResult(page)
    await page.waitForTimeout(1000)
    await take(page, 'sharing')
    await copyFile(join(booth.data, 'files/gallery', name), join(folder, 'photo.jpg'))
    for (const name of ['QR', 'SMS', 'Email']) await take(button(page, name), `share-${name}`)
    await button(page, 'QR').click()
    await page.waitForTimeout(1000)
    await take(page, 'qr')
    const link = await page.getByRole('img', { name: /^http/ }).getAttribute('aria-label')
    await button(page, 'Close').click()
    await button(page, 'Confirm').click()
    await page.waitForTimeout(10_000)
    await take(await openGallery(booth, link as string, 'phone'), 'guest')
    return booth
  }

  async function strip() {
    const booth = await open('garden')
    await startPhotos(booth.page, 'strip')
    const name = await awaitResult(booth.page)
    await copyFile(join(booth.data, 'files/gallery', name), join(folder, 'strip.jpg'))
    return booth
  }

  /** An evening with several guests, and what its operator sees of it. */
  async function evening() {
    const booth = await open('summer', 'tablet', 3)
    const { page } = booth
    for (const [place, name] of ['rosa', 'sam', 'kim', 'ben', 'eva', 'lou'].entries()) {
      await startPhotos(page, place % 3 === 1 ? 'single' : 'strip')
      await awaitResult(page)
      if (place % 2) await askByEmail(page, `${name}@example.com`)
      await button(page, 'Confirm').click()
      await button(page, 'Photo').waitFor()
    }
    await startPhotos(page, 'strip')
    await awaitResult(page)
    await button(page, 'QR').click()
    const link = await page.getByRole('img', { name: /^http/ }).getAttribute('aria-label')
    await button(page, 'Close').click()
    await button(page, 'Confirm').click()
    await button(page, 'Photo').waitFor()
    await page.waitForTimeout(5000)
    for (const size of ['tablet', 'phone'] as const) {
      const gallery = await openGallery(booth, link as string, size)
      await gallery.getByText('See all pictures').click()
      await gallery.waitForTimeout(1500)
      await take(gallery, `gallery-${size}`)
      await gallery.close()
    }
    await button(page, 'Settings').click()
    await button(page, 'Manage Uploads').click()
    for (const size of ['tablet', 'phone'] as const) {
      await page.setViewportSize(sizes[size])
      await page.waitForTimeout(1500)
      await take(page, `queue-${size}`)
      const overview = page.getByRole('button').nth(1)
      await overview.click()
      await page.waitForTimeout(1500)
      await take(page, `overview-${size}`)
      await button(page, 'Done').click()
    }
    return booth
  }

  const visits = [...looks, modes, designs, photo, strip, evening].filter(({ name }) => name.includes(only))
  // Two at a time: a busy machine takes pictures of what isn't finished.
  const work = async () => {
    for (let visit = visits.shift(); visit; visit = visits.shift())
      await visit()
        .then((booth) => booth.close())
        .catch(console.error)
  }
  await Promise.all([work(), work(), work()])
  for (const close of closers.reverse()) await close?.()
}

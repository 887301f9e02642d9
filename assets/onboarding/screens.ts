// What the booth shows at example events, as screens.mjs keeps it for the pictures.
import { join } from 'node:path'
import type { Locator, Page } from 'playwright-core'
import type { Event } from '../../cloud/events/event.ts'
import { examples } from '../../cloud/events/examples.ts'
import { type Booth, openBooth } from '../../test/booth.ts'
import setUpBrowser from '../../test/browser.ts'
import openClouds from '../../test/clouds.ts'
import { askByEmail, awaitResult, loadEvent, readNotices, startPhotos } from '../../test/guests.ts'

/** Small tablets: their buttons are large in the pictures. */
const upright = { width: 600, height: 960 }
const lying = { width: 960, height: 600 }

/** Guests get their pictures in every way that needs no device, and nobody hurries them. */
const generous = {
  timeout_sharing: 300,
  sharing_method_sms: true,
  printing_selector_none: false,
  printing_selector_print: true,
  printing_selector_print_connection_type: 'android',
}
const inTheme = (theme: string) => ({ app_branding_app_background_image: '', app_branding_app_themes_landing: theme })

const add = (name: string, like: string, settings: Event['settings']) => {
  const event = examples.get(like) as Event
  const id = 400_000 + examples.size
  examples.set(name, { ...event, id, accessKey: name, settings: { ...event.settings, ...generous, ...settings } })
}

export default async function takeScreens(folder: string) {
  add('all modes', 'party', { show_photo_ai: true })
  add('birthday', 'party', { event_name: 'Max is 40', ...inTheme('birthday') })
  add('garden', 'wedding', { show_video: true, show_boomerang: true })
  const closers = [await openClouds(), await setUpBrowser()]

  const take = async (what: Page | Locator, name: string) => {
    await what.screenshot({ path: join(folder, `${name}.png`) })
  }
  /** A booth at one of the events, ready for guests. */
  async function open(event: string, size: typeof upright, speed = 1) {
    const booth = await openBooth({ display: { width: size.width * 2, height: size.height * 2 }, speed })
    await booth.page.setViewportSize(size)
    await loadEvent(booth, event)
    await booth.page
      .getByRole('button', { name: 'Photo', exact: true })
      .waitFor()
      .catch(async (e) => {
        await take(booth.page, 'err-' + event + speed)
        throw e
      })
    await booth.page.waitForTimeout(2000)
    if (await booth.page.getByRole('button', { name: 'Understood' }).count()) await readNotices(booth.page)
    await booth.page.waitForTimeout(2000)
    return booth
  }

  const visits = [
    async () => {
      const booth = await open('all modes', lying)
      await take(booth.page, 'modes')
      const names = ['AI Photo', 'Photo', 'Slomo', 'GIF', 'Video', 'Boomerang']
      for (const name of names) await take(booth.page.getByRole('button', { name, exact: true }), `mode-${name}`)
      return booth
    },
    async () => {
      const booth = await open('birthday', upright)
      await take(booth.page, 'birthday')
      return booth
    },
    async () => {
      const booth = await open('garden', upright)
      await take(booth.page, 'wedding')
      await booth.page.getByRole('button', { name: 'Photo', exact: true }).click()
      await booth.page.waitForTimeout(4000)
      await take(booth.page, 'designs')
      return booth
    },
    async () => {
      const booth = await open('all modes', upright)
      const { page } = booth
      await take(page, 'party')
      await startPhotos(page, 'strip')
      await page.waitForTimeout(2000)
      await take(page, 'countdown')
      await awaitResult(page)
      await page.waitForTimeout(1000)
      await take(page, 'sharing')
      await page.getByRole('button', { name: 'QR' }).click()
      const link = await page.getByRole('img', { name: /^http/ }).getAttribute('aria-label')
      await page.getByRole('button', { name: 'Close' }).click()
      await takeGuest(booth, link as string)
      return booth
    },
    async () => {
      const booth = await open('all modes', upright, 3)
      const { page } = booth
      for (const name of ['rosa', 'sam', 'kim', 'ben']) {
        await startPhotos(page, 'strip')
        await awaitResult(page)
        await askByEmail(page, `${name}@example.com`)
        await page.getByRole('button', { name: 'Confirm' }).click()
        await readNotices(page)
      }
      await page.getByRole('button', { name: 'Settings' }).click()
      await page.getByRole('button', { name: 'Manage Uploads' }).click()
      await page.waitForTimeout(1000)
      await take(page, 'queue')
      return booth
    },
  ]
  /** The picture on its guest's phone, once it is there. */
  async function takeGuest({ context, page }: Booth, link: string) {
    await page.getByRole('button', { name: 'Confirm' }).click()
    const phone = await context.newPage()
    await phone.setViewportSize({ width: 390, height: 800 })
    await phone.waitForTimeout(10_000)
    await phone.goto(link)
    await phone.waitForTimeout(1000)
    await take(phone, 'guest')
  }

  const results = await Promise.allSettled(visits.map(async (visit) => (await visit()).close()))
  for (const close of closers.reverse()) await close?.()
  for (const result of results) if (result.status === 'rejected') console.error(result.reason)
}

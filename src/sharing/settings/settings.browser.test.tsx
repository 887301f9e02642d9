import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { StackView } from '../../app/StackView.tsx'
import { pass, setDate, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { buildNodes, defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { parseEventDataValue } from '../../core/tree/settingValues.ts'
import { translateIfKey } from '../../i18n/i18n.ts'
import { list, remove, write } from '../../platform/files.ts'
import { readCodesInFile } from '../../platform/workers/codes.ts'
import type { PageKey } from '../../settings/registry.ts'
import { push } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { followWindow } from '../../ui/layout.ts'

const album = '/kalvion/album/EVENT 10207'
const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
const event: Partial<Preferences> = { eventID: 10207, qzUserID: 5, userToken: 'a"b', eventAccessKey: 'key', eventData }

const row = (name: string | RegExp) => page.getByRole('button', { name })
const toggle = (name: string) => page.getByRole('switch', { name })
const sheet = page.getByRole('dialog')
const button = (name: string) => page.getByRole('button', { name, exact: true })

async function open(activePage: PageKey, settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, ...event, ...settings })
  push('SettingsPage', { activePage })
  await render(
    <>
      <StackView screens={{ ...collectScreens(), ...emptyScreens('Landingscreen', 'Main') }} />
      <NoticeBanner />
    </>,
  )
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  await remove(album)
})

test('an operator writes the text that goes out with each e-mail', async () => {
  await open('menu_device_sharing_methods')
  await row(/^Default Text/).click()
  await expect.element(sheet).toHaveTextContent('Default Text (Email)')
  await expect.element(button('Save')).toBeDisabled()
  await sheet.getByRole('textbox').fill('Your photos\nfrom tonight')
  await button('Save').click()
  await expect.element(row(/^Default Text/)).toHaveTextContent('Your photos')
  expect(readPreferences().sharingMethodEmailBody).toBe('Your photos\nfrom tonight')
})

test('without a settings tree nothing is missing, and consent texts show with the consent', async () => {
  await open('menu_device_sharing_methods', { eventData: null, sharingMethodSmsText: 'Look!' })
  await expect.element(row(/^Text message/)).toHaveTextContent('Look!')
  await expect.element(toggle('In-Session Consent')).toBeVisible()
  await expect.element(row(/^GDPR description text/)).toBeVisible()
  await expect.element(toggle('Disable Uploads to Web')).not.toBeInTheDocument()
  await toggle('Show Disclaimer in all Functions').click()
  await expect.element(toggle('Disable Uploads to Web')).toBeVisible()
})

test('subject and message of the gallery’s e-mail are changed together, and may be empty', async () => {
  await open('menu_web_gallery_sharing_methods')
  await row(/^Add Web Gallery Email/).click()
  await sheet.getByRole('textbox', { name: 'Web Gallery Email Message' }).fill('See [Link]')
  await button('Save').click()
  const sent = () =>
    listNodes(readPreferences().eventData ?? [])
      .filter(({ key }) => key?.startsWith('webgallery_email_'))
      .map(({ value }) => value)
  await expect.poll(sent).toEqual([null, 'See [Link]'])
})

test('the code for web sites is copied, whatever the event’s address holds', async () => {
  // The pages of all tests share one clipboard: what it holds later may be another's.
  const copy = vi.spyOn(navigator.clipboard, 'writeText')
  await open('menu_web_gallery_sharing_methods')
  await row(/^Embed Gallery/).click()
  await button('Copy code').click()
  await expect.element(page.getByText('The code is copied.')).toBeVisible()
  const [[code = ''] = []] = copy.mock.calls
  expect(code).toMatch(/^<iframe src="[^"]+a%22b\?uid=\w{32}"><\/iframe>$/)
})

test('the gallery’s code is saved as a picture, and an operator learns when it isn’t', async () => {
  await open('menu_web_gallery_sharing_methods')
  await row(/^Generate QR Code/).click()
  const link = page.getByRole('img', { name: /\/public\/key\?next=10207$/ })
  await expect.element(link).toBeVisible()

  setSpeed(0)
  await write(album, 'no folder')
  await button('Save to Gallery').click()
  await expect.element(page.getByText('An error has occurred')).toBeVisible()

  await remove(album)
  await pass(1000)
  setDate('2025-03-05T14:07:09.042')
  await button('Save to Gallery').click()
  await expect.element(page.getByText('QR code saved to your device')).toBeVisible()
  const [picture] = (await list(album)) ?? []
  expect(picture?.name).toBe('qr-station-20250305140709.042.png')
  expect(await readCodesInFile(picture?.path ?? '')).toEqual([
    { type: 'qr', value: link.element().getAttribute('aria-label') },
  ])
})

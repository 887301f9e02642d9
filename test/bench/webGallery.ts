// The event's gallery on a guest's phone that opens it for the first time.
import { readFile } from 'node:fs/promises'
import { basename } from 'node:path'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { runFFmpeg } from '../../cloud/ffmpeg.ts'
import { type Booth, openBooth } from '../booth.ts'
import { measured, ROUNDS, untilDrawn } from '../measured.ts'
import { storeFile } from '../storage.ts'

const PICTURES = 200
/** What each round adds: nobody has loaded them yet. */
const NEW = 12
/** 1.5 Mbit/s, in bytes. */
const slowLine = { offline: false, latency: 100, downloadThroughput: 187_500, uploadThroughput: 187_500 }

const everything: Record<string, string> = {
  tab_text_header_display_gallery: 'true',
  tab_text_header_style: 'Caveat',
  tab_text_sub_header_display_gallery: 'true',
  tab_text_sub_header_style: 'Raleway',
  tab_text_content_base_style: 'Montserrat',
  tab_text_content_base_background_color: '#FFFCF7',
  tab_text_button_style: 'Oswald',
  tab_layout_spacing: 'large',
  tab_social_custom_text: 'More from the day:',
  tab_social_web_link: 'https://example.com',
  tab_custom_css_global_code: '.sign { letter-spacing: 1px }',
}
const files = {
  tab_logo_logo_upload: 'assets/art/wedding/logo.png',
  tab_logo_favicon: 'assets/art/wedding/logo.png',
  tab_background_upload_background: 'assets/art/guests/friends.png',
  tab_social_web_icon: 'assets/art/wedding/logo.png',
}

export default measured(
  {
    "A gallery in the event's own look shows its first pictures": ['A plain one shows its first pictures', 1.3],
    'A plain one shows its first pictures': undefined,
    'On a slow line it shows the first of new pictures': 2000,
  },
  async (note) => {
    const booth = await openBooth({ open: false })
    const picture = await paintThumbnail()
    let session = 1
    const storePictures = async (count: number) => {
      for (const last = session + count; session < last; session++)
        await storeFile(booth, testEvent.id, `${session}-20260912-${200_000 + session}.000-photo-4x6.jpg`, picture)
    }
    await storePictures(PICTURES)
    const settings = `${booth.cloud.address}/events/settings/${testEvent.id}`
    for (let round = 0; round < ROUNDS; round++) {
      await fetch(`${settings}/example`, { method: 'POST' })
      note('A plain one shows its first pictures', await openGallery(booth))
      await fetch(settings, { method: 'POST', body: await describeLook() })
      note("A gallery in the event's own look shows its first pictures", await openGallery(booth))
      await fetch(`${settings}/example`, { method: 'POST' })
      await storePictures(NEW)
      note('On a slow line it shows the first of new pictures', await openGallery(booth, slowLine))
    }
    await booth.close()
  },
)

/** As large and as heavy as those of photos with real guests. */
async function paintThumbnail() {
  const guests = await readFile('assets/art/guests/friends.png')
  const thumbnail = await runFFmpeg('format=rgb24,crop=724:1080,scale=413:615,noise=alls=3', 'png', guests)
  if (!thumbnail) throw new Error('There is no thumbnail')
  return thumbnail
}

async function describeLook() {
  const form = new FormData()
  for (const [key, value] of Object.entries(everything)) form.append(key, value)
  for (const [key, path] of Object.entries(files)) form.append(key, new File([await readFile(path)], basename(path)))
  return form
}

async function openGallery({ cloud, context }: Booth, line?: typeof slowLine) {
  const phone = await context.browser()?.newContext({ viewport: { width: 390, height: 844 }, isMobile: true })
  if (!phone) throw new Error('There is no browser')
  const page = await phone.newPage()
  await page.goto(`${cloud.address}/webgallery/`)
  if (line) await (await phone.newCDPSession(page)).send('Network.emulateNetworkConditions', line)
  await page.getByRole('link', { name: String(testEvent.settings.event_name) }).click()
  const time = await untilDrawn(page, '.wall img')
  await phone.close()
  return time
}

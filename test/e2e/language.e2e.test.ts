// An operator sets up an evening in another language than the event's.
import { beforeEach, expect, test } from 'vitest'
import spanish from '../../assets/texts/es.json'
import { type Booth, openBooth } from '../booth.ts'
import { loadEvent, lookFirst, tapButtons, tapRow } from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

/** The button says its name in the language of the booth. */
const settings = new RegExp(`^(Settings|${spanish.MENU_SETTINGS})$`)

test('a backend that refuses Spanish and comes back leaves no English rows, and disturbs nobody who types', async () => {
  const { cloud } = booth
  await loadEvent(booth, 'ordinary')
  await tapButtons(booth.page, settings, 'General')
  await cloud.fail('events', { status: 403 })
  await tapRow(booth.page, 'Select Language')
  await tapButtons(booth.page, 'Español', 'Done')
  await booth.page.getByRole('button', { name: spanish.MENU_OPTION_PHOTO, exact: true }).waitFor()

  // A page that starts anew knows of it, too.
  await booth.page.close()
  const page = await booth.openPage()
  await tapButtons(page, settings, 'General')
  await tapRow(page, 'Event Name')
  const name = page.getByRole('textbox')
  await name.fill('Cena de empresa ')
  await cloud.mend('events')
  await page.getByText(spanish.SETTINGS_EVENT_DETAILS, { exact: true }).waitFor()
  expect(await name.inputValue()).toBe('Cena de empresa ')
  await lookFirst(page)
  await tapButtons(page, spanish.BTN_DONE)
  await page.getByRole('button', { name: new RegExp(`^${spanish.SETTINGS_NAME_OF_EVENT}.*Cena de empresa$`) }).waitFor()
  await page.getByText('Estados Unidos').waitFor()
})

// Two booths at one event: what somebody changes on one of them holds for both, and at the backend.
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from './booth.ts'
import { loadEvent } from './guests.ts'

let booths: [Booth, Booth]

const settingOf = ({ page }: Booth, name: string) => page.getByRole('switch', { name })
const isOn = (booth: Booth, name: string) => settingOf(booth, name).getAttribute('aria-checked')

async function openSessions({ page }: Booth) {
  await page.getByRole('button', { name: 'Settings', exact: true }).tap()
  await page.getByRole('button', { name: 'Sessions', exact: true }).tap()
}

/** The event as the next booth will get it. */
async function loadAgain({ page }: Booth) {
  await page.getByRole('button', { name: 'Back' }).tap()
  await page.getByRole('button', { name: 'Refresh Event' }).tap()
}

beforeEach(async () => {
  const one = await openBooth()
  const other = await openBooth({ services: one.cloud.address })
  booths = [one, other]
  await Promise.all(
    booths.map(async (booth) => {
      await loadEvent(booth, 'ordinary')
      await openSessions(booth)
    }),
  )
  return async () => void (await Promise.all(booths.map((booth) => booth.close())))
})

test('each booth shows at once what was changed on the other', async () => {
  const [one, other] = booths
  await settingOf(one, 'Beep sounds').tap()
  await expect.poll(() => isOn(other, 'Beep sounds'), { timeout: 3000 }).toBe('true')
})

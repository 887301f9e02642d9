// Two booths at one event: what somebody changes on one of them holds for both, and at the backend.
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { loadEvent, lookFirst } from '../guests.ts'

let booths: [Booth, Booth]

const settingOf = ({ page }: Booth, name: string) => page.getByRole('switch', { name })
const isOn = (booth: Booth, name: string) => settingOf(booth, name).getAttribute('aria-checked')

async function openSessions({ page }: Booth) {
  await page.getByRole('button', { name: 'Settings', exact: true }).tap()
  await page.getByRole('button', { name: 'Sessions', exact: true }).tap()
}

/** Fetches the event as it is at the backend. */
async function refresh(booth: Booth) {
  const { page } = booth
  await page.getByRole('button', { name: 'Back' }).tap()
  await lookFirst(page)
  await page.getByRole('button', { name: 'Settings', exact: true }).tap()
  await page.getByRole('button', { name: 'Refresh Event' }).tap()
  await page.getByRole('button', { name: 'Confirm to Refresh' }).tap()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  await openSessions(booth)
}

beforeEach(async () => {
  const one = await openBooth({ speed: 4 })
  const other = await openBooth({ speed: 4, services: one.cloud.address })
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
  for (const [from, to, name] of [
    [one, other, 'Beep sounds'],
    [other, one, 'Early Sharing'],
  ] as const) {
    await settingOf(from, name).tap()
    await expect.poll(() => isOn(to, name), { timeout: 3000 }).toBe('true')
  }
})

test('a booth whose host was away shows what was changed on the other meanwhile', async () => {
  const [one, other] = booths
  await one.killHost()
  await settingOf(other, 'Beep sounds').tap()
  await expect.poll(() => isOn(other, 'Beep sounds')).toBe('true')
  await one.startHost()
  await one.page.getByRole('button', { name: 'Settings', exact: true }).waitFor()
  await openSessions(one)
  await expect.poll(() => isOn(one, 'Beep sounds')).toBe('true')
})

test('changes on both at the same moment are all kept, also while the backend is slow and a host is killed', async () => {
  const [one, other] = booths
  await one.cloud.fail('events', { delay: 2000, only: 'POST' })
  await Promise.all([settingOf(one, 'Beep sounds').tap(), settingOf(other, 'Early Sharing').tap()])
  await one.killHost()
  await one.startHost()
  await one.page.getByRole('button', { name: 'Settings', exact: true }).waitFor()
  await openSessions(one)
  expect(await isOn(one, 'Beep sounds')).toBe('true')

  await one.cloud.mend('events')
  for (const booth of booths) {
    await refresh(booth)
    expect([await isOn(booth, 'Beep sounds'), await isOn(booth, 'Early Sharing')]).toEqual(['true', 'true'])
  }
})

// An evening on which host and page are killed while guests take their photos and ask for them, and services fail meanwhile.
// No finished photo, no accepted message and no setting may be lost, nobody may get another guest's photo, and the print box
// prints on.
import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { beforeEach, expect, test } from 'vitest'
import type { Failure } from '../../cloud/failures.ts'
import { type Booth, openBooth } from '../booth.ts'
import { plugInPrintBox } from '../devices/printBox.ts'
import {
  askByEmail,
  awaitResult,
  enterAddress,
  loadEvent,
  lookFirst,
  openLink,
  readOutbox,
  startPhotos,
  tapRow,
} from '../guests.ts'

/** What kills hit, with the real milliseconds that each part of a visit takes. The most telling ones come first. */
const parts = [
  { part: 'photos', lasts: 3500, design: 'strip' },
  { part: 'sharing', lasts: 1400, design: 'single' },
  { part: 'upload', lasts: 600, design: 'single' },
  { part: 'processing', lasts: 150, design: 'single' },
  { part: 'thanks', lasts: 1400, design: 'single' },
] as const

const kills = Array.from({ length: Number(process.env.KILLS ?? 5) }, (_, index) => {
  const { lasts, ...target } = parts[index % parts.length] as (typeof parts)[number]
  // Spread evenly, and the same in every run.
  return { ...target, victim: index % 2 ? 'host' : 'page', after: (((index + 1) * 0.618) % 1) * lasts }
})

/** What a service does while a guest is there. The last ones take minutes: only a long run gets that far. */
const faults: [service: string, fault: Failure][] = [
  ['email', { torn: true, afterwards: true, only: 'POST', times: 1 }],
  ['storage', { status: 503, only: 'PUT', times: 3 }],
  ['email', { status: 500, only: 'POST', times: 2 }],
  ['probe', { status: 500, times: 3 }],
  ['email', { delay: 3000, only: 'POST', times: 1 }],
  ['links', { silent: true, times: 1 }],
  ['storage', { torn: true, times: 3 }],
  ['email', { silent: true, afterwards: true, only: 'POST', times: 1 }],
]

/** What the backend does when an operator changes a setting. */
const refusals: Failure[] = [{}, { torn: true, only: 'POST' }, { status: 503, only: 'POST' }]

type Guest = { address: string; design: 'strip' | 'single'; photo?: string; accepted?: boolean }

let booth: Booth
let box: Awaited<ReturnType<typeof plugInPrintBox>>

beforeEach(async () => {
  box = await plugInPrintBox()
  booth = await openBooth({ speed: 4, settings: { QUENVAR_PORT: String(box.port) } })
  return async () => {
    await booth.close()
    await box.unplug()
  }
})

/** An operator has each photo printed. */
async function connectPrintBox({ page }: Booth) {
  await tapRow(page, 'Settings')
  await tapRow(page, 'Printer')
  await page.getByRole('tab', { name: 'Quenvar' }).click()
  await enterAddress(page)
  await page.getByRole('switch', { name: /^Auto Print/ }).click()
  await tapRow(page, 'Back')
}

test('a kill loses no photo, no message, no setting and no printer', {
  timeout: 600_000 + kills.length * 60_000,
}, async () => {
  await loadEvent(booth, 'wedding')
  await connectPrintBox(booth)
  const guests: Guest[] = []
  for (const { design, part, victim, after } of kills) {
    const [service, fault] = faults[guests.length % faults.length] as (typeof faults)[number]
    await booth.cloud.fail(service, fault)
    const guest = { address: `${guests.length}@a.io`, design }
    guests.push(guest)
    let killed: Promise<void> | undefined
    try {
      for await (const begun of visitBooth(guest)) if (begun === part) killed = wait(after).then(() => kill(victim))
    } catch (error) {
      // A visit that hangs is what went wrong, and not that its booth closes then.
      killed?.catch(() => {})
      // Only a page takes its guest's visit with it.
      if (victim === 'host' || !killed) throw error
    }
    await killed
    await booth.cloud.fail('events', refusals[guests.length % refusals.length] as Failure)
    await switchBeeps()
    await booth.cloud.mend('events')
  }

  const hasBeeps = kills.length % 2 === 0
  await tapRow(booth.page, 'Settings')
  await tapRow(booth.page, 'Refresh Event')
  await tapRow(booth.page, 'Confirm to Refresh')
  await booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  expect(await switchBeeps()).toBe(!hasBeeps)

  await expect.poll(() => box.guests).toBe(1)
  const printed = box.prints.length
  await startPhotos(booth.page, 'single')
  await awaitResult(booth.page)
  await expect.poll(() => box.prints.length).toBeGreaterThan(printed)

  const accepted = guests.filter((guest) => guest.accepted).map(({ address }) => address)
  expect(accepted.length).toBeGreaterThan(0)
  const addresses = async () => (await readOutbox(booth)).map(({ to }) => to)
  // Nobody comes any more. What has failed is tried again after a minute, or after several.
  await expect.poll(addresses, { timeout: 300_000 }).toEqual(expect.arrayContaining(accepted))

  // A message goes out again only when its answer was lost: that takes a kill in the very moment, or a torn line.
  const sent = await addresses()
  const lost = kills.filter((_, index) => faults[index % faults.length]?.[1].afterwards).length
  expect(sent.length - new Set(sent).size).toBeLessThanOrEqual(lost + Math.ceil(kills.length / 10))

  const gallery = join(booth.data, 'files/gallery')
  for (const message of await readOutbox(booth)) {
    const { name, content } = await openLink(message)
    expect(name).toBe(guests.find(({ address }) => address === message.to)?.photo)
    expect(content.equals(await readFile(join(gallery, name)))).toBe(true)
  }
  // Also those that no guest got to see.
  const photos = (await readdir(gallery)).filter((name) => name.endsWith('.jpg'))
  await expect.poll(() => findMissing(photos), { timeout: 300_000 }).toEqual([])
})

/** A guest's whole visit. Answers each part as it begins. */
async function* visitBooth(guest: Guest): AsyncGenerator<(typeof parts)[number]['part']> {
  const { page } = booth
  await startPhotos(page, guest.design)
  yield 'photos'
  await page.locator('[data-route=Process]').waitFor({ state: 'attached' })
  yield 'processing'
  guest.photo = await awaitResult(page)
  yield 'sharing'
  await askByEmail(page, guest.address)
  guest.accepted = true
  await page.getByRole('button', { name: 'Confirm' }).click()
  yield 'thanks'
  await page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  yield 'upload'
}

/** Answers how the setting is then. */
async function switchBeeps() {
  const { page } = booth
  await tapRow(page, 'Settings')
  await tapRow(page, 'Sessions')
  const beeps = page.getByRole('switch', { name: 'Beep sounds' })
  await beeps.click()
  await lookFirst(page)
  const isOn = (await beeps.getAttribute('aria-checked')) === 'true'
  await tapRow(page, 'Back')
  await lookFirst(page)
  return isOn
}

async function kill(victim: string) {
  if (victim === 'page') {
    await booth.crashPage()
    await booth.openPage()
    return
  }
  const { page } = booth
  await page.evaluate(() => Object.assign(window, { old: true }))
  await booth.killHost()
  await booth.startHost()
  // As soon as the guest has gone, the page starts afresh.
  await page.waitForFunction(() => !('old' in window))
}

/** The photos that the event's gallery on the web doesn't show. */
async function findMissing(photos: string[]) {
  const galleries = await (await fetch(`${booth.cloud.address}/webgallery/`)).text()
  const [address = ''] = /(?<=href=")[^"]+(?=">Emma)/.exec(galleries) ?? []
  const gallery = await (await fetch(address.replaceAll('&amp;', '&'))).text()
  return photos.filter((photo) => !gallery.includes(encodeURIComponent(photo)))
}

// A display beside the booth is plugged in and out, moved and switched, while the booth goes on.
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import ordinary from '../../cloud/events/examples/ordinary.ts'
import { loadEvent } from '../guests.ts'
import { openTelevisionBooth, type TelevisionBooth } from '../television.ts'

let television: TelevisionBooth

const chooseMode = (mode: string) =>
  television.booth.cloud.changeSettings(
    ordinary.id,
    Object.fromEntries(['no_tv', 'slideshow'].map((name) => [`tv_functions_${name}`, String(name === mode)])),
  )

const showsBooth = (screen: Page) => screen.locator('body > div > :not([hidden])').isVisible()
const placeOf = (screen: Page) => screen.evaluate(() => [screenX, screenY, innerWidth, innerHeight])

beforeEach(async () => {
  television = await openTelevisionBooth()
  await chooseMode('slideshow')
  await loadEvent(television.booth, 'ordinary')
  await television.booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  return television.close
})

test('a second display shows the television, each time it is there', async () => {
  const { plugIn, opens } = television
  for (let time = 1; time <= 2; time++) {
    const opened = opens()
    const { unplug } = await plugIn()
    const screen = await opened
    await expect.poll(() => placeOf(screen)).toEqual([800, 0, 1920, 1080])
    await expect.poll(() => showsBooth(screen)).toBe(true)
    await Promise.all([screen.waitForEvent('close'), unplug()])
  }
})

test('a new load of the page keeps the television, unless its display has gone meanwhile', async () => {
  const { booth, plugIn, opens } = television
  const opened = opens()
  const { unplug } = await plugIn()
  const screen = await opened
  await expect.poll(() => showsBooth(screen)).toBe(true)
  await screen.evaluate(() => document.body.firstElementChild?.setAttribute('data-before', ''))
  await booth.page.reload()
  await screen.locator('body > :not([data-before]) > div').waitFor()

  const closed = screen.waitForEvent('close')
  await booth.page.goto('about:blank')
  await unplug()
  await booth.page.goBack()
  await closed
})

test('the television follows its display, and leaves one that only mirrors the booth', async () => {
  const { plugIn, opens } = television
  let opened = opens()
  const { move } = await plugIn()
  const first = await opened
  await expect.poll(() => showsBooth(first)).toBe(true)

  opened = opens()
  await move({ left: -1920 })
  const second = await opened
  await expect.poll(() => placeOf(second)).toEqual([-1920, 0, 1920, 1080])
  expect(first.isClosed()).toBe(true)

  await Promise.all([second.waitForEvent('close'), move({ left: 0 })])
  opened = opens()
  await move({ left: 800 })
  const third = await opened
  await expect.poll(() => showsBooth(third)).toBe(true)
})

test('a television that is switched off stays dark, whatever is plugged in, until it is on again', async () => {
  const { booth, plugIn, opens } = television
  let opened = opens()
  await plugIn()
  const screen = await opened
  await Promise.all([screen.waitForEvent('close'), chooseMode('no_tv')])
  const pages = booth.context.pages().length
  await plugIn({ left: 2720, top: 0, width: 1280, height: 720 })
  await booth.page.waitForTimeout(1500)
  expect(booth.context.pages()).toHaveLength(pages)

  opened = opens()
  await chooseMode('slideshow')
  const next = await opened
  await expect.poll(() => placeOf(next)).toEqual([2720, 0, 1280, 720])
})

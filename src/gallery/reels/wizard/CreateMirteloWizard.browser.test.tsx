/*
 * Runs the wizard in a real browser page, from choosing a look to the finished order. The setup
 * loads the example event, stores looks on the device, and puts three photos into the gallery
 * together with queue entries that say they are uploaded. The first test then walks through all
 * three steps, lets one order fail and sends a second, and compares the form that arrived. The
 * second test holds a finger on a look.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { cleanup, render } from 'vitest-browser-react'
import testEvent from '../../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../../activation/loadEvent.ts'
import { sleep } from '../../../core/clock.ts'
import { SharingAction } from '../../../core/enums.ts'
import { callBackend, mainBackend } from '../../../core/internet/backend.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { MMKV_MIRTELO_USED, MMKV_PENDING_MIRTELO, MMKV_QUEUE } from '../../../core/storageKeys.ts'
import { readJson, storageGet, writeJson } from '../../../core/store.ts'
import { copy, copyAsset, externalCache, externalFiles, listNames, write } from '../../../platform/files.ts'
import { newRequest } from '../../../queue/records.ts'
import { getEntries, getRoute, push } from '../../../shell/navigation.ts'
import { chooseFile } from '../../../test/chooseFile.ts'
import { cloud } from '../../../test/cloud.ts'
import { makeClip } from '../../../test/films.ts'
import { moveFingers } from '../../../test/finger.ts'
import type { MirteloTemplateRecord } from '../records.ts'
import { CreateMirteloWizard } from './CreateMirteloWizard.tsx'

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

/**
 * The names run backwards in time: `photos[0]` ends its clock time in 3 and `photos[2]` in 1. The
 * positions used below refer to this list.
 */
const photos = [3, 2, 1].map((second) => `1-20260912-20000${second}.000-photo-4x6.jpg`)

beforeEach(async () => {
  const { id: eventID, accessKey } = testEvent
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey, demo: false })).toBe(true)
  await storeLooks()
  // Both flags are set so that the photos count as online. With a request that is still waiting,
  // `selectUploaded` would leave them out and step 2 would have no tiles to tap.
  const upload = { ...newRequest({ action: SharingAction.aws }), uploaded: true, finished: true }
  for (const name of photos) await copyAsset('img/photo_example.png', `${externalFiles}/gallery/${name}`)
  // `path` holds the bare file name, because `selectUploaded` compares it with the name of a
  // gallery file and not with its full path.
  const queue = photos.map((path) => ({ path, insertTime: 0, sharing: [upload] }))
  writeJson(MMKV_QUEUE, queue)
  await cloud.forget('events')
  // The route is pushed although the wizard is rendered directly below. It gives `goBack` a page
  // to leave, which the first test checks at its end by expecting `Main`.
  push('SettingsPage', { activePage: 'mirtelo_create_new', template: 'Landscape' })
  await page.viewport(800, 1200)
  await render(
    <div style={{ position: 'relative', height: '100vh' }}>
      <CreateMirteloWizard pageKey="mirtelo_create_new" template="Landscape" />
    </div>,
  )
})

/** The backend takes seconds to film each of them. */
async function storeLooks() {
  const { env, eventToken } = readPreferences()
  const backend = { env: mainBackend(env), eventToken }
  const answer = await callBackend(backend, ['mirtelo'], { query: { size: 'Landscape' } })
  // One silent clip of a second stands in as the film of every look, copied under each record's
  // name next to its JSON.
  const clip = await makeClip('look.mp4', { seconds: 1, isHeard: false })
  for (const record of answer.json<MirteloTemplateRecord[]>() ?? []) {
    const place = `${externalFiles}/mirtelo/templates/landscape/${record.name}`
    await copy(clip, `${place}.mp4`)
    await write(`${place}.json`, JSON.stringify(record))
  }
}

async function drawLogo() {
  const canvas = new OffscreenCanvas(40, 40)
  canvas.getContext('2d')?.fillRect(0, 0, 20, 20)
  return new File([await canvas.convertToBlob()], 'our logo.png', { type: 'image/png' })
}

test('a reel is ordered as the operator wants it, also after the backend has refused it', async () => {
  await button(/Garden party 1/).click()
  await button('Use selected template').click()
  for (const name of photos) await button(name).click()
  const chosen = () =>
    button(/^Move: /)
      .elements()
      .map((tile) => tile.ariaLabel)
  // The photos were tapped in the order 0, 1, 2, so this grabs the last tile. The step to -30
  // exceeds the 20 points at which a drag begins, and the way to -185 carries the tile to the
  // front, which gives 2, 0, 1.
  const drop = await moveFingers(button(`Move: ${photos[2]}`), [[0, 0]], [[-30, 0]], [[-184, 0]], [[-185, 0]])
  await drop()
  await expect.poll(chosen).toEqual([2, 0, 1].map((position) => `Move: ${photos[position]}`))
  await button('Confirm').click()

  await page.getByRole('textbox', { name: 'Text 2' }).fill('See "you" <soon>')
  chooseFile(await drawLogo())
  await button('Select file').first().click()
  await expect.element(button('our logo.png')).toBeVisible()
  await cloud.fail('events', { status: 500, only: 'POST', times: 1 })
  await button('Create Mirtelo').click()
  // Options 1 and 4 of this look stay unanswered, so the wizard asks before it orders. This
  // confirms that question; the earlier tap on a button of the same name left step 2.
  await button('Confirm').click()
  await expect.element(page.getByText('There was an error creating this reel.')).toBeVisible()
  await button('OK').click()
  // A refused order must leave nothing pending behind.
  expect(storageGet(MMKV_PENDING_MIRTELO)).toBeUndefined()

  // Until then the page takes no new order.
  await sleep(1000)
  await button('Create Mirtelo').click()
  await button('Confirm').click()
  await expect.element(page.getByText('All done!')).toBeVisible()
  // The first POST is the one that was made to fail, so the second is taken.
  const [, order] = (await cloud.calls('events')).filter(({ method }) => method === 'POST')
  // Fields 4 to 10 have no photo. The look does ask for option 4, which therefore goes out as
  // empty text, while the options it doesn't have go out as the word `null`.
  const empty = Object.fromEntries(
    [4, 5, 6, 7, 8, 9, 10].flatMap((field) => [
      [`media${field}`, ''],
      [`option${field}`, field === 4 ? '' : 'null'],
    ]),
  )
  expect(order?.body).toEqual({
    id_catalog: '1',
    id_event: String(testEvent.id),
    size: 'landscape',
    // The log hides what it says.
    token: expect.any(String),
    media1: photos[2],
    option1: '',
    media2: photos[0],
    option2: 'See "you" <soon>',
    media3: photos[1],
    option3: { name: expect.stringMatching(/^mirtelo_\d+_image\.png$/), type: 'image/png', size: expect.any(Number) },
    ...empty,
  })
  expect(readJson(MMKV_PENDING_MIRTELO)).toHaveLength(1)
  expect(storageGet(MMKV_MIRTELO_USED)).toBe('true')

  await button('OK').click()
  expect(getRoute()).toBe('Main')
  expect(await listNames(`${externalCache}/picked`)).toHaveLength(1)
  // Going back changed only the route, as the wizard was rendered directly. Its copy of the logo
  // therefore still exists until this unmounts the wizard.
  await cleanup()
  await expect.poll(() => listNames(`${externalCache}/picked`)).toEqual([])
})

test('a finger that stays on a look plays it, and chooses nothing', async () => {
  // The finger goes down and isn't moved. The returned function lifts it, which happens only after
  // the film has opened.
  const lift = await moveFingers(button(/Garden party 1/), [[0, 0]])
  await expect
    .poll(() => getEntries().at(-1))
    .toMatchObject({
      name: 'VideoModal',
      params: { videoPath: expect.stringContaining('Garden party 1.mp4') },
    })
  await lift()
  await expect.element(button('Use selected template')).toBeDisabled()
})

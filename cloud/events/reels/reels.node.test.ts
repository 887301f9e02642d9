/*
 * Runs the whole cloud on a temporary data folder and speaks to it over HTTP as a booth does: it
 * orders reels, polls the list until they are made or have failed, and fetches the films. The
 * tests share one server and one token. The first test replaces the server, so requests read its
 * address anew each time.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import '../../../test/noLowPriority.ts'
import { drawColor, readColors } from '../../../test/plainPictures.ts'
import { eventFolder, putObject } from '../../../test/storage.ts'
import { controlCloud } from '../../client.ts'
import { startCloud } from '../../server.ts'
import { account } from '../event.ts'
import { formats } from './film/makeReel.ts'

const EVENT = 300102
const headers = { authorization: '' }

let data: string
let cloud: Awaited<ReturnType<typeof startCloud>>

// The token comes from the test event's own code: its key opens the event, and the answer holds
// the token that later calls send. Vitest runs the returned function after the last test.
beforeAll(async () => {
  data = await mkdtemp(join(tmpdir(), 'reels-'))
  cloud = await startCloud({ data })
  const codes = (await (await fetch(`${cloud.address}/events/codes`)).json()) as { testEvent: string }
  const loaded = await fetch(`${cloud.address}/events/prod/events/qr?i=${EVENT}&t=${JSON.parse(codes.testEvent).key}`)
  headers.authorization = `Bearer ${((await loaded.json()) as { token: string }).token}`
  return async () => {
    await cloud.stop()
    await rm(data, { recursive: true })
  }
})

const call = (path: string, options?: RequestInit) =>
  fetch(`${cloud.address}/events/prod/mirtelo${path}`, { headers, ...options })

/** With all fields, as booths send it. */
function order(changed: Record<string, string | File>) {
  const form = new FormData()
  const start = { id_catalog: '2', id_event: `${EVENT}`, size: 'square', token: account.token }
  const fields = Array.from({ length: 10 }, (_, index) => [
    [`media${index + 1}`, ''],
    [`option${index + 1}`, 'null'],
  ])
  // Later entries win: the changes replace the empty fields and the defaults. The word "null" in a
  // file's field counts as no file, since only a File is read as a logo or song.
  const all: typeof changed = { ...start, ...Object.fromEntries(fields.flat()), ...changed }
  for (const [name, value] of Object.entries(all)) form.set(name, value as string)
  return call('', { method: 'POST', body: form })
}

test('a reel shows the media in the order of its form, also when the services end before it is made', async () => {
  // Red is stored first but ordered last, so that the film's order can only come from the form.
  for (const name of ['red', 'blue'] as const) {
    await putObject({ cloud: controlCloud(cloud.address) }, `${eventFolder(EVENT)}/${name}.jpg`, drawColor(name))
  }
  // Markup, a percent sequence, an emoji and a control character. The card drops the last two and
  // must escape the rest, or its drawing would break.
  const title = '</text> & "%{n}" 🎉\u0001'
  const media = { media1: 'blue.jpg', media2: 'deleted.jpg', media3: 'red.jpg' }
  const ordered = await order({ ...media, option1: title })
  const { reel } = (await ordered.json()) as { reel: string }
  // The same data folder is opened again, so the order has to survive in its file.
  await cloud.stop()
  cloud = await startCloud({ data })

  const findFile = async () => {
    const reels = (await (await call(`/${account.token}/${EVENT}`)).json()) as { id: string; file: string }[]
    // Undefined while the reel waits, and also when it failed, as failed ones are listed without a
    // file. The poll goes on in both cases.
    return reels.find(({ id }) => id === reel)?.file
  }
  await expect.poll(findFile, { timeout: 120_000 }).toMatch(/\/Dance%20floor%20Square%20\d-\w{12}\.mp4$/)
  const file = String(await findFile())
  expect((await fetch(file, { headers: { range: 'bytes=0-9' } })).status).toBe(206)
  // The deleted picture is left out, and the film is made of the other two.
  expect(readColors(Buffer.from(await (await fetch(file)).arrayBuffer()))).toEqual(['blue', 'red'])
})

test('whoever has ordered a reel learns that it can not be made', async () => {
  const ordered = await order({ media1: 'deleted.jpg' })
  // The order itself is accepted, because pictures are only looked up when the film is made. With
  // none left, the reel fails.
  const { reel } = (await ordered.json()) as { reel: string }
  const list = async () => (await call(`/${account.token}/${EVENT}`)).json()
  await expect.poll(list, { timeout: 120_000 }).toContainEqual({ id: reel, state: 'failed' })
})

test.each([
  ['a look that there is none of', { id_catalog: '9' }, 400],
  ['an unknown format', { size: 'round' }, 400],
  ['another event', { id_event: '1' }, 400],
  ['nothing to show', { media1: '' }, 400],
  [
    'a logo that is no picture',
    { id_catalog: '4', option2: new File(['no picture'], 'image.png', { type: 'image/png' }) },
    400,
  ],
  ['a song that is no sound', { option2: new File(['#EXTM3U\n#EXTINF:1\n/etc/hosts\n'], 'audio.mp3') }, 400],
  ["somebody else's account", { token: 'wrong' }, 403],
])('an order with %s is refused', async (_, changed, status) => {
  // The picture's name is filled in first, so that each case is refused for its own change; the
  // case with nothing to show empties it again.
  expect((await order({ media1: 'red.jpg', ...changed })).status).toBe(status)
})

test.each(formats)('each look has a preview in the format "%s"', async (format) => {
  const answer = await call(`?size=${format}`)
  const looks = (await answer.json()) as { name: string; thumb: string; options: string }[]
  // The first look asks for title, text, logo and song, which become fields 1 to 4.
  expect(JSON.parse(looks[0]?.options ?? '')).toMatchObject({ option1: 'TITLE', type3: 'IMAGE', type4: 'AUDIO' })
  for (const { name, thumb } of looks) {
    const film = await fetch(thumb)
    expect(film.status, `"${name}" has none yet: run node assets/reels/make.mjs`).toBe(200)
    expect((await film.arrayBuffer()).byteLength).toBeGreaterThan(10_000)
  }
})

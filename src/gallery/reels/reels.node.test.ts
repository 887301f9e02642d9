/*
 * Runs the code for reels, looks and orders against an HTTP server in this process, with real
 * files on disk. A test puts its answers into a map by path; other paths under /films/ answer with
 * their own path as content, and the rest with 404. Of the backend module only `mainBackend` is
 * replaced, so that requests come here. The tests share the map, the log of requests and the
 * folder, which are therefore emptied before each of them.
 */
import { once } from 'node:events'
import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { forgetEvent } from '../../activation/closing/leaveEvent.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { externalCache, externalFiles, list, listNames, read, remove, write } from '../../platform/files.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { postMirtelo } from './postMirtelo.ts'
import { downloadMirteloFiles, findEndedOrders, readMirteloGallery } from './reels.ts'
import { downloadMirteloTemplates, getMirteloTemplates } from './templates.ts'

type Answer = (response: ServerResponse, body: string) => void

/** What the backend of these tests answers, by path, and what it was asked. */
const answers = new Map<string, Answer>()
/**
 * Each request in order of arrival, logged before its answer is chosen, so that refused ones count
 * as well.
 */
const asked: string[] = []

const server = createServer(async (request, response) => {
  // Decoded with its query, so that keys can be written plainly, such as "/mirtelo?size=Square" or
  // "/films/Party 1.mp4".
  const path = decodeURIComponent(request.url ?? '')
  asked.push(path)
  const answer =
    answers.get(path) ?? (path.startsWith('/films/') ? (film: ServerResponse) => film.end(path) : undefined)
  // Read to its end first, so that an answer to an order gets the whole form.
  const body = await text(request)
  if (answer) answer(response, body)
  else response.writeHead(404).end('an error page')
})
// Port 0 lets the system pick a free one. It is known only once the server listens, so the address
// has to wait for that.
await once(server.listen(0, '127.0.0.1'), 'listening')
const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
afterAll(() => server.closeAllConnections())

vi.mock('../../core/internet/backend.ts', async (load) => ({
  ...(await load<object>()),
  // A function, because vi.mock is hoisted above the constants: the address is read at the call,
  // when it has its value.
  mainBackend: () => address,
}))

const { eventID, userToken } = onlineEvent
const reelList = `/mirtelo/${userToken}/${eventID}`
const folder = `${externalFiles}/mirtelo`
const json =
  (value: unknown): Answer =>
  (response) =>
    response.end(JSON.stringify(value))

const film = (name: string) => `${address}/films/${encodeURIComponent(name)}`
/**
 * The ids go by position: the second name gets "order 2", whatever number the name itself has.
 */
const listReels = (...names: string[]) =>
  answers.set(reelList, json(names.map((name, index) => ({ id: `order ${index + 1}`, file: film(name) }))))

/**
 * Empties the whole log, requests for lists included, so that the next call tells only of films
 * asked for since this one.
 */
const takeFilms = () => asked.splice(0).filter((path) => path.startsWith('/films/'))

async function refresh() {
  const progress: string[] = []
  await downloadMirteloFiles((done, total) => progress.push(`${done}/${total}`))
  return progress
}

beforeEach(async () => {
  await remove(folder)
  answers.clear()
  asked.length = 0
  setPreferences({ ...defaultPreferences, ...onlineEvent })
})

test('the reels here are those of the backend, in the order of their numbers', async () => {
  // This one is missing from the list below and has to go. The next one is listed and already
  // here, so its content must survive.
  await write(`${folder}/gallery/Gone 4.mp4`, '')
  await write(`${folder}/gallery/Party 2.mp4`, 'our own')
  listReels('Party 10.mp4', 'Party 2.mp4', 'Zoë & Tom 1.mp4', 'Finale.mp4')
  expect(await refresh()).toEqual(['1/4', '2/4', '3/4', '4/4'])
  const path = `${folder}/gallery`
  expect(await readMirteloGallery()).toEqual([
    { name: 'Zoë & Tom 1.mp4', path: `${path}/Zoë & Tom 1.mp4`, id: 'order 3' },
    { name: 'Party 2.mp4', path: `${path}/Party 2.mp4`, id: 'order 2' },
    { name: 'Party 10.mp4', path: `${path}/Party 10.mp4`, id: 'order 1' },
    { name: 'Finale.mp4', path: `${path}/Finale.mp4`, id: 'order 4' },
  ])
  expect([await read(`${path}/Party 2.mp4`), await read(`${path}/Party 10.mp4`)]).toEqual([
    'our own',
    '/films/Party 10.mp4',
  ])
  takeFilms()
  // Reels that are already here count towards the progress, too, although none is asked for again.
  expect([await refresh(), takeFilms()]).toEqual([['1/4', '2/4', '3/4', '4/4'], []])
})

test('which reels are finished is known without loading them, and without internet of those that are here', async () => {
  listReels('Party 1.mp4')
  await refresh()
  takeFilms()
  listReels('Party 1.mp4', 'Party 2.mp4')
  // A reel that is both here and listed comes twice in the answer; the set takes care of that.
  const ids = async () => new Set((await findEndedOrders()).finished)
  expect(await ids()).toEqual(new Set(['order 1', 'order 2']))
  // The list now answers 404. The id of the reel that is here comes from the orders stored by the
  // refresh.
  answers.delete(reelList)
  expect(await ids()).toEqual(new Set(['order 1']))
  expect(takeFilms()).toEqual([])
})

test('an order that the backend can not fill is known, and no film', async () => {
  // The first has failed and the second is a film. The third has neither a film nor a state, so it
  // is in neither list, and the refresh below counts one reel, not three.
  answers.set(reelList, json([{ id: 7, state: 'failed' }, { id: 8, file: film('Party 1.mp4') }, { id: 9 }]))
  expect(await findEndedOrders()).toEqual({ finished: ['8'], failed: ['7'] })
  expect(await refresh()).toEqual(['1/1'])
})

// None of these gives a single usable film, and the refresh must end before it deletes anything.
// The entries in the third case are a null, a missing address, a number and a name without a host;
// in the fourth the status decides, though the body is a valid list.
test.each<[string, Answer]>([
  ['lists none', json([])],
  ['answers something else', json({ message: 'Try later.' })],
  ['lists what are no files', json([null, {}, { file: 7 }, { file: '1.mp4' }])],
  ['fails', (response) => response.writeHead(500).end('[]')],
  ['breaks off', (response) => response.destroy()],
])('a backend that %s takes no reel away', async (_, answer) => {
  await write(`${folder}/gallery/Party 1.mp4`, '')
  answers.set(reelList, answer)
  expect(await refresh()).toEqual([])
  expect(await readMirteloGallery()).toHaveLength(1)
})

test('what breaks off or is refused is none of the reels, and comes with the next refresh', async () => {
  listReels('Party 1.mp4', 'Party 2.mp4', 'Party 3.mp4')
  // Promises ten bytes and closes after four.
  answers.set('/films/Party 1.mp4', (response) =>
    response.writeHead(200, { 'content-length': 10 }).write('half', () => response.destroy()),
  )
  // A 203 is a success by HTTP, but only a 200 is taken as the film.
  answers.set('/films/Party 2.mp4', (response) => response.writeHead(203).end('a page of the network'))
  // Failed reels count as dealt with, so the progress still reaches its total.
  expect(await refresh()).toHaveLength(3)
  expect(await listNames(`${folder}/gallery`)).toEqual(['Party 3.mp4'])
  // Drops the two bad answers as well, so that these films get the server's ordinary one.
  answers.clear()
  listReels('Party 1.mp4', 'Party 2.mp4', 'Party 3.mp4')
  await refresh()
  expect(await readMirteloGallery()).toHaveLength(3)
  // Polled, because the removal of a refused download isn't waited for.
  await expect.poll(() => list(externalCache)).toEqual([])
})

test('names from outside lead nowhere else', async () => {
  // The last part of the address decodes to "../../event/a 1.mp4". Its slashes become underscores,
  // so it stays one name within the folder.
  answers.set(reelList, json([{ id: 1, file: `${address}/films/..%2F..%2Fevent%2Fa 1.mp4` }]))
  await refresh()
  expect(await listNames(`${folder}/gallery`)).toEqual(['.._.._event_a 1.mp4'])
})

test('two refreshes at once load each reel once, and both see it come', async () => {
  listReels('Party 1.mp4', 'Party 2.mp4')
  // The second refresh joins the transfers of the first by their paths, but each keeps its own
  // count.
  expect(await Promise.all([refresh(), refresh()])).toEqual([
    ['1/2', '2/2'],
    ['1/2', '2/2'],
  ])
  expect(takeFilms()).toHaveLength(2)
})

test('the reels of an event that is closed meanwhile never reach the next one', async () => {
  listReels('Party 1.mp4')
  let release = () => {}
  // The film is held back until the event has been closed, so that the download ends in the time
  // of the next one.
  answers.set('/films/Party 1.mp4', (response) => {
    release = () => response.end('film')
  })
  const refreshed = refresh()
  await expect.poll(takeFilms).toHaveLength(1)
  await forgetEvent()
  // The same tokens and id as before: only the run that the download began with tells the two
  // events apart.
  setPreferences({ ...defaultPreferences, ...onlineEvent })
  release()
  await refreshed
  expect(await readMirteloGallery()).toEqual([])
  await expect.poll(() => list(externalCache)).toEqual([])
})

const template = (id: number, name: string, thumb = film(`${name}.mp4`)) => ({ id, name, thumb, options: '{}' })
const listTemplates = (...templates: object[]) => answers.set('/mirtelo?size=Square', json(templates))

async function loadTemplates() {
  const progress: number[] = []
  await downloadMirteloTemplates('Square', (percent) => progress.push(percent))
  return progress
}

test('looks come with their previews, each once', async () => {
  listTemplates(template(11, 'Look 11'))
  await loadTemplates()
  takeFilms()
  // A preview without a record doesn't count as stored, because looks are found by their records.
  // It is loaded again.
  const torn = `${folder}/templates/square/Look 2`
  await write(`${torn}.mp4`, 'no record beside it')
  // The name of the first ends that of the one that is here.
  listTemplates(template(1, '1'), template(11, 'Look 11'), template(2, 'Look 2'))
  // One, two and three of three, rounded. The look that is already here counts, too.
  expect(await loadTemplates()).toEqual([33, 67, 100])
  // Sorted, because several are loaded at once and may be asked for in either order.
  expect(takeFilms().sort()).toEqual(['/films/1.mp4', '/films/Look 2.mp4'])
  const path = (name: string) => `file://${folder}/templates/square/${name}.mp4`
  expect(await getMirteloTemplates('Square')).toEqual([
    { id: 1, key: 1, name: '1', path: path('1'), options: '{}' },
    { id: 2, key: 2, name: 'Look 2', path: path('Look 2'), options: '{}' },
    { id: 11, key: 11, name: 'Look 11', path: path('Look 11'), options: '{}' },
  ])
  expect(await getMirteloTemplates('Portrait')).toEqual([])

  // A record that can't be read is as good as none.
  await write(`${torn}.json`, '{"id"')
  expect(await getMirteloTemplates('Square')).toHaveLength(2)
  await loadTemplates()
  // Only the look with the broken record is loaded anew; the other two are left alone.
  expect(takeFilms()).toEqual(['/films/Look 2.mp4'])
  expect(await getMirteloTemplates('Square')).toHaveLength(3)
})

const form = [
  { name: 'id_catalog', value: '3' },
  { name: 'media1', value: '' },
  { name: 'option1', value: 'null' },
]

test('an order has its fields in their order, and tells what it is known by', async () => {
  let sent = ''
  answers.set('/mirtelo', (response, body) => {
    sent = body
    response.end('{"reel":7}')
  })
  const told: number[] = []
  expect(await postMirtelo(form, (percent) => told.push(percent))).toEqual({ status: 200, reelID: 7 })
  expect(told.at(-1)).toBe(100)
  // Takes each field's name and the first word after it. An empty value is followed by the dashes
  // of the boundary, so it gives an empty string.
  expect([...sent.matchAll(/name="(.*?)"\s+(\w*)/g)].map(([, name, value]) => [name, value])).toEqual([
    ['id_catalog', '3'],
    ['media1', ''],
    ['option1', 'null'],
  ])
})

// An empty object still means that the order is taken, only without an id. A 201 doesn't, even
// with a number in its body.
test.each<[string, Answer, object | undefined]>([
  ['without a number', json({}), { status: 200 }],
  ['that is no JSON', (response) => response.end('<html>'), undefined],
  ['with another status', (response) => response.writeHead(201).end('{"reel":7}'), undefined],
  ['that breaks off', (response) => response.destroy(), undefined],
])('an answer %s to an order', async (_, answer, result) => {
  answers.set('/mirtelo', answer)
  expect(await postMirtelo(form, () => {})).toEqual(result)
})

test('without a backend nothing is asked', async () => {
  // Without a token the call ends before any request, so the server's log stays empty.
  setPreferences({ ...defaultPreferences, ...onlineEvent, eventToken: null })
  await Promise.all([refresh(), loadTemplates()])
  expect([await postMirtelo(form, () => {}), asked]).toEqual([undefined, []])
})

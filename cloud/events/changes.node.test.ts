/*
 * Tests a running cloud from outside, over HTTP and socket.io, for what becomes of changed
 * settings and their files. Each test gets a server on an empty folder of its own; load opens an
 * event by its code and gives the token that send and follow then show. The server, its folder and
 * the open sockets are module state, so the tests here have to run one after another.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { io, type Socket } from 'socket.io-client'
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { EventDataNode } from '../../src/core/records.ts'
import { listNodes } from '../../src/core/settingsTree.ts'
import { controlCloud } from '../client.ts'
import { startCloud } from '../server.ts'

type Described = { token: string; event: { id: number; data: EventDataNode[] } }
type Told = { id_event: number; type: string; data: unknown }

let data: string
let running: Awaited<ReturnType<typeof startCloud>>
let booths: Socket[] = []

async function start() {
  running = await startCloud({ data })
}

/**
 * The folder stays, so whatever a test reads afterwards was kept on disk. Addresses are built from
 * running at each call, because a restart replaces it.
 */
async function restart() {
  await running.stop()
  await start()
}

beforeEach(async () => {
  data = await mkdtemp(join(tmpdir(), 'events-'))
  await start()
})
afterEach(async () => {
  // Booths leave first, then the server stops, and only then does its folder go.
  for (const booth of booths) booth.disconnect()
  booths = []
  await running.stop()
  await rm(data, { recursive: true })
})

async function load(name: string) {
  const codes = (await (await fetch(`${running.address}/events/codes`)).json()) as Record<string, string>
  // An unknown name gives an empty text, which fails to parse and ends the test here.
  const { event_id, key } = JSON.parse(codes[name] ?? '')
  const answer = await fetch(`${running.address}/events/prod/events/qr?i=${event_id}&t=${key}`)
  const { token, event } = (await answer.json()) as Described
  const headers = { authorization: `Bearer ${token}` }
  const nodes = new Map(listNodes(event.data).map((node) => [node.key, node]))
  return {
    id: event.id,
    headers,
    find: (key: string) => nodes.get(key),
    read: (key: string) => nodes.get(key)?.value,
    fetchFile: (id: number) => fetch(`${running.address}/events/prod/assets/${id}`, { headers }),
  }
}

type Loaded = Awaited<ReturnType<typeof load>>

/** Sends a form as booths do, and answers its list of changed settings. */
async function send(
  { id, headers }: Pick<Loaded, 'id' | 'headers'>,
  fields: [string, string | File][],
  path = 'events',
) {
  const body = new FormData()
  body.append('id_event', String(id))
  // Appending keeps order and repeated keys, so one form can bring two files for a setting.
  for (const [key, value] of fields) body.append(key, value)
  const answer = await fetch(`${running.address}/events/prod/${path}`, { method: 'POST', headers, body })
  return { status: answer.status, data: answer.ok ? (await answer.json()).data : undefined }
}

/** A booth that follows an event. Answers what it hears. */
async function follow({ id, headers }: Pick<Loaded, 'id' | 'headers'>, env = 'prod') {
  // Returned while still empty; messages join it later, so tests poll it.
  const told: Told[] = []
  const booth = io(`${running.address}/events/${env}`, { extraHeaders: headers, query: { id_event: id } })
  booths.push(booth)
  booth.on('live', (text) => told.push(JSON.parse(text)))
  await new Promise<void>((resolve, reject) => booth.on('connect', resolve).on('connect_error', reject))
  return told
}

const logo = (name: string, content = name) => new File([content], name)

test('a change is answered, told to each booth of the event, and there after a restart', async () => {
  const event = await load('ordinary')
  const [sender, other, foreign] = [await follow(event), await follow(event, 'test'), await follow(await load('party'))]
  const changes: [string, string][] = [
    ['countdown_photos', '7'],
    ['no_such_setting', '1'],
    ['event_name', '007'],
    ['show_photo', 'false'],
  ]
  const { data } = await send(event, changes)
  // The unknown key is left out, the others keep the form's order, and 007 stays text.
  expect(data).toEqual([
    { key: 'countdown_photos', value: '7' },
    { key: 'event_name', value: '007' },
    { key: 'show_photo', value: 'false' },
  ])
  for (const told of [sender, other])
    await expect.poll(() => told).toEqual([{ id_event: event.id, type: 'event', data }])
  // Checked only once both others have heard the change.
  expect(foreign).toEqual([])

  await restart()
  const later = await load('ordinary')
  expect([later.read('countdown_photos'), later.read('event_name')]).toEqual(['7', '007'])
})

test('files join those of a setting or take their place, and go with it', async () => {
  const event = await load('files')
  const key = 'bg_background_files_user'
  const before = JSON.parse(String(event.read(key)))
  const { data } = await send(event, [
    [key, logo('my%20beach.png')],
    ['app_branding_event_logo', logo('one.png')],
    [key, logo('../../x.png', 'hostile')],
  ])
  const files = JSON.parse(data[0].value)
  // The setting keeps its earlier files and gains two at the end. A folder path is cut from a
  // name, but %20 isn't decoded.
  expect(files.slice(0, -2)).toEqual(before)
  expect(files.slice(-2)).toMatchObject([{ filename: 'my%20beach.png' }, { filename: 'x.png' }])
  expect(JSON.parse(data[1].value)).toMatchObject([{ filename: 'one.png' }])
  expect(await (await event.fetchFile(files.at(-1).id)).text()).toBe('hostile')
  // The same id under another event's token is not found.
  expect((await (await load('party')).fetchFile(files.at(-1).id)).status).toBe(404)

  await restart()
  const later = await load('files')
  expect(later.read(key)).toBe(data[0].value)
  expect(await (await later.fetchFile(files.at(-1).id)).text()).toBe('hostile')

  // A list sent as text replaces the setting's; the file that it leaves out is deleted.
  await send(event, [[key, JSON.stringify(files.slice(0, -1))]])
  expect((await later.fetchFile(files.at(-1).id)).status).toBe(404)
  expect((await later.fetchFile(files.at(-2).id)).status).toBe(200)
  await send(event, [[key, '[]']])
  expect((await later.fetchFile(files.at(-2).id)).status).toBe(404)
  // A file that the example came with is still served, though the list is empty now.
  expect((await later.fetchFile(before[0].id)).status).toBe(200)
})

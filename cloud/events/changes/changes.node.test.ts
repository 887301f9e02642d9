/*
 * Drives a running cloud as booths and people do, and checks what becomes of changes to settings,
 * files and templates. load opens an event by its code; its token then goes with send, which posts
 * a form, and with follow, which listens over socket.io. Tests compare the answer to a form, the
 * messages that booths hear, and the event as it is loaded again, at times after a restart. Each
 * test has a fresh data folder, but server, folder and sockets are held in module variables, so
 * tests here can't run concurrently.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { io, type Socket } from 'socket.io-client'
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { EventDataNode } from '../../../src/core/records.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import { controlCloud } from '../../client.ts'
import { startCloud } from '../../server.ts'

type Described = { token: string; event: { id: number; data: EventDataNode[] } }
type Told = { id_event: number; type: string; data: unknown }

let data: string
let running: Awaited<ReturnType<typeof startCloud>>
let booths: Socket[] = []

async function start() {
  running = await startCloud({ data })
}

/**
 * Stops before it starts, since both servers use the same folder; what a test finds afterwards was
 * read from there.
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
  for (const booth of booths) booth.disconnect()
  booths = []
  await running.stop()
  await rm(data, { recursive: true })
})

async function load(name: string) {
  const codes = (await (await fetch(`${running.address}/events/codes`)).json()) as Record<string, string>
  const { event_id, key } = JSON.parse(codes[name] ?? '')
  const answer = await fetch(`${running.address}/events/prod/events/qr?i=${event_id}&t=${key}`)
  const { token, event } = (await answer.json()) as Described
  const headers = { authorization: `Bearer ${token}` }
  // The settings come as a tree; the Map makes each reachable by key. It is a snapshot, so a test
  // loads the event again to see a change.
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
  for (const [key, value] of fields) body.append(key, value)
  const answer = await fetch(`${running.address}/events/prod/${path}`, { method: 'POST', headers, body })
  return { status: answer.status, data: answer.ok ? (await answer.json()).data : undefined }
}

/** A booth that follows an event. Answers what it hears. */
async function follow({ id, headers }: Pick<Loaded, 'id' | 'headers'>, env = 'prod') {
  const told: Told[] = []
  const booth = io(`${running.address}/events/${env}`, { extraHeaders: headers, query: { id_event: id } })
  booths.push(booth)
  booth.on('live', (text) => told.push(JSON.parse(text)))
  // Waits for the connection, or a change sent right after could go unheard. A refused connection
  // rejects, which the test of rights relies on.
  await new Promise<void>((resolve, reject) => booth.on('connect', resolve).on('connect_error', reject))
  return told
}

const logo = (name: string, content = name) => new File([content], name)

test('a change is answered, told to each booth of the event, and there after a restart', async () => {
  const event = await load('ordinary')
  // The second booth uses another env but the same event, the third another event.
  const [sender, other, foreign] = [await follow(event), await follow(event, 'test'), await follow(await load('party'))]
  const changes: [string, string][] = [
    ['countdown_photos', '7'],
    ['no_such_setting', '1'],
    ['event_name', '007'],
    ['show_photo', 'false'],
  ]
  const { data } = await send(event, changes)
  // Sent keys come first and in the form's order; changeSettings skips a key that the event
  // doesn't have.
  expect(data).toEqual([
    { key: 'countdown_photos', value: '7' },
    { key: 'event_name', value: '007' },
    { key: 'show_photo', value: 'false' },
  ])
  for (const told of [sender, other])
    await expect.poll(() => told).toEqual([{ id_event: event.id, type: 'event', data }])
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
  // Two settings come back for three files: the key sent twice keeps the place of its first file,
  // so it is data[0] and the logo data[1].
  const files = JSON.parse(data[0].value)
  expect(files.slice(0, -2)).toEqual(before)
  expect(files.slice(-2)).toMatchObject([{ filename: 'my%20beach.png' }, { filename: 'x.png' }])
  expect(JSON.parse(data[1].value)).toMatchObject([{ filename: 'one.png' }])
  expect(await (await event.fetchFile(files.at(-1).id)).text()).toBe('hostile')
  expect((await (await load('party')).fetchFile(files.at(-1).id)).status).toBe(404)

  await restart()
  const later = await load('files')
  expect(later.read(key)).toBe(data[0].value)
  expect(await (await later.fetchFile(files.at(-1).id)).text()).toBe('hostile')

  // Without its last entry, the list no longer names x.png: write removes the files that no
  // setting names any more.
  await send(event, [[key, JSON.stringify(files.slice(0, -1))]])
  expect((await later.fetchFile(files.at(-1).id)).status).toBe(404)
  expect((await later.fetchFile(files.at(-2).id)).status).toBe(200)
  await send(event, [[key, '[]']])
  expect((await later.fetchFile(files.at(-2).id)).status).toBe(404)
  expect((await later.fetchFile(before[0].id)).status).toBe(200)
})

/**
 * The fields of a template form. addTemplate reads the type, both files and position_data; the
 * rest is only sent along.
 */
const template: [string, string | File][] = [
  ['template_type', 'animatedvideogif'],
  ['overlay_file', logo('frame.png')],
  ['preview_file', logo('frame.png')],
  ['is4k', 'false'],
  ['template_data', '{}'],
  ['position_data', '{"width":1200,"height":1800}'],
]

/**
 * Just the templates of the kind that the form above adds, or none when the event has no such
 * group. Takes the token from an earlier load, so that has to hold after a restart.
 */
async function listTemplates({ id, headers }: Loaded) {
  const answer = await fetch(`${running.address}/events/prod/events/${id}/overlays?json=1`, { headers })
  const { overlays } = (await answer.json()) as { overlays: { session: string; overlays: { id: number }[] }[] }
  return overlays.find(({ session }) => session === 'gif_animated')?.overlays ?? []
}

test('an own template joins those of the event, and leaves when the event starts again', async () => {
  const event = await load('party')
  const before = await listTemplates(event)
  const told = await follow(event)
  const { data } = await send(event, template, 'media/templates')
  expect(data).toMatchObject({
    template_type: 'gif_animated',
    overlay_file: { filename: 'frame.png' },
    position_data: '{"width":1200,"height":1800}',
  })
  // Adding a template changes no setting, so write tells nothing and this is the only message.
  await expect.poll(() => told).toEqual([{ id_event: event.id, type: 'template', data }])

  await restart()
  const { id, overlay_file: overlay, preview_file: preview, position_data } = data
  // The answer says overlay_file and preview_file where the list says overlay and preview. The new
  // one comes last.
  expect(await listTemplates(event)).toEqual([...before, { id, overlay, preview, position_data }])
  expect(await (await event.fetchFile(overlay.id)).text()).toBe('frame.png')

  // Made before the booth listens, so that it hears only the way back from 9 to 3.
  await controlCloud(running.address).changeSettings(event.id, { countdown_photos: '9' })
  const toldLater = await follow(event)
  await fetch(`${running.address}/events/settings/${event.id}/example`, { method: 'POST' })
  // startAgain writes the settings first and then names each own template as deleted, hence this
  // order.
  await expect
    .poll(() => toldLater)
    .toEqual([
      { id_event: event.id, type: 'event', data: [{ key: 'countdown_photos', value: '3' }] },
      { id_event: event.id, type: 'template', data: { id, template_type: 'gif_animated', deleted: true } },
    ])
  expect(await listTemplates(event)).toEqual(before)
  expect((await event.fetchFile(overlay.id)).status).toBe(404)
})

test('a deleted template is gone for every booth, until the event starts again', async () => {
  const event = await load('party')
  // The first belongs to the example; the template added next is the event's own. Deleting treats
  // them differently: an own one goes with its files, the other's id is only noted as deleted.
  const [first, ...others] = await listTemplates(event)
  const { data: own } = await send(event, template, 'media/templates')
  const told = await follow(event)
  const remove = async (id: number, { headers } = event) => {
    const address = `${running.address}/events/prod/media/templates/${id}`
    return (await fetch(address, { method: 'DELETE', headers })).status
  }
  const id = first?.id ?? 0
  // The token is good for another event, which has no such template: 404, not 403.
  expect(await remove(own.id, await load('ordinary'))).toBe(404)
  expect([await remove(own.id), await remove(id), await remove(id)]).toEqual([200, 200, 404])
  const message = { template_type: 'gif_animated', deleted: true }
  // Two messages for four tries, in the order of the deletions.
  await expect.poll(() => told.map(({ data }) => data)).toEqual([own.id, id].map((id) => ({ id, ...message })))
  expect((await event.fetchFile(own.overlay_file.id)).status).toBe(404)

  await restart()
  expect(await listTemplates(event)).toEqual(others)
  const toldLater = await follow(event)
  await fetch(`${running.address}/events/settings/${event.id}/example`, { method: 'POST' })
  // The own template is already gone, so only the example's is told of again, in the form of a new
  // one.
  await expect.poll(() => toldLater).toMatchObject([{ type: 'template', data: { id, template_type: 'gif_animated' } }])
  expect(await listTemplates(event)).toEqual([first, ...others])
})

test('whoever has no right to an event neither changes nor hears it', async () => {
  const [event, { headers }] = [await load('ordinary'), await load('party')]
  const intruders = [
    { id: event.id, headers },
    { id: event.id, headers: { authorization: '' } },
  ]
  for (const intruder of intruders) {
    expect((await send(intruder, [['countdown_photos', '9']])).status).toBe(403)
    expect((await send(intruder, template, 'media/templates')).status).toBe(403)
    await expect(follow(intruder)).rejects.toThrow('not allowed')
  }
  expect((await load('ordinary')).read('countdown_photos')).toBe('3')
})

test('a template without a kind or a picture is refused', async () => {
  const event = await load('party')
  // A missing preview_file isn't among these, because addTemplate takes the overlay in its place.
  for (const missing of ['template_type', 'overlay_file']) {
    const rest = template.filter(([key]) => key !== missing)
    expect((await send(event, rest, 'media/templates')).status).toBe(400)
  }
})

test('an event speaks the language that it is changed to', async () => {
  const { title } = (await load('ordinary')).find('countdown_photos') ?? {}
  await send(await load('ordinary'), [['language', 'es']])
  const event = await load('ordinary')
  expect(event.read('language')).toBe('es')
  expect(event.find('countdown_photos')?.title).not.toBe(title)
})

test("a mosaic's filled cells stay, until its wall gets another size", async () => {
  const key = 'mosaic_export_data'
  const event = await load('mosaic')
  // With a text as pattern, replace fills just the first empty cell.
  const filled = String(event.read(key)).replace('null', '"a.jpg"')
  await send(event, [[key, filled]])
  expect((await load('mosaic')).read(key)).toBe(filled)
  const { data } = await send(event, [['mosaic_layout_columns', '2']])
  // The form sends only the columns; the cells follow since their value differs, and stand after
  // the sent key.
  expect(data.map((change: { key: string }) => change.key)).toEqual(['mosaic_layout_columns', key])
  expect(JSON.parse(data[1].value)).toHaveLength(6)
})

test('a template that was chosen for the mosaic stays, whatever else changes', async () => {
  const event = await load('party')
  const key = 'mosaic_layout_overlay'
  await send(event, [['mosaic_layout_artwork_file', logo('artwork.png')]])
  expect(JSON.parse(String((await load('party')).read(key)))).toMatchObject({ id: 1, width: 1240 })
  const chosen = '{"id":2,"width":1844,"height":1240,"preview":"2"}'
  await send(event, [[key, chosen]])
  // Another mosaic setting changes here, which must not set the template back to the one for the
  // artwork.
  await send(event, [['mosaic_layout_rows', '2']])
  expect((await load('party')).read(key)).toBe(chosen)
})

test.each([-300, 300])('booths hear of a change %i milliseconds after its answer', async (delay) => {
  const event = await load('ordinary')
  const told = await follow(event)
  await controlCloud(running.address).echoAfter(delay)
  // Not awaited yet: answer and message have to race each other. Below 0 the message is due first,
  // above 0 the answer.
  const answered = send(event, [['countdown_photos', '9']])
  // Polling every 10 milliseconds keeps the lag well below the 300 between the two.
  const heard = expect.poll(() => told.length, { interval: 10 }).toBe(1)
  const first = await Promise.race([answered.then(() => 'answer'), heard.then(() => 'message')])
  expect(first).toBe(delay < 0 ? 'message' : 'answer')
  // The slower one is still on its way, and cleanup has to wait for it.
  await Promise.all([answered, heard])
})

test('people see the settings of an event on a page, and change them there', async () => {
  const event = await load('files')
  const told = await follow(event)
  const page = `${running.address}/events/settings/${event.id}`
  expect(await (await fetch(`${running.address}/events/`)).text()).toContain(`settings/${event.id}`)
  expect(await (await fetch(page)).text()).toContain('audio-samba.mp3, audio-waltz.mp3')
  const answer = await fetch(page, { method: 'POST', body: new URLSearchParams({ event_name: '<b>Party</b>' }) })
  // The page shows the name with its angle brackets escaped, while the booth below hears it as
  // typed.
  expect(await answer.text()).toContain('value="&#60;b&#62;Party&#60;/b&#62;"')
  await expect.poll(() => told).toMatchObject([{ data: [{ key: 'event_name', value: '<b>Party</b>' }] }])
})

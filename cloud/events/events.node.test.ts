/*
 * Starts one cloud for all tests and calls it over HTTP. The codes that it lists by event name are
 * read first, and tests take event ids and keys from them. What a test changes stays in that cloud
 * for the ones after it, so the tests of statuses and of the banner set the state that they expect
 * themselves.
 */
import { beforeAll, expect, test } from 'vitest'
import type { EventDataNode } from '../../src/core/records.ts'
import { listNodes } from '../../src/core/tree/settingsTree.ts'
import { newCloud } from '../../test/newCloud.ts'

type Code = { event_id: number; key: string }

let address: string
let codes: Record<string, string>

/**
 * Each code is JSON inside the JSON of the list, so it is parsed a second time. An unknown name
 * becomes an empty string, which makes JSON.parse throw before any request goes out.
 */
const readCode = (name: string): Code => JSON.parse(codes[name] ?? '')

/** Calls the older backend about an event, with the key in its code unless there is another one. */
const callOld = (query: object, options?: RequestInit) => {
  const { event_id, key } = readCode('old')
  // The query is spread last, so a `key` in it replaces the right one: `{ key: 'wrong' }` sends
  // only the wrong key.
  const all = new URLSearchParams({ key, ...query })
  return fetch(`${address}/old/wp-json/kvnac/v1/event/${event_id}/?${all}`, options)
}

beforeAll(async () => {
  address = `${await newCloud()}/events`
  codes = (await (await fetch(`${address}/codes`)).json()) as typeof codes
})

test.each([
  ['ordinary', { event: { status: 'active' } }],
  ['testEvent', { event: { status: 'test' } }],
  ['closed', { message: 'event closed' }],
])('the code of the event "%s" leads to it', async (name, described) => {
  const { event_id, key } = readCode(name)
  const answer = await fetch(`${address}/prod/events/qr?i=${event_id}&t=${key}&s=android`)
  expect(await answer.json()).toMatchObject(described)
})

test.each([
  ['the event', {}, 200],
  ['another event', { id_event: '1' }, 403],
  ["somebody else's account", { token: 'wrong' }, 403],
])('a mirror box that is to work for %s is answered with a status', async (_, changed, status) => {
  const { event_id, key } = readCode('ordinary')
  const loaded = await fetch(`${address}/prod/events/qr?i=${event_id}&t=${key}`)
  const { event, token } = (await loaded.json()) as { event: { token: string }; token: string }
  const headers = { authorization: `Bearer ${token}` }
  // The account's token names the owner here, while the other token goes into the header.
  // `changed` comes last, so each refused case differs from the accepted one in a single field.
  const owner = { token: event.token, id_event: String(event_id), ...changed }
  const asked = await fetch(`${address}/prod/box_device?${new URLSearchParams(owner)}`, { headers })
  expect(asked.status).toBe(status)
  if (asked.ok) expect(await asked.json()).toEqual({ box_token: expect.stringMatching(/./) })
  const body = JSON.stringify({ serial: 'SV-1', ...owner })
  expect((await fetch(`${address}/prod/box_device`, { method: 'POST', headers, body })).status).toBe(status)
})

test('a mosaic comes with a wall of free cells, and with the template that fills them', async () => {
  const { event_id, key } = readCode('mosaic')
  const answer = await fetch(`${address}/prod/events/qr?i=${event_id}&t=${key}`)
  const { event } = (await answer.json()) as { event: { data: EventDataNode[] } }
  // Values are JSON in strings, so '6' is read as the number 6. A missing node gives the string
  // 'undefined', which fails to parse.
  const read = (key: string) => JSON.parse(String(listNodes(event.data).find((node) => node.key === key)?.value))
  const cells = read('mosaic_export_data') as object[]
  expect(cells).toHaveLength(read('mosaic_layout_columns') * read('mosaic_layout_rows'))
  // Cells run row by row. With 6 columns and 3 rows there are 18, so index 6 is the first cell of
  // row 2, and index 17 the last of row 3.
  expect([cells[0], cells[6], cells.at(-1)]).toEqual([
    { column: 1, row: 1, value: null },
    { column: 1, row: 2, value: null },
    { column: 6, row: 3, value: null },
  ])
  expect(read('mosaic_layout_overlay')).toMatchObject({ id: 1, width: 1240, height: 1844 })
})

test.each([
  ['another key', { key: 'wrong' }, {}, 403],
  ['a status that there is none of', { status: 'kvnac_lost' }, { method: 'POST' }, 400],
  ['no statistics', {}, { method: 'POST', body: '{}' }, 400],
  ['statistics', {}, { method: 'POST', body: '{"session_data": {"data": []}}' }, 200],
])('the older backend answers %s with a status', async (_, query, options, status) => {
  expect((await callOld(query, options)).status).toBe(status)
})

test('an event that a booth has finished can be opened again', async () => {
  const { event_id } = readCode('old')
  const readStatus = async () => (await (await callOld({})).json()) as object
  await callOld({ status: 'kvnac_finished' }, { method: 'POST' })
  // Without this check the last one could pass although neither call had changed anything.
  expect(await readStatus()).toMatchObject({ status: 'kvnac_finished' })
  const page = await fetch(`${address}/open/${event_id}`, { method: 'POST' })
  expect(await page.text()).toContain('Village Fair')
  expect(await readStatus()).toMatchObject({ status: 'kvnac_active' })
})

test.each(['on', 'off'])('the banner of the first screen can be switched %s', async (state) => {
  await fetch(`${address}/banner/${state}`, { method: 'POST' })
  // The image is fetched in both states, so its address has to work while the banner is switched
  // off, too.
  const { image, enabled } = (await (await fetch(`${address}/prod/banner`)).json()) as {
    image: string
    enabled: boolean
  }
  expect(enabled).toBe(state === 'on')
  expect((await fetch(image)).headers.get('content-type')).toBe('image/png')
})

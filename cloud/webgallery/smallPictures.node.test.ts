import { execFileSync } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { eventFolder, putObject } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'
import { startCloud } from '../server.ts'

const EVENT = 300102
const folder = eventFolder(EVENT)
const name = '1-20260912-200100.000-photo-4x6.jpg'
const thumbnail = `${folder}/thumbs/${name.replace('jpg', 'png')}`

let cloud: ReturnType<typeof controlCloud>
let data: string

beforeEach(async () => {
  data = await mkdtemp(join(tmpdir(), 'small-'))
  const { address, stop } = await startCloud({ data })
  cloud = controlCloud(address)
  return async () => {
    await stop()
    await rm(data, { recursive: true })
  }
})

/** As detailed as a photo, and half transparent. */
const paint = (size: string) => {
  const picture = `testsrc2=s=${size},noise=alls=40,format=rgba,colorchannelmixer=aa=0.5`
  return execFileSync('ffmpeg', ['-v', 'error', '-f', 'lavfi', '-i', picture, '-frames:v', '1', '-f', 'apng', '-'])
}

async function store(small: Buffer) {
  await putObject({ cloud }, thumbnail, small)
  await putObject({ cloud }, `${folder}/${name}`, Buffer.from('photo'))
}

const load = (path = `buckets_us/1001/${EVENT}/${name}`, options?: RequestInit) =>
  fetch(`${cloud.address}/webgallery/small/${path}`, options)

/** Guests don't wait for a busy machine: they are led to the thumbnail as long as there is no copy. */
async function loadCopy(headers = {}) {
  for (;;) {
    const answer = await load(undefined, { headers, redirect: 'manual' })
    if (answer.status !== 302) return answer
  }
}

async function describe(answer: Response) {
  const content = Buffer.from(await answer.arrayBuffer())
  const probe = ['-v', 'error', '-show_entries', 'stream=codec_name,pix_fmt,width,height', '-of', 'csv=p=0', '-']
  return { size: content.length, is: execFileSync('ffprobe', probe, { input: content }).toString().trim() }
}

test('a hundred guests get the same light copy, and it changes and goes with its picture', async () => {
  const small = paint('400x600')
  await store(small)
  const [copy] = await Promise.all(Array.from({ length: 100 }, () => loadCopy()))
  const calls = await cloud.calls('storage')
  expect(calls.filter(({ method, path }) => method === 'GET' && path.includes('/thumbs/'))).toHaveLength(1)

  const seen = { 'if-none-match': copy?.headers.get('etag') ?? '' }
  const { size, is } = await describe(copy as Response)
  expect(is).toBe('webp,400,600,yuva420p')
  expect(size).toBeLessThan(small.length / 5)
  expect((await loadCopy(seen)).status).toBe(304)

  await store(paint('300x450'))
  expect((await describe(await loadCopy(seen))).is).toBe('webp,300,450,yuva420p')

  // Its thumbnail is forgotten.
  await rm(join(data, 'storage/objects', encodeURIComponent(`us/${folder}/${name}`)))
  expect((await loadCopy(seen)).status).toBe(404)
})

test.each([
  ['that is light already', paint('20x30')],
  ['that is damaged', Buffer.alloc(50_000, 'x')],
])('a thumbnail %s comes as it is', async (_, small) => {
  await store(small)
  expect(Buffer.from(await (await load()).arrayBuffer())).toEqual(small)
})

test.each([
  `buckets_us/1001/1/${name}`,
  `buckets_us/1001/${EVENT}/thumbs/${name}`,
  `buckets_us/1001/${EVENT}/notes.txt`,
])('nothing else can be had: %s', async (path) => {
  await store(paint('20x30'))
  expect((await load(path)).status).toBe(404)
})

/*
 * Stores, replaces and removes files of a mirror booth setting against a test cloud, and compares
 * what the page lists, what the preferences hold, what lies on disk and what the backend has. The
 * table of steps is one running story: each step starts from the files that the previous one left,
 * and names the writes it should cause. It runs with different timings of the backend's echo, and
 * again for events whose files stay on the booth. Further tests cover failures and a setting where
 * the backend swaps the file by itself.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { downloadZip } from '../../activation/offline/offlineEvents.ts'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { sleep } from '../../core/clock.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../core/constants.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { readPaths } from '../../event/files/assets.ts'
import { parseFileList } from '../../event/files/fileLists.ts'
import { StateManager } from '../../event/sync/StateManager.ts'
import { isStored } from '../../event/uploads/fileSettings.ts'
import { externalCache, externalFiles, listNames, write } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { listAnimations, removeAllAnimations, removeAnimation, storeAnimation } from './changeAnimations.ts'

const online = { env: 'prod', eventID: ordinary.id, accessKey: ordinary.accessKey }
const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }
const archive = { env: '', eventID: 200201, accessKey: 'oldkey-200201', fromZip: true }
const key = 'great_job_screen_mirrorbooth_file'

const layers = [{ ty: 4, ip: 0, op: 9, st: 0, ks: {}, shapes: [] }]
/**
 * Puts a file where a picker would leave it. The random path keeps two picks of the same name
 * apart, and the length can serve as the size because the contents are plain ASCII.
 */
async function pick(name: string, content = JSON.stringify({ fr: 1, ip: 0, op: 9, w: 9, h: 9, layers })) {
  const uri = `${externalCache}/picked/${crypto.randomUUID()}`
  await write(uri, content)
  return { uri, name: `${name}.json`, type: 'application/json', size: content.length }
}

/**
 * Turns "resources/a.json" into "a"; a text without that ending comes back whole, so an unexpected
 * file shows up in the comparison.
 */
const nameOf = (path: string) => /([^/]+)\.json$/.exec(path)?.[1] ?? path
/** What the page shows. */
const list = (setting = key) => listAnimations(setting, readPreferences())
/**
 * Looked up when a step runs, since ids exist only after storing. A name that isn't listed is
 * returned itself.
 */
const idOf = (name: string) => list().find(({ path }) => nameOf(path) === name)?.id ?? name

/** What the page shows, guests see, the booth keeps and the backend has. */
async function look(setting = key) {
  // Reads the online event whichever event is loaded, which is why the test of local events leaves
  // `stored` out.
  const record = await readJsonEvent(online)
  const nodes = typeof record === 'object' ? listNodes(record.event.data ?? []) : []
  const places = [
    list(setting).map(({ path }) => path),
    readPaths(readPreferences(), setting),
    (await listNames(`${externalFiles}/resources`)).filter((name) => name.endsWith('.json')),
    parseFileList(nodes.find((node) => node.key === setting)?.value).map(({ filename }) => filename),
  ]
  const [shown, seen, kept, stored] = places.map((files) => files.map(nameOf).join(' '))
  // A folder listing doesn't follow the order of the setting, so `kept` is sorted. The other three
  // keep their order, because the order of the files is part of what is tested.
  return { shown, seen, kept: kept?.split(' ').sort().join(' '), stored }
}
/**
 * For "c b" this expects "c b" in three places and "b c" for the sorted folder listing.
 */
const everywhere = (names: string) => ({
  shown: names,
  seen: names,
  kept: names.split(' ').sort().join(' '),
  stored: names,
})

type Write = string | string[]

/** What the backend was sent since it was last asked: a new file by its name, a list by its names. */
async function readWrites() {
  // Reading also empties the log, so each call tells only what came since the last one.
  const calls = await cloud.calls('events')
  await cloud.forget('events')
  return calls.flatMap(({ method, body }): Write[] => {
    if (method !== 'POST') return []
    // Besides the event's id a write has one field: a string is a list of files, anything else is
    // an uploaded file. Replacing a by c therefore reads as "c", then the list c, b.
    const sent = Object.entries(body as object).find(([name]) => name !== 'id_event')?.[1]
    return typeof sent === 'string'
      ? [parseFileList(sent).map(({ filename }) => nameOf(filename))]
      : [nameOf(sent.name)]
  })
}

/**
 * Does nothing until a test has started the watcher, so the clean-up can call it every time.
 */
let stop = () => {}
beforeEach(async () => {
  // Failures set by an earlier test have to end before the event can load. The calls are forgotten
  // last, so that loading and clearing don't count as writes of the test.
  await cloud.mend('events')
  expect(await loadEventFromJSON(online)).toBe(true)
  if (list().length) await removeAllAnimations(key)
  await cloud.forget('events')
})
afterEach(async () => {
  await cloud.mend('events')
  stop()
  stop = () => {}
  await cloud.echoAfter(0)
})

/**
 * Replacing takes two writes: the upload of c gives a, b, c, then the list c, b puts it in the
 * first place. For d the old id matches no file, so d stays at the end and no list is sent.
 * Removing what is gone sends nothing at all.
 */
const steps: [what: string, action: () => Promise<unknown>, writes: Write[], names: string][] = [
  ['the first file', async () => storeAnimation(key, await pick('a')), ['a'], 'a'],
  ['another one', async () => storeAnimation(key, await pick('b')), ['b'], 'a b'],
  ['one in place of the first', async () => storeAnimation(key, await pick('c'), idOf('a')), ['c', ['c', 'b']], 'c b'],
  ['one in place of one that is gone', async () => storeAnimation(key, await pick('d'), 'a'), ['d'], 'c b d'],
  ['the end of one', () => removeAnimation(key, idOf('b')), [['c', 'd']], 'c d'],
  ['the end of one that is gone', () => removeAnimation(key, 'b'), [], 'c d'],
  ['the end of all', () => removeAllAnimations(key), [[]], ''],
]

test.each<[echo: string, delay?: number, twice?: boolean]>([
  ['never comes'],
  ['comes before the answer', -200],
  ['comes late', 1000],
  ['comes twice', 100, true],
])('files come and go one by one, also when the backend’s echo %s', async (_, delay, twice) => {
  // Without a delay no watcher runs, and the steps must come out right from the backend's answers
  // alone.
  if (delay !== undefined) {
    // What the backend tells of a setting that the booth has just changed counts for nothing.
    await expect.poll(() => StateManager.shared.getEventIsUpdating(key)).toBe(false)
    await cloud.echoAfter(delay)
    stop = WebSocketWatcher()
    // Who has just connected reads what was missed.
    await expect.poll(readWrites).toEqual([])
    await sleep(500)
  }
  // Changes the setting in the backend directly, as another booth would.
  const tell = (files: object[]) => cloud.changeSettings(online.eventID, { [key]: JSON.stringify(files) })
  const files = () => list().map(({ id, path }) => ({ id, filename: `${nameOf(path)}.json` }))
  for (const [what, action, writes, names] of steps) {
    await action()
    // Compared at once and without polling: when an action has ended, all four places must already
    // agree. The step's name is in both lists so that a failure shows where it happened.
    expect([what, await readWrites(), await look()]).toEqual([what, writes, everywhere(names)])
    if (twice) {
      // Sends the present list once more, which must change nothing.
      await tell(files())
      // On a busy machine it would come into the middle of the next change.
      await sleep(500)
    }
    // Only the removal of a missing file has no writes, so this runs once in the story, with c and
    // d left. The order is turned to d, c and back again, so the last step finds the list as
    // expected.
    if (delay !== undefined && !writes.length) {
      // By then all has been heard, and what another booth changes counts.
      await expect.poll(() => StateManager.shared.getEventIsUpdating(key)).toBe(false)
      expect(await look()).toEqual(everywhere(names))
      await tell(files().toReversed())
      await expect.poll(look).toEqual(everywhere('d c'))
      await tell(files().toReversed())
      await expect.poll(look).toEqual(everywhere('c d'))
    }
    await readWrites()
  }
})

// Only POST fails, so the reads in `look` still work. The last two cases have no failure set:
// there the content is the reason, once text that is no animation and once one character more than
// 15,000,000.
test.each<[what: string, failure: Parameters<typeof cloud.fail>[1], content?: string]>([
  ['the backend refuses', { status: 503, only: 'POST' }],
  ['the backend takes with an answer that breaks off', { torn: true, only: 'POST' }],
  ['is no animation', {}, '{"name":"Anna"}'],
  ['is too large', {}, ' '.repeat(15_000_001)],
])('a file that %s leaves the one that it was to replace', async (_, failure, content) => {
  await storeAnimation(key, await pick('a'))
  await cloud.fail('events', failure)
  const result = await storeAnimation(key, await pick('b', content), idOf('a'))
  expect(isStored(result)).toBe(false)
  // What the backend has is left out, since with a torn answer it may have taken the file. On the
  // booth the new file must not be left over either.
  const { stored, ...here } = await look()
  expect(here).toEqual({ shown: 'a', seen: 'a', kept: 'a' })
})

test('a file that the backend keeps comes back', async () => {
  await storeAnimation(key, await pick('a'))
  await storeAnimation(key, await pick('b'))
  await cloud.fail('events', { status: 403, only: 'POST' })
  expect(await removeAnimation(key, idOf('a'))).toBe(false)
  // The file must be back in its old place, before b, and still on disk.
  expect(await look()).toEqual(everywhere('a b'))
})

test('where the backend replaces a file by itself, nothing more is written', async () => {
  const single = 'thank_screen_mirrorbooth_file'
  await storeAnimation(single, await pick('a'))
  await readWrites()
  // When the upload has ended the old file is no longer listed, so storeAnimation finds no
  // position for it and sends no list.
  await storeAnimation(single, await pick('b'), list(single)[0]?.id)
  expect(await readWrites()).toEqual(['b'])
  expect(await look(single)).toEqual(everywhere('b'))
  // The set-up before each test empties only the other setting, so this one is cleared here.
  await removeAllAnimations(single)
})

test.each([
  ['a demo event', demo],
  ['an event from an archive', archive],
])('%s has its files here alone', async (_, event) => {
  // The archive has to be on the booth before its event can be loaded from it.
  if (event === archive) await downloadZip({ ...archive, androidID: 'device', deviceName: 'Booth 1' })
  expect(await loadEventFromJSON(event)).toBe(true)
  await readWrites()
  for (const [what, action, , names] of steps) {
    await action()
    const { stored, ...here } = everywhere(names)
    expect([what, await look()]).toMatchObject([what, here])
  }
  // Checked after all steps, so a single upload or list sent on the way would show.
  expect(await readWrites()).toEqual([])
})

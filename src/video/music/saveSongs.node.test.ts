/*
 * Follows songs from the operator's choice through `saveSongs` into the settings of an event, and
 * on to the film that is planned from them. The cases run against an event of the backend, a
 * demonstration and an archive, as each stores its settings in its own way. Songs are compared by
 * content, because storing them gives them other names. Every `save` passes the songs that are
 * stored at that moment, so the calls of a test build on one another and cannot change places.
 */
import { beforeEach, expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { copyDemoEvent } from '../../activation/offline/offlineEvents.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../core/constants.ts'
import { isSound } from '../../core/media/videoEffects.ts'
import { readPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { isStored } from '../../event/uploads/fileSettings.ts'
import { readFiles } from '../../event/uploads/uploadFiles.ts'
import { assetPath, copy, exists, externalCache, externalFiles, isSame, write } from '../../platform/files.ts'
import { removeFiles } from '../../settings/files/changeFiles.ts'
import { cloud } from '../../test/cloud.ts'
import { planFilm } from '../pipeline/plan.ts'
import { type SongKind, saveSongs } from './saveSongs.ts'

const type = 'animatedvideogif'
const online = { env: 'prod', eventID: 300101, accessKey: 'a1b2c3d4-0101-4000-8000-000000300101' }
const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }
const archived = { env: '', eventID: 1, accessKey: '', fromZip: true }

const names = ['Swing Shoes', 'Lounge Hour', 'Wedding Waltz'] as const
const songOf = (name: string) => assetPath(`packs/assets_us/Audio/${name}.mp3`)

async function pick(name: (typeof names)[number]) {
  // The copy has a random name without an ending, so what the song is called comes from `name`
  // alone.
  const uri = `${externalCache}/picked/${crypto.randomUUID()}`
  await copy(songOf(name), uri)
  return { uri, name: `${name}.mp3` }
}

/** The only entry for what is heard. */
function readEntry() {
  const [entry, ...more] = readPreferences().selectedBurstFilters.filter(({ effect }) => isSound(effect))
  expect(more).toEqual([])
  return { effect: entry?.effect, songs: [entry?.uri ?? []].flat() }
}

/** What they are, whatever they are called. */
async function identify(songs: readonly string[]) {
  const found = songs.map(async (song) => {
    // A file that equals none of the three songs is answered by its path, which then shows up in
    // the failed comparison.
    for (const name of names) if (await isSame(song, songOf(name))) return name
    return song
  })
  return Promise.all(found)
}

async function save(kind: SongKind, ...chosen: Parameters<typeof saveSongs>[2]) {
  const result = await saveSongs(type, kind, chosen, readEntry().songs)
  // Three answers: true once stored, false if it was refused or failed, and undefined when there
  // was nothing to do.
  return result && isStored(result)
}

beforeEach(() => cloud.mend('events'))

test.each([
  ['of the backend', online, 'Music'],
  ['for demonstrations', demo, 'Music'],
  ['from an archive', archived, 'Audio'],
])('in an event %s films have the songs that were chosen last', async (_, event, template) => {
  // An archived event is read from files on the device, so these have to be there before it is
  // loaded.
  if (event === archived) await copyDemoEvent('Photo')
  expect(await loadEventFromJSON(event)).toBe(true)
  const isNow = async (effect: string, ...songs: string[]) => {
    // The settings may follow a little after `save` has answered, hence the polling.
    await expect
      .poll(async () => [readEntry().effect, ...(await identify(readEntry().songs))])
      .toEqual([effect, ...songs])
    // A film has one song. Of a jukebox with two the plan takes the first here.
    expect(await identify([planFilm({ sessionType: type } as never, readPreferences()).music ?? ''])).toEqual([
      songs[0],
    ])
  }
  expect(await save('audio', await pick('Swing Shoes'))).toBe(true)
  await isNow('Audio', 'Swing Shoes')
  // Text under the name of a song is turned down, and the song from before stays in use.
  await write(`${externalCache}/picked/letter`, 'Dear guests')
  expect(await save('audio', { uri: `${externalCache}/picked/letter`, name: 'letter.mp3' })).toBe(false)
  await isNow('Audio', 'Swing Shoes')

  const inLibrary = `${externalFiles}/music/Lounge Hour.mp3`
  await copy(songOf('Lounge Hour'), inLibrary)
  expect(await save('music_template', { uri: `file://${inLibrary}`, name: 'Lounge Hour.mp3' })).toBe(true)
  await isNow(template, 'Lounge Hour')

  expect(await save('jukebox', await pick('Wedding Waltz'), await pick('Swing Shoes'))).toBe(true)
  await isNow('Jukebox', 'Wedding Waltz', 'Swing Shoes')
  const both = readEntry().songs.map((uri) => ({ uri }))
  // The same two songs as before: none is new and none is gone, so there is nothing to store.
  expect(await save('jukebox', ...both)).toBe(undefined)
  // Songs that are kept come before those that are added, so Swing Shoes moves up to the first
  // place and Lounge Hour follows.
  expect(await save('jukebox', ...both.slice(1), await pick('Lounge Hour'))).toBe(true)
  await isNow('Jukebox', 'Swing Shoes', 'Lounge Hour')
  // One song less and none new: the setting is rewritten without an upload, and so there is no
  // result to compare.
  await save(
    'jukebox',
    ...readEntry()
      .songs.slice(1)
      .map((uri) => ({ uri })),
  )
  await isNow('Jukebox', 'Lounge Hour')
  // The event uses a copy of its own. Dropping a song from the event must leave the file in the
  // library, which other events draw from.
  expect(await exists(inLibrary)).toBe(true)

  await removeFiles([{ key: 'gif_animated_audio', deleteArray: readEntry().songs.map((uri) => ({ uri })) }])
  expect(readEntry()).toEqual({ effect: undefined, songs: [] })
  expect(await exists(inLibrary)).toBe(true)
})

test('of a song that stands in a jukebox twice, one can be taken out', async () => {
  await loadEventFromJSON(online)
  await save('jukebox', await pick('Swing Shoes'))
  // The file list of the setting is doubled, so both entries lead to the same path.
  const twice = JSON.stringify([...readFiles('gif_animated_audio'), ...readFiles('gif_animated_audio')])
  await dataUploader([{ key: 'gif_animated_audio', val: twice }])
  await expect.poll(() => readEntry().songs).toHaveLength(2)
  const [uri = ''] = readEntry().songs
  // One chosen path against two stored ones: 1 < 2 counts as a change, and only one of the two
  // places may go.
  await save('jukebox', { uri })
  await expect.poll(() => readEntry().songs).toEqual([uri])
})

test('a song that the backend has refused is heard here, and takes the place of the old one once it is sent', async () => {
  await loadEventFromJSON(online)
  await save('audio', await pick('Swing Shoes'))
  // Only sending fails. The event can still be read.
  await cloud.fail('events', { status: 503, only: 'POST' })
  expect(await save('audio', await pick('Lounge Hour'))).toBe(false)
  expect(await identify(readEntry().songs)).toEqual(['Lounge Hour'])
  await cloud.mend('events')
  const [uri = ''] = readEntry().songs
  // The path is already in use, yet it counts as new because the backend does not have it.
  // Otherwise the answer would be undefined and the song would never be sent.
  expect(await save('audio', { uri })).toBe(true)
  // Loading the event once more shows that the backend itself now has the new song.
  await loadEventFromJSON(online)
  expect(await identify(readEntry().songs)).toEqual(['Lounge Hour'])
})

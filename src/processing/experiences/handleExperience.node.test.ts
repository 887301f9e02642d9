// The service cuts the guests out here: tests in Node have no browser that could.
import { beforeEach, expect, test, vi } from 'vitest'
import { scenes } from '../../booth/experience/paths.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { getVideoResolution } from '../../core/media/ffmpeg.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { setRandom } from '../../core/values/random.ts'
import { copyAsset, write } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { makeLayout } from '../../test/sessions.ts'
import type { Job } from '../job.ts'
import { handleExperience } from './handleExperience.ts'

/**
 * `friends` is the last photo, which matters where a failure of the last one counts for all.
 */
const photos = ['couple', 'kids', 'friends'].map((name) => ({ path: `${getGuestFolder()}/${name}.png` }))

/**
 * Holds only what the experiences need, hence the cast. Unless a test brings its own signal,
 * nothing aborts the job; `say` and `allow` are mocks, so that their calls can be read afterwards.
 */
function makeJob(experience: Partial<ExperienceSessionData>, signal = new AbortController().signal) {
  const experienceSessionData = { template: makeLayout(5), ...experience } as ExperienceSessionData
  const preferences = { ...defaultPreferences, peAiBasicEnabled: true, experienceSessionData }
  return { preferences, folder: getGuestFolder(), signal, say: vi.fn(), allow: vi.fn() } as unknown as Job
}

/**
 * Every scene is the same picture under another name, so only the file name in a request tells
 * which one was taken.
 */
const layScene = (folder: string, name: string) => copyAsset('packs/assets_eu/bggallery/Disco.png', `${folder}/${name}`)
/** What lies beside them. */
const layOthers = (folder: string) =>
  Promise.all(['.DS_Store', '._bg-1.png', 'choices_background.png'].map((name) => write(`${folder}/${name}`, '')))

/**
 * Keeps the requests that ask for work, as pairs of path and body, in the order in which they were
 * made. Other methods are left out.
 */
const askedFor = async () =>
  (await cloud.calls('ai')).flatMap(({ method, path, body }) => (method === 'POST' ? [[path, body]] : []))

beforeEach(async () => {
  await Promise.all(photos.map(({ path }) => copyAsset(`art/guests/${path.split('/').at(-1)}`, path)))
  // Forgets earlier requests and also ends the failure that a test may have set with `cloud.fail`,
  // or the next test would begin with a broken service.
  await Promise.all([cloud.forget('ai'), cloud.mend('ai')])
  // The last of each list.
  setRandom(() => 0.99)
})

/**
 * By default the name has to be one that `getImageSize` gives, which shows that the photo was
 * brought to the working size before it was sent.
 */
const file = (name: unknown = expect.stringMatching(/^experience_\d+\.jpg$/)) => expect.objectContaining({ name })
/**
 * These are the numbers of `workingSize`, as text, because that is how they stand in the request.
 */
const size = { width: '768', height: '1024' }
const toon = ['/image-fx', { prompt: '', ...size, change_faces: 'true', style: 'toon', image: file() }]
const marble = ['/image-fx', { prompt: 'in marblesh', ...size, change_faces: 'true', style: 'marble', image: file() }]
/**
 * Any name will do here.
 */
const cutOut = ['/rembg', { image: file(expect.any(String)) }]
const faceSwap = ['/faceswap', { format: 'portrait', target_image: file('bg-2.png'), faces: file() }]
const worldSwap = ['/image2', { format: 'portrait', prompt: 'A disco', image: file() }]
const relight = { foreground_image: file(), background_image: file('bg-2.png'), prompt: 'A disco', ...size }

/** What the service gets, and the pictures that come of it. */
test.each<[string, unknown[], string[]]>([
  ['marble_me', [marble], ['768x1024']],
  ['cartoon_me', [toon], ['768x1024']],
  ['winter_wonderland', Array(3).fill(cutOut), Array(3).fill('600x400')],
  ['rock_star', [faceSwap], ['800x1024']],
  ['disco_fever', [worldSwap], ['800x1024']],
  ['glam_me_up', [['/relight2', relight]], ['768x1024']],
  ['the_castelva_effect', [cutOut], ['600x400']],
  ['karaoke', [], []],
])('%s', async (key, requests, sizes) => {
  await Promise.all(['bg-1.png', 'bg-2.png'].map((name) => layScene(scenes(key), name)))
  await layOthers(scenes(key))
  const job = makeJob({ key, prompt: 'A disco' })
  // An answer of undefined counts as no pictures.
  const made = (await handleExperience(photos, job)) ?? []
  // Compares number and order as well: three photos are handed in each time, but only
  // `winter_wonderland` asks three times, and `karaoke` never.
  expect(await askedFor()).toEqual(requests)
  const found = await Promise.all(made.map(({ path }) => getVideoResolution(path)))
  expect(found.map((one) => `${one?.width}x${one?.height}`)).toEqual(sizes)
  for (const { path } of made) expect(path).toContain(job.folder)
  // Each picture needs a path of its own, or a later one would overwrite an earlier one.
  expect(new Set(made.map(({ path }) => path)).size).toBe(sizes.length)

  // From here on the service refuses, and the same job has to end without pictures.
  await cloud.fail('ai', { status: 400 })
  expect(await handleExperience(photos, job)).toBeUndefined()
})

test.each([
  ['Punk', 'punk.png'],
  ['', 'rock.png'],
])('of a face swap’s choices, “%s” leads to %s', async (sessionChoiceVal, name) => {
  const key = 'baby_face'
  await layOthers(scenes(key))
  // Each choice has its own folder. With an empty choice, the expected scene is the last one, as
  // `setRandom` draws it.
  await Promise.all([layScene(scenes(key, 'Punk'), 'punk.png'), layScene(scenes(key, 'Rock'), 'rock.png')])
  await handleExperience(photos, makeJob({ key, showChoice: true, sessionChoiceVal }))
  expect(await askedFor()).toEqual([['/faceswap', expect.objectContaining({ target_image: file(name) })]])
})

test.each([
  ['Ballroom', 'ballroom.png'],
  ['Moon', 'street.png'],
])('with the choice “%s” guests stand in the light of %s', async (sessionChoiceVal, name) => {
  const key = 'glam_me_up'
  // There is no folder for “Moon”, so `glamExperience` falls back to the scenes of the whole pack
  // and finds `street.png`.
  await Promise.all([layScene(scenes(key, 'Ballroom'), 'ballroom.png'), layScene(scenes(key), 'street.png')])
  await handleExperience(photos, makeJob({ key, showChoice: true, sessionChoiceVal }))
  expect(await askedFor()).toEqual([['/relight2', expect.objectContaining({ background_image: file(name) })]])
})

test('without a scene there is no face swap', async () => {
  // Only files that are no scenes lie there. If one were taken for a scene, a request would go
  // out.
  await layOthers(scenes('caveman'))
  expect(await handleExperience(photos, makeJob({ key: 'caveman' }))).toBeUndefined()
  expect(await askedFor()).toEqual([])
})

test('a photo that can’t be cut out keeps its place, and without the last one none changes', async () => {
  const key = 'spooky_halloween'
  await layScene(scenes(key), 'bg-1.png')
  const [couple, kids] = photos as [{ path: string }, { path: string }]
  const broken = { path: `${getGuestFolder()}/broken.jpg` }
  // The file exists but holds no picture, so the failure comes from its content and not from a
  // missing path.
  await write(broken.path, 'no photo')
  // Neither the guests' photos nor `broken.jpg` end like this, so the pattern tells made pictures
  // from those that stayed.
  const made = { path: expect.stringMatching(/\.jpg\.png$/) }
  const job = makeJob({ key })
  expect(await handleExperience([couple, broken, kids], job)).toEqual([made, broken, made])
  // Each message is said once for the whole job, not once per photo.
  expect(vi.mocked(job.say).mock.calls.flat()).toEqual(['SESSION_EXPERIENCE_LOADER', 'PROCESS_MEDIA'])
  expect(job.allow).toHaveBeenCalledWith(360_000)
  // The same three photos, but now the broken one is last, so the two that worked are given up as
  // well.
  expect(await handleExperience([couple, kids, broken], makeJob({ key }))).toBeUndefined()
})

test.each(['winter_wonderland', 'cartoon_me'])('once nobody waits, %s asks for nothing', async (key) => {
  // With a scene in place, its absence can't be the reason why nothing is asked.
  await layScene(scenes(key), 'bg-1.png')
  expect(await handleExperience(photos, makeJob({ key }, AbortSignal.abort()))).toBeUndefined()
  expect(await askedFor()).toEqual([])
})

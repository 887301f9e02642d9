/*
 * Makes whole films with a real FFmpeg and measures what comes out: length, size, brightness,
 * loudness and bit rate. Most tests start from one clip of two seconds, made once, whose
 * brightness tells its tenths of a second apart; so a film's picture reveals which moment of the
 * clip it shows. `job` builds the order for a film with its own file name, and `ProcessVideo`
 * turns it into a file from a recording or from photos. Its status messages gather in `said`,
 * which is emptied before each test.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type KalvionSessionType, Stabilisation } from '../../core/enums.ts'
import { executeWithArguments, getVideoBitRatio, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { defaultPreferences, type Preferences, updatePreferences } from '../../core/preferences.ts'
import { createEntry } from '../../event/effectEntries.ts'
import { exists, externalCache, list, write } from '../../platform/files.ts'
import { decode, makeClip, watch } from '../../test/films.ts'
import { type FilmJob, ProcessVideo } from './ProcessVideo.ts'

// As spies the functions still do their work, and their calls can be read afterwards.
vi.mock('../../core/media/ffmpeg.ts', { spy: true })

const { AUDIO, BLACK_FADE, BOOMERANG, BOUNCE1, COLLAGE_3X3, COLLAGE_5X5, POSTROLL, PREROLL } = VideoEffect

const said: string[] = []
/**
 * Films share one folder and some tests run at the same time, so the number keeps their files
 * apart.
 */
let jobs = 0
const job = (sessionType: KalvionSessionType, settings: Partial<Preferences> = {}, params = {}): FilmJob => ({
  params: { sessionType, template: { width: 180, height: 320 }, ...params },
  preferences: { ...defaultPreferences, ...settings },
  fileName: `${++jobs}-${sessionType}.mp4`,
  folder: `${externalCache}/guest`,
  signal: new AbortController().signal,
  say: (status) => said.push(status),
})

let clip: string
beforeAll(async () => {
  clip = await makeClip('clip.mp4')
})
beforeEach(() => {
  said.length = 0
})

/** Which tenths of the clip's seconds the film shows, at these of its own. */
async function findMoments(film: string, tenths: readonly number[]) {
  const [{ picture }, { picture: original }] = [await watch(film), await watch(clip)]
  // The moment is the tenth of the clip whose brightness is closest. Past the end of the film
  // there is no value: every distance is NaN, `indexOf` finds none, and the answer is -1, which
  // matches no expected moment.
  return tenths.map((tenth) => {
    const distances = original.map((value) => Math.abs(value - (picture[tenth] ?? Number.NaN)))
    return distances.indexOf(Math.min(...distances))
  })
}
/**
 * One tenth of a second either way is allowed, as cuts and frame rates do not fall exactly on
 * tenths.
 */
const near = (moment: number) => expect.toSatisfy((found: number) => Math.abs(found - moment) <= 1, `near ${moment}`)

test('a video keeps its time and its sound', async () => {
  const { path, duration } = await new ProcessVideo(job('video')).ofRecording(clip)
  expect(said).toEqual(['PROCESS_CROP', 'PROCESS_FILTERS', 'PROCESS_VIDEO', 'PROCESS_AUDIO'])
  expect(await getVideoResolution(path)).toEqual({ width: 180, height: 320 })
  expect(duration).toBeCloseTo(2, 1)
  expect(await findMoments(path, [3, 10, 17])).toEqual([near(3), near(10), near(17)])
  const { sound } = await watch(path)
  // The sound grows steadily louder over 20 tenths, and the middle of each counts: (3 + 0.5) / 20
  // = 0.175 and (17 + 0.5) / 20 = 0.875.
  expect([sound[3], sound[17]]).toEqual([expect.closeTo(0.175, 1), expect.closeTo(0.875, 1)])
})

test('no picture of a camera that delivers them in bursts is lost', async () => {
  const bursts = `${externalCache}/bursts.mp4`
  // Three pictures come 10 ms apart, then a pause until the next tenth of a second. Picture 4
  // stands at 1/10 + 1/100 = 0.11 seconds.
  const times = ['-vf', "settb=1/60000,setpts='(floor(N/3)/10+mod(N,3)/100)/TB'", '-enc_time_base', '1/60000']
  const form = [...times, '-vsync', 'passthrough', '-video_track_timescale', '60000', bursts]
  expect(await executeWithArguments(['-i', clip, ...form])).toBe(true)
  const { path } = await new ProcessVideo(job('video')).ofRecording(bursts)
  const pictures = ['-vf', 'scale=1:1', '-pix_fmt', 'gray', '-vsync', 'passthrough', '-f', 'rawvideo']
  // Each picture is shrunk to a single grey pixel, thus one byte. The 60 bytes are the clip's 60
  // pictures, 30 for each of its two seconds.
  expect((await decode(path, pictures)).byteLength).toBe(60)
})

test.each([COLLAGE_3X3, COLLAGE_5X5])('a clip before "%s"', async (effect) => {
  const selectedVideoFilters = [createEntry(PREROLL, '', clip), createEntry(effect, '')]
  // Neither side can be divided by 3 or 5, so the tiles of a collage do not come out even, and the
  // film still has to join with the clip before it.
  const made = job('video', { selectedVideoFilters }, { template: { width: 178, height: 322 } })
  expect((await new ProcessVideo(made).ofRecording(clip)).duration).toBeCloseTo(4, 0)
})

test.each([
  ['only two pictures of its clip', "'eq(n,0)+eq(n,45)'", 6],
  ['nothing of the end of its clip', "'lt(n,36)'", 8],
])('a boomerang lasts as long as it should when a busy machine has kept %s', async (_, kept, seconds) => {
  const [sparse, held] = [`${externalCache}/sparse.mp4`, `${externalCache}/held.mp4`]
  // Picture 45 stands at 45 / 30 = 1.5 seconds. Without `vfr` the gaps would be filled with
  // repeated pictures.
  const pictures = ['-vf', `select=${kept}`, '-vsync', 'vfr', '-bf', '0', '-y', sparse]
  expect(await executeWithArguments(['-i', clip, ...pictures])).toBe(true)
  // The last picture of a clip stays until its end.
  const end = ['-c', 'copy', '-bsf:v', String.raw`setts=duration=if(eq(N\,35)\,0.8/TB\,DURATION)`]
  expect(await executeWithArguments(['-i', sparse, ...end, '-y', held])).toBe(true)
  const { duration } = await new ProcessVideo(job('boomerang')).ofRecording(held)
  // With the default settings a boomerang lasts four times as long as its clip: about 1.5 seconds
  // give 6, and about 2 give 8.
  expect(duration).toBeCloseTo(seconds, 0)
})

test('a boomerang with a bounce in its middle lasts no longer', async () => {
  const selectedBoomerangFilters = [{ ...createEntry(BOUNCE1, ''), timeStart: 0.4, timeEnd: 0.7 }]
  const { duration } = await new ProcessVideo(job('boomerang', { selectedBoomerangFilters })).ofRecording(clip)
  // The same 8 seconds as without the bounce: 4 times the 2 seconds of the clip.
  expect(duration).toBeCloseTo(8, 0)
})

test('a film on the way goes as soon as the next one is there', async () => {
  // Two effects and the stabilisation give the film several stages, and so several files on its
  // way.
  const effects = { selectedVideoFilters: [createEntry(BOUNCE1, ''), createEntry(BLACK_FADE, '')] }
  const made = job('video', { ...effects, videoStabilisation: Stabilisation.LOW })
  // Leaves what follows the film's own prefix, such as 'steady.mp4'. Files of other films have no
  // second part and drop out.
  const readNames = async () =>
    (await list(made.folder))?.flatMap(({ name }) => name.split(made.fileName.replace('.mp4', '-'))[1] ?? [])
  const seen: ReturnType<typeof readNames>[] = []
  // The folder is read at every status message, which shows what is there as each stage begins.
  await new ProcessVideo({ ...made, say: () => seen.push(readNames()) }).ofRecording(clip)
  // The last one gives the film its sound, and may be needed until its end.
  expect((await Promise.all(seen)).at(-1)).toEqual(['steady.mp4', 'whole.mp4'])
  // At the end one file is left of all stages. The recording belongs to the caller and has to
  // stay.
  expect(await readNames()).toEqual(['finished.mp4'])
  expect(await exists(clip)).toBe(true)
})

const runsBack = [createEntry(BOOMERANG, '')]
// The last column maps tenths of a second in the film to those in the clip. At 120 the middle
// third, from 6.7 to 13.3, runs at a quarter of its speed: tenth 14 of the film shows 6.7 + 7.3 /
// 4 = 8.5.
test.concurrent.each<[string, KalvionSessionType, Partial<Preferences>, Record<number, number>]>([
  ['slow in its middle third', 'slomo', { slomoFPSRate: 120 }, { 3: 3, 14: 8.5, 25: 12, 35: 15 }],
  [
    'slow and back again',
    'slomo',
    { slomoFPSRate: 120, selectedSlomoFilters: runsBack },
    { 14: 8.5, 43: 15, 64: 8.5, 75: 3 },
  ],
  ['smoother, for a usual camera', 'slomo', {}, { 3: 3, 11: 9.6, 20: 17 }],
  ['there and back, twice as quick', 'boomerang', { boomerangRepeats: 2 }, { 5: 10, 15: 10, 25: 10, 35: 10 }],
  [
    'there and back, as filmed',
    'boomerang',
    { boomerangRepeats: 1, boomerangSpeed: 1 },
    { 5: 5, 15: 15, 25: 15, 35: 5 },
  ],
])('%s (%s)', async (_, type, settings, moments) => {
  const { path } = await new ProcessVideo(job(type, settings)).ofRecording(clip)
  // Number-like keys come in ascending order, and the values in the same one, so both lists match
  // item by item.
  const found = await findMoments(path, Object.keys(moments).map(Number))
  expect(found).toEqual(Object.values(moments).map(near))
})

test('clips before and after it, a frame and a song', async () => {
  // The clip before differs from the recording in shape, frame rate and sound, all of which have
  // to be brought into line before the films can be joined.
  const [before, after] = [
    await makeClip('before.mp4', { seconds: 1, size: '320x180', rate: 25, isHeard: false }),
    clip,
  ]
  const song = `${externalCache}/song.wav`
  const frame = `${externalCache}/frame.png`
  await executeWithArguments(['-f', 'lavfi', '-i', 'sine=d=2', song])
  // White at the top, and nothing below.
  const halves = 'color=white:s=90x80,format=rgba,pad=90:160:color=white@0'
  await executeWithArguments(['-f', 'lavfi', '-i', halves, '-frames:v', '1', frame])
  const list = [createEntry(PREROLL, '', before), createEntry(POSTROLL, '', after), createEntry(AUDIO, '', song)]
  const made = job('video', { selectedVideoFilters: list }, { overlayURL: frame })
  const { path, duration } = await new ProcessVideo(made).ofRecording(clip)
  // One second before, two of the recording and two after it.
  expect(duration).toBeCloseTo(5, 0)
  // Tenths 1, 11 and 31 lie near the start of each part, where the clip itself is dark. Brightness
  // there can come only from the white half of the frame.
  const { picture, sound } = await watch(path)
  // Only the recording lies beneath the frame.
  expect([picture[1], picture[11], picture[31]].map((value = Number.NaN) => value > 0.4)).toEqual([false, true, false])
  // The song is over before the film.
  expect(sound).toHaveLength(20)
})

test('what is white in a clip that a phone has filmed in HDR is not grey in the film', async () => {
  const hdr = `${externalCache}/hdr.mov`
  // These tags mark the clip as HLG with BT.2020 colours, as phones write it.
  const tags = ['-color_trc', 'arib-std-b67', '-colorspace', 'bt2020nc', '-color_primaries', 'bt2020']
  const form = ['-c:v', 'libx265', '-pix_fmt', 'yuv420p10le', ...tags, '-y', hdr]
  // The grey has 191 of 255, about 75%, which is the level of reference white in HLG. Taken for
  // ordinary video it would stay grey.
  expect(await executeWithArguments(['-f', 'lavfi', '-i', 'color=#bfbfbf:s=160x90:d=1', ...form])).toBe(true)
  const made = job('video', { selectedVideoFilters: [createEntry(PREROLL, '', hdr)] })
  const { path } = await new ProcessVideo(made).ofRecording(clip)
  // Tenth 5 is still within the clip before the recording, which lasts one second.
  expect((await watch(path)).picture[5]).toBeGreaterThan(0.85)
})

test("an operator's broken files and strange entries cost nobody the film", async () => {
  const broken = `${externalCache}/broken.mp4`
  await write(broken, 'no film')
  const unseen = `${externalCache}/overlay_black_unseen.mp4`
  // A file with sound and no picture, despite its name. Its 9 seconds must not stretch the film.
  expect(await executeWithArguments(['-f', 'lavfi', '-i', 'sine=d=9', unseen])).toBe(true)
  updatePreferences({ boomerangEffectsFiles: [unseen] })
  const selectedBoomerangFilters = [
    createEntry(PREROLL, '', broken),
    createEntry(POSTROLL, '', `${externalCache}/gone.mp4`),
    createEntry(AUDIO, '', broken),
    { ...createEntry(VideoEffect.MONOCHROME, ''), id: '../../x', color: '#fff:a=1,movie=/etc/passwd' },
    { ...createEntry(VideoEffect.OVERLAY_COLOR, ''), threshold: '0[x];[x]null' as never },
    createEntry('No such effect' as never, ''),
    createEntry(VideoEffect.OVERLAY_BLACK, ''),
  ]
  const made = job('boomerang', { selectedBoomerangFilters }, { overlayURL: broken })
  // The film is as long as a boomerang of the recording alone, so the clips that cannot be read
  // add nothing to it.
  expect((await new ProcessVideo(made).ofRecording(clip)).duration).toBeCloseTo(8, 0)
})

test.concurrent.each([
  ['without sound and with odd sides', 'video', { isHeard: false }, { width: 181, height: 321 }, 2],
  ['of half a second', 'slomo', { seconds: 0.5 }, { width: 180, height: 320 }, 0.58],
  ['of half a second, for a large template', 'boomerang', { seconds: 0.5 }, { width: 2102, height: 401 }, 2],
] as const)('a clip %s becomes a film (%s)', async (_, type, form, template, seconds) => {
  const short = await makeClip(`${type}.mp4`, form)
  const effects = [createEntry(BOUNCE1, ''), createEntry(BLACK_FADE, ''), createEntry(COLLAGE_3X3, '')]
  // Each session type reads its effects from its own setting, so all three get the same list.
  const settings = { selectedVideoFilters: effects, selectedSlomoFilters: effects, selectedBoomerangFilters: effects }
  const { path, duration } = await new ProcessVideo(job(type, settings, { template })).ofRecording(short)
  // The expected lengths vary from 0.58 to 2 seconds, so a fixed margin is tighter than rounding
  // to whole seconds.
  expect(Math.abs(duration - seconds)).toBeLessThan(0.15)
  // Sides come out even: 181 x 321 becomes 180 x 320. The large template is halved as well, from
  // 2102 x 401 to 1051 x 200.5, and then rounded down to 1050 x 200.
  expect(await getVideoResolution(path)).toEqual(
    type === 'boomerang' ? { width: 1050, height: 200 } : { width: 180, height: 320 },
  )
})

test('photos follow each other three times', async () => {
  const photos = ['black', 'white'].map((color) => ({ color, path: `${externalCache}/${color}.png` }))
  for (const { color, path } of photos)
    await executeWithArguments(['-f', 'lavfi', '-i', `color=${color}:s=90x160`, '-frames:v', '1', path])
  const made = job('animatedvideogif', { gifFrameDuration: 0.4 })
  const { path } = await new ProcessVideo(made).ofPhotos(photos.map(({ path }) => path))
  const { picture } = await watch(path)
  // Two photos of 0.4 seconds, three times over, make 2.4 seconds. Tenths 2, 6, 10 and so on fall
  // in the middle of each photo, where black gives 0 and white 1.
  expect([2, 6, 10, 14, 18, 22].map((tenth) => Math.round(picture[tenth] ?? Number.NaN))).toEqual([0, 1, 0, 1, 0, 1])
})

// The size limit turns into a bit rate through the length: 0.02 MB are 160,000 bits, and over 2
// seconds that is 80,000 per second. NaN stands for a film whose bit rate is left to the encoder.
test.each<[string, KalvionSessionType, Partial<Preferences>, (source: number) => number]>([
  ['a part of what was filmed', 'video', { videoCompression: 'MQ' }, (source) => source * 0.5],
  ['as much as its size allows', 'video', { videoCustomSize: true, videoTargetMaxSize: 0.02 }, () => 80_000],
  ['no more than was filmed', 'video', { videoCustomSize: true }, (source) => source],
  ['what the encoder takes', 'slomo', {}, () => Number.NaN],
])('a film has %s (%s)', async (_, type, settings, getBitrate) => {
  await new ProcessVideo(job(type, settings)).ofRecording(clip)
  // The last call is the one that wrote the finished film. These cases run one after another, so
  // no other film's call can come in between.
  const last = vi.mocked(executeWithArguments).mock.lastCall?.[0] ?? []
  const given = last.includes('-b:v') ? last[last.indexOf('-b:v') + 1] : undefined
  const expected = getBitrate(Number(await getVideoBitRatio(clip)))
  // Compared in steps of 2000 bits per second, which leaves room for rounding. Without the option
  // both sides are NaN, which `toBe` takes as equal.
  expect(Math.round(Number(given) / 2000)).toBe(Math.round(expected / 2000))
})

test('once nobody waits, no further stage begins', async () => {
  const end = new AbortController()
  // The first status message already ends the wait, so the film stops in its first stage.
  const made = { ...job('video'), signal: end.signal, say: () => end.abort() }
  await expect(new ProcessVideo(made).ofRecording(clip)).rejects.toThrow('gave nothing')
  const files = (await list(made.folder))?.filter(({ name }) => name.startsWith(made.fileName.replace('.mp4', '')))
  // A film that was given up leaves none of its files in the folder.
  expect(files).toEqual([])
})

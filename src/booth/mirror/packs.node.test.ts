/*
 * Installs the mirror booth's packs from their archives and checks that the paths the booth builds
 * lead to files that are there. The first two tests go through every theme and every voice,
 * because the path functions never look for themselves. The others cover packs that are half there
 * or torn, and the search for a recording whose name differs in case. Each test begins with empty
 * folders for themes and voices, and the random numbers are put back after it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { KalvionSessionType } from '../../core/enums.ts'
import { defaultPreferences, updatePreferences } from '../../core/preferences.ts'
import { setRandom } from '../../core/values/random.ts'
import { exists, makeFolder, remove, write } from '../../platform/files.ts'
import { findRecording } from './findRecording.ts'
import {
  checkIfMirrorBoothAssetsExist,
  downloadMirrorBoothFiles,
  getMirrorBoothFiles,
  unzipMirrorBoothFiles,
} from './packs.ts'
import {
  areYouReadyMB,
  attractScreenMB,
  countdownImageMB,
  customSessionIconMB,
  greatJobMB,
  mirrorAudios,
  mirrorThemes,
  photosLeft,
  pictureMB,
  processingMB,
  recordingMB,
  type SpokenLine,
  spokenLine,
  strikeAPose,
  thankyouImageMB,
} from './paths.ts'

beforeEach(async () => {
  for (const folder of [mirrorThemes, mirrorAudios]) {
    await remove(folder)
    await makeFolder(folder)
  }
})
afterEach(() => setRandom())

/**
 * A file that exists becomes an empty list, which flat() drops, so a failure names just the
 * missing paths.
 */
const findMissing = async (files: string[]) =>
  (await Promise.all(files.map(async (file) => ((await exists(file)) ? [] : file)))).flat()
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

test('the themes bring every animation that a mirror booth asks for', async () => {
  expect(await checkIfMirrorBoothAssetsExist()).toBe(false)
  // Two settings pages may ask at once.
  expect(await Promise.all([downloadMirrorBoothFiles(), downloadMirrorBoothFiles()])).toEqual([true, true])
  expect(await checkIfMirrorBoothAssetsExist()).toBe(true)
  // The settings come from the folders that were unpacked, so a theme added to the archive is
  // checked too.
  const themes = (await getMirrorBoothFiles()).map(({ name }) => name)
  expect(themes).toContain('Default')
  // As settings write it: "Mother's Day" becomes "mother's_day".
  const keys = themes.map((name) => name.toLowerCase().replace(' ', '_'))
  // Older settings write "mothers_day".
  const settings = [null, 'none', ...keys, ...keys.map((key) => key.replace("'", ''))]
  const files = settings.flatMap((theme) => [
    pictureMB(theme),
    attractScreenMB(theme),
    areYouReadyMB(theme),
    strikeAPose(theme),
    countdownImageMB(theme),
    recordingMB(theme),
    greatJobMB(theme),
    processingMB(theme),
    thankyouImageMB(theme),
    ...upTo(10).map((photos) => photosLeft(theme, photos)),
    ...Object.values(KalvionSessionType).flatMap((type) => customSessionIconMB(theme, type) || []),
  ])
  // Nine single animations, ten for the photos left and six session buttons. Types without a
  // button give an empty path, which is left out above; the count shows that no others are lost
  // that way.
  expect(files).toHaveLength(settings.length * 25)
  expect(await findMissing(files)).toEqual([])
})

/**
 * How many recordings each line has. For the countdown the number is the second, for the first two
 * lines it is drawn at random.
 */
const lines: [SpokenLine, count: number][] = [
  ['strikeAPose', 12],
  ['compliment', 12],
  ['countdown', 10],
  ['chooseScene', 1],
  ['sharing', 1],
  ['thanks', 1],
]

test('every voice has a recording of every line', async () => {
  expect(await downloadMirrorBoothFiles(true)).toBe(true)
  expect(await checkIfMirrorBoothAssetsExist(true)).toBe(true)
  const files = ['english-male', 'english-female', 'spanish-male', 'spanish-female'].flatMap((voice) =>
    lines.flatMap(([line, count]) =>
      upTo(count).map((number) => {
        // The middle of the wanted twelfth, so that a draw from 1 to 12 gives this number: for 3
        // it is 2.5 / 12, about 0.21.
        setRandom(() => (number - 0.5) / 12)
        const speaking = { mirrorBoothEnabled: true, mirrorboothVoiceOverAnimations: true }
        const preferences = { ...defaultPreferences, ...speaking, mirrorboothVoiceOverLanguage: voice }
        // A line that stays silent leaves the voice's name here, which is no file and so shows up
        // as missing.
        return spokenLine(line, preferences, line === 'countdown' ? number : undefined) ?? voice
      }),
    ),
  )
  // 12 + 12 + 10 + 3 single lines make 37, times four voices. A number drawn twice would make the
  // set smaller.
  expect(new Set(files).size).toBe(148)
  expect(await findMissing(files)).toEqual([])
})

test('a pack is there only once it is unpacked', async () => {
  // A hidden file alone doesn't make a pack, nor is it listed as a theme below.
  await write(`${mirrorThemes}/.DS_Store`, '')
  expect(await checkIfMirrorBoothAssetsExist()).toBe(false)
  await write(`${mirrorThemes}/Default/Thanks/thankyou.json`, '{}')
  expect(await checkIfMirrorBoothAssetsExist()).toBe(true)
  expect((await getMirrorBoothFiles()).map(({ name }) => name)).toEqual(['Default'])

  // The theme written above doesn't make up for a failed unpacking: the pack counts as absent
  // until a download succeeds.
  await write(`${mirrorThemes}/temp.zip`, 'PK torn')
  expect(await unzipMirrorBoothFiles()).toBe(false)
  expect(await checkIfMirrorBoothAssetsExist()).toBe(false)
  expect(await downloadMirrorBoothFiles()).toBe(true)
  expect(await checkIfMirrorBoothAssetsExist()).toBe(true)
})

test.each([
  ['inbetween-en-male-7.mp3', 'english-male', 'inbetween-en-male-7.mp3'],
  ['Inbetween-en-male-7.mp3', 'english-male', 'Inbetween-en-male-7.mp3'],
  ['Inbetween-en-male-8.mp3', 'english-male', undefined],
  ['Inbetween-en-male-7.mp3', 'german-male', undefined],
])('of a pack with %s, a booth that speaks %s plays %s', async (name, mirrorboothVoiceOverLanguage, found) => {
  const folder = `${mirrorAudios}/Photo transition animations`
  await write(`${folder}/${name}`, '')
  updatePreferences({
    mirrorBoothEnabled: true,
    mirrorboothVoiceOverAnimations: true,
    mirrorboothVoiceOverLanguage,
  })
  // Draws number 7 of 12, so a pack that has only number 8 gives nothing. The German voice is
  // unknown and gets no path to search for.
  setRandom(() => 0.5)
  expect(await findRecording('compliment')).toBe(found && `${folder}/${found}`)
})

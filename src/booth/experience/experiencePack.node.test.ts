// The pack as it is downloaded: what an info file promises has to lie beside it, or guests find it missing.
import { beforeAll, expect, test } from 'vitest'
import type { ExperienceSessionData, ExperienceTexts } from '../../core/records.ts'
import { getThemeName } from '../../core/values/texts.ts'
import { unzip } from '../../platform/archives.ts'
import { copyAsset, exists, externalCache, externalFiles, listNames, read } from '../../platform/files.ts'
import { listScenes } from '../../processing/experiences/scenePictures.ts'
import {
  countdownOfExperience,
  experienceButton,
  processingOfExperience,
  sharingBackgroundOfExperience,
  thanksOfExperience,
} from './paths.ts'

/**
 * Nothing is optional here, unlike in the type that the booth reads with: the pack is held to more
 * than the booth insists on.
 */
type Info = { title: string; description: ExperienceTexts; session: ExperienceSessionData }

/** In each language of the booth's menu. */
const texts = { en: expect.stringMatching(/./), es: expect.stringMatching(/./), pt: expect.stringMatching(/./) }
const pack = `${externalFiles}/experiencebooth`

// Unpacked once for all tests, which only read from it. The results are checked here, so that a
// broken archive shows itself as such and not as a long list of missing files.
beforeAll(async () => {
  const archive = `${externalCache}/experiencebooth.zip`
  expect(await copyAsset('packs/assets_us/experiencebooth.zip', archive)).toEqual({ ok: true })
  expect(await unzip(archive, pack)).toEqual({ ok: true })
})

/**
 * Needed whatever the session's flags say; `promised` adds the files that depend on them.
 */
const ofEach = [
  'lottie.json',
  'background.png',
  'game_title.png',
  'preview.png',
  'theme/Are You Ready/areyouready.json',
]

/** Names of files beside the info file. */
const promised = ({ session }: Info) => [
  ...ofEach,
  ...(session.animatedOverlay ? ['animated_overlay.mp4'] : []),
  ...(session.animatedOverlay2 ? ['animated_overlay2.mp4'] : []),
  ...(session.backgroundMusic || session.karaoke ? ['bgmusic.mp3'] : []),
  ...(session.showSessionOverlayAnimated ? ['session_overlay.json'] : []),
  ...(session.showSessionOverlay && !session.showSessionOverlayAnimated ? ['session_overlay.png'] : []),
  ...(session.stillOverlay ? ['still_overlay.png'] : []),
  ...(session.showChoice ? ['scenes/choices_background.png'] : []),
]

/** The booth looks for these by the experience's key. */
const foundByKey = [
  countdownOfExperience,
  processingOfExperience,
  thanksOfExperience,
  sharingBackgroundOfExperience,
] as const

/**
 * Gives back the paths and not just a yes or no, so that a failing test names the files.
 * `Promise.all` keeps the order, which lets the index join each answer to its path.
 */
const findMissing = async (paths: readonly string[]) => {
  const found = await Promise.all(paths.map(exists))
  return paths.filter((_, index) => !found[index])
}

test('every experience has what it promises', async () => {
  const names = await listNames(`${pack}/experiences`)
  // An empty folder would let the loop pass without checking anything; one known name rules that
  // out.
  expect(names).toContain('Glam Me Up')
  for (const name of names) {
    const home = `${pack}/experiences/${name}`
    const info: Info = JSON.parse((await read(`${home}/info.json`)) ?? '')
    const { key, template, choices } = info.session
    // The title must be the folder's name, because `makeRecord` builds its paths from the title.
    // The key must lead to the same name, as other files are looked up by key.
    expect([info.title, getThemeName(key)]).toEqual([name, name])
    // `toEqual` wants exactly these three languages, each with some text; a further one would fail
    // too.
    expect(info.description).toEqual(texts)
    expect(template).toMatchObject({
      width: expect.any(Number),
      height: expect.any(Number),
      version: expect.any(Number),
    })
    expect(template).toMatchObject({
      numberOfPhotos: expect.any(Number),
      photos: expect.any(Array),
      positionQR: expect.any(Array),
    })
    const paths = promised(info).map((file) => `${home}/${file}`)
    // Both kinds are checked together: the promised names are put behind the experience's folder,
    // while those found by key are complete paths already.
    expect(await findMissing([...paths, ...foundByKey.map((find) => find(key))])).toEqual([])
    if (choices) expect(choices.question).toEqual(texts)
    // Without `value` only the texts of an answer are left, so they can be compared like the
    // description. Each value also needs at least one scene, or guests could choose an answer that
    // has no picture.
    for (const { value, ...answer } of choices?.options ?? []) {
      expect(answer).toEqual(texts)
      expect((await listScenes(key, value))?.length, `${name}: ${value}`).toBeGreaterThan(0)
    }
  }
})

test('every game of the mirror box has what its tile opens', async () => {
  const names = await listNames(`${pack}/games`)
  expect(names).toContain('Hat Tower')
  for (const name of names) {
    const home = `${pack}/games/${name}`
    const info: Info = JSON.parse((await read(`${home}/info.json`)) ?? '')
    expect(info).toMatchObject({ title: name, description: texts, buttons: { gaming: true } })
    expect(getThemeName(info.session.key)).toBe(name)
    // Fewer files than an experience needs: no preview, no theme and nothing for a session.
    const files = ['lottie.json', 'background.png', 'game_title.png'].map((file) => `${home}/${file}`)
    expect(await findMissing(files)).toEqual([])
  }
})

test('the pack brings the badges, buttons and sounds that all experiences share', async () => {
  // The same five names that `getBadges` can return; the detail page puts `btn_` before them to
  // find the picture.
  const badges = ['gaming', 'single', 'multi', 'photo', 'video'].map((name) => `${pack}/buttons/btn_${name}.png`)
  const sounds = ['scroll', 'enter_detail', 'exit_detail'].map((name) => `${pack}/sounds/${name}.mp3`)
  const buttons = (['sharing_discard', 'sharing_done'] as const).map(experienceButton)
  expect(await findMissing([...badges, ...sounds, ...buttons])).toEqual([])
})

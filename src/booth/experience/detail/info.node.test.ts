/*
 * Checks how an info file becomes the record of a session, without a browser or any files.
 * `makeRecord` is compared as a whole, so a field too many fails as much as one missing. The other
 * tests cover which records can start, the order of the badges and the choice of language.
 */
import { expect, test } from 'vitest'
import type { ExperienceSessionData } from '../../../core/records.ts'
import { changeLanguage } from '../../../i18n/i18n.ts'
import { canStart, type ExperienceInfo, getBadges, getSessionType, inLanguage, makeRecord } from './info.ts'

const folder = '/kalvion/files/experiencebooth/experiences/Disco Fever'
const session = {
  key: 'disco_fever',
  type: 'photo',
  template: { width: 600, height: 800, numberOfPhotos: 1, photos: [], positionQR: [], version: 4 },
} as ExperienceSessionData
const both = { showSessionOverlay: true, sessionOverlayPath: `${folder}/session_overlay.json` }

// Each row has the session's own fields, the buttons, and what must be added to the record.
test.each<[string, Partial<ExperienceSessionData>, ExperienceInfo['buttons'], Partial<ExperienceSessionData>]>([
  ['nothing', {}, undefined, {}],
  ['an overlay', { animatedOverlay: true }, {}, { animatedOverlayPath: `file://${folder}/animated_overlay.mp4` }],
  ['another', { animatedOverlay2: true }, {}, { animatedOverlay2Path: `file://${folder}/animated_overlay2.mp4` }],
  ['music', { backgroundMusic: true }, {}, { backgroundMusicPath: `file://${folder}/bgmusic.mp3` }],
  ['a still overlay', { stillOverlay: true }, {}, { stillOverlayPath: `file://${folder}/still_overlay.png` }],
  ['a question', { showChoice: true }, {}, { choiceBackground: `file://${folder}/scenes/choices_background.png` }],
  [
    'a picture over the session',
    { showSessionOverlay: true },
    {},
    { sessionOverlayPath: `file://${folder}/session_overlay.png` },
  ],
  ['an animation over it', { showSessionOverlayAnimated: true }, {}, both],
  ['either of them', { showSessionOverlay: true, showSessionOverlayAnimated: true }, {}, both],
  ['something for one guest', {}, { single: true }, { outline: 'single' }],
  ['something for one guest or several', {}, { single: true, multi: true }, {}],
])('an experience with %s', (_, own, buttons, added) => {
  const info = { title: 'Disco Fever', buttons, session: { ...session, ...own } }
  expect(makeRecord(info, true)).toEqual({ ...session, ...own, ...added })
  // The outline depends on the operator's setting too; with it off, even an experience for a
  // single guest gets none.
  expect(makeRecord(info, false)?.outline).toBeUndefined()
})

test('without a session there is no record', () => {
  expect(makeRecord({ title: 'Disco Fever', buttons: { single: true } }, true)).toBeUndefined()
})

// An unknown type is passed through unchanged and is refused only by `canStart`. A template
// without a size fails because undefined > 0 is false, and a question without options because
// guests couldn't get past it.
test.each<[Partial<ExperienceSessionData>, string, boolean]>([
  [{}, 'photo', true],
  [{ type: 'gif' }, 'animatedvideogif', true],
  [{ type: 'hologram' as 'gif' }, 'hologram', false],
  [{ template: {} as ExperienceSessionData['template'] }, 'photo', false],
  [{ showChoice: true }, 'photo', false],
  [{ showChoice: true, choices: { question: { en: '', es: '', pt: '' }, options: [] } }, 'photo', false],
])('%j starts a session of the type %s: %s', (own, type, starts) => {
  const record = { ...session, ...own } as ExperienceSessionData
  expect(getSessionType(record)).toBe(type)
  expect(canStart(record)).toBe(starts)
})

// The order comes from the list in info.ts, not from the object, which names `video` first here. A
// badge set to false is left out.
test('badges stand in their order', () => {
  expect(getBadges({ title: '', buttons: { video: true, photo: false, multi: true, single: true } })).toEqual([
    'single',
    'multi',
    'video',
  ])
  expect(getBadges({ title: '' })).toEqual([])
})

test.each([
  ['es-ES', 'Hola'],
  ['pt-BR', 'Hi'],
  ['fr', 'Hi'],
  ['en', 'Hi'],
])('in %s guests read %s', (language, text) => {
  changeLanguage(language)
  expect(inLanguage({ en: 'Hi', es: 'Hola', pt: '' })).toBe(text)
  expect(inLanguage(undefined)).toBe('')
})

/*
 * Takes the upload sheet and the reset of button designs through whole runs, and compares which
 * settings they write and in what order. The module that writes the settings is spied on, so its
 * functions still do their work while their arguments and call order are recorded. A case lays
 * stored designs over the defaults, confirms or resets one table's page, and then has the recorded
 * calls turned into lines to compare. The last test looks at preferences and files instead.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { deleteAssets, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { exists, externalCache, externalFiles, write } from '../../platform/files.ts'
import { saveFiles } from '../../settings/files/changeFiles.ts'
import { startingFiles } from '../../settings/files/storedFiles.ts'
import { designFiles, resetDesigns } from './designs.ts'
import { type DesignTable, designTables } from './designTables.ts'

// Vitest lifts this above the imports, so the modules under test get the spied functions too. With
// `spy: true` these keep their behaviour, which the last test needs to find real effects.
vi.mock('../../event/uploads/fileSettings.ts', { spy: true })

const {
  app_branding_button_designs: sessions,
  app_branding_header_button_designs: header,
  mirrorbooth_button_designs: mirrorSessions,
  mirrorbooth_header_button_designs: mirrorHeader,
} = designTables
const resources = `${externalFiles}/resources`

beforeEach(() => {
  // Forgets recorded calls but not behaviour. Without it `written` would also list the calls of
  // earlier cases.
  vi.clearAllMocks()
  setPreferences({ ...defaultPreferences, eventID: 7 })
})

/** The settings in the order in which they were written, each new file with its place and type. */
function written() {
  // Each call hands over a list of settings, so the result is a list of lists until `flat` below.
  const removals = vi.mocked(deleteAssets).mock.calls.map(([items]) => items.map(({ key, val }) => `${key}: ${val}`))
  const uploads = vi
    .mocked(uploadAssets)
    .mock.calls.map(([assets]) => assets.map(({ key, file, val }) => `${key}: ${val} ${file.type}`))
  // The defaults let a call that never came pass the check: a missing removal counts as 0, a
  // missing upload as infinity. A reset uploads nothing, so its removal, whatever its number, is
  // still the smaller.
  const [removal = 0] = vi.mocked(deleteAssets).mock.invocationCallOrder
  const [upload = Number.POSITIVE_INFINITY] = vi.mocked(uploadAssets).mock.invocationCallOrder
  expect(removal).toBeLessThan(upload)
  // Removals can be put in front unsorted, because the check above has shown that the first of
  // them ran before the first upload.
  return [...removals, ...uploads].flat().map((line) => line.replace(`${resources}/`, ''))
}

/**
 * For example, `designsOf('button', 'gif')` gives `['button_design_gif']`.
 */
const designsOf = (buttons: string, ...names: string[]) => names.map((name) => `${buttons}_design_${name}`)

/** Confirms the page's sheet with these files, by their titles. A name without a file takes the design away. */
async function confirm(table: DesignTable, chosen: Record<string, string>) {
  const files = designFiles(table)
  const before = startingFiles(files)
  const slots = files.places.map(async ({ title }, slot) => {
    const name = chosen[title]
    // Compared with undefined because an empty name is a choice of its own. A title left out keeps
    // the file it started with, '' ends as `{}`, and a name gets a new file.
    if (name === undefined) return before[slot]
    // A folder for each title keeps two picks of the same name apart, as with 'logo.jpg' for both
    // Liveview On and Gallery.
    const uri = `${externalCache}/picked/${title}/${name}`
    if (name) await write(uri, name)
    return name ? { name, uri } : {}
  })
  // Without a browser nothing can be seen of them.
  await saveFiles({ ...files, options: {} }, await Promise.all(slots))
}

// In the first row the stored video is not touched and so has no line. Slomo is emptied, and photo
// and boomerang never had a file, so all three become null. Of 'final.logo.png' only the piece
// before the extension stays, which gives 'logo-animatedgif.png', while 'my%20button' keeps its
// percent sign.
test.each<[page: string, DesignTable, stored: object, chosen: Record<string, string>, lines: string[]]>([
  [
    'sessions',
    sessions,
    { buttonDesignVideo: '/video.png', buttonDesignSlomo: '/slomo.json' },
    { 'AI Photo': 'my%20button.json', GIF: 'final.logo.png', Slomo: '' },
    [
      'button_design_photo: null',
      'button_design_slomo: null',
      'button_design_boomerang: null',
      'button_design_photo_ai: my%20button-photo_ai.json application/json',
      'button_design_gif: logo-animatedgif.png image/png',
    ],
  ],
  [
    'the header',
    header,
    { buttonDesignSettings: '/a.png', buttonDesignGallery: '/b.png' },
    { 'Liveview On': 'logo.jpg', Gallery: 'logo.jpg' },
    [
      'button_design_liveview_off: null',
      'button_design_liveview_on: logo-liveview_on.jpg image/jpeg',
      'button_design_gallery: logo-gallery.jpg image/jpeg',
    ],
  ],
  [
    "a mirror's sessions",
    mirrorSessions,
    { mirrorboothButtonDesignPhoto: '/photo.png', mirrorboothButtonDesignSlomo: '/slomo.json' },
    { 'AI Photo': 'logo.png', Video: 'logo.png', GIF: 'logo.png', Boomerang: 'logo.png', Slomo: '' },
    [
      'mirrorbooth_button_design_slomo: null',
      'mirrorbooth_design_photo_ai: logo-mb-photo_ai.png image/png',
      'mirrorbooth_button_design_video: logo-mb-video.png image/png',
      'mirrorbooth_button_design_gif: logo-mb-animatedgif.png image/png',
      'mirrorbooth_button_design_boomerang: logo-mb-boomerang.png image/png',
    ],
  ],
  [
    "a mirror's header",
    mirrorHeader,
    {},
    { Settings: 'logo.png' },
    ['mirrorbooth_button_design_gallery: null', 'mirrorbooth_button_design_settings: logo-settings.png image/png'],
  ],
])('a confirmation for %s clears what is empty, then stores what is new', async (_, table, stored, chosen, lines) => {
  updatePreferences(stored)
  await confirm(table, chosen)
  expect(written()).toEqual(lines)
})

// The order of the keys counts, too. Nothing is stored beforehand, so this also shows that a reset
// writes null for designs that are already empty.
test.each<[page: string, DesignTable, keys: string[]]>([
  ['sessions', sessions, designsOf('button', 'photo_ai', 'photo', 'video', 'slomo', 'gif', 'boomerang')],
  ['the header', header, designsOf('button', 'settings', 'gallery', 'liveview_on', 'liveview_off')],
  [
    "a mirror's sessions",
    mirrorSessions,
    ['mirrorbooth_design_photo_ai', ...designsOf('mirrorbooth_button', 'photo', 'video', 'slomo', 'gif', 'boomerang')],
  ],
  ["a mirror's header", mirrorHeader, designsOf('mirrorbooth_button', 'settings', 'gallery')],
])('a reset for %s clears all', async (_, table, keys) => {
  await resetDesigns(table)
  expect(written()).toEqual(keys.map((key) => `${key}: null`))
})

// Both tables name the file for Settings 'logo-settings.png', so the two settings point to one
// file. The first reset must leave it for the mirror, and the second, with no setting left that
// names it, must delete it.
test('a file that two buttons share stays until both are without it', async () => {
  const logo = `${resources}/logo-settings.png`
  for (const table of [header, mirrorHeader]) await confirm(table, { Settings: 'logo.png' })
  expect(readPreferences()).toMatchObject({ buttonDesignSettings: logo, mirrorboothButtonDesignSettings: logo })
  await resetDesigns(header)
  expect(await exists(logo)).toBe(true)
  await resetDesigns(mirrorHeader)
  expect(await exists(logo)).toBe(false)
})

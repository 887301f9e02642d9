import { beforeEach, expect, test } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalCache, externalFiles, write } from '../../platform/files.ts'
import { saveFiles } from './changeFiles.ts'
import { markedWith, type TitledFiles } from './fileSetting.ts'
import { startingFiles } from './storedFiles.ts'

beforeEach(() => setPreferences({ ...defaultPreferences, eventID: 7 }))

const designs: TitledFiles = {
  places: [
    { key: 'button_design_photo', title: 'Photo', target: markedWith('photo') },
    { key: 'button_design_video', title: 'Video', target: markedWith('video') },
    { key: 'button_design_gif', title: 'GIF', target: markedWith('animatedgif') },
  ],
  options: { skipEventDataUpdate: true },
}

test('designs change together, while one that stays is left alone', async () => {
  updatePreferences({ buttonDesignPhoto: '/a.png', buttonDesignVideo: '/b.png' })
  const [photo] = startingFiles(designs)
  await write(`${externalCache}/logo.png`, 'logo')
  await saveFiles(designs, [photo, {}, { name: 'logo.png', uri: `${externalCache}/logo.png` }])
  const uri = `${externalFiles}/resources/logo-animatedgif.png`
  expect(readPreferences()).toMatchObject({
    buttonDesignPhoto: '/a.png',
    buttonDesignVideo: null,
    buttonDesignGif: uri,
  })
  expect(startingFiles(designs)).toEqual([photo, {}, { name: 'logo-animatedgif.png', uri }])
  expect(saveFiles({ ...designs, places: designs.places.slice(2) }, startingFiles(designs).slice(2))).toBe(undefined)
})

test('a setting without a field shows the file that the tree names', () => {
  const value = JSON.stringify([{ id: 4, filename: 'icon.png' }])
  updatePreferences({ eventData: [{ key: 'tab_logo_favicon', option: 'file', value }] })
  expect(startingFiles({ key: 'tab_logo_favicon' })).toEqual([{ name: 'icon.png', uri: 'icon.png' }])
  expect(startingFiles({ key: 'tab_logo_favicon', options: { isPhotoAICustom: true } })).toEqual([])
})

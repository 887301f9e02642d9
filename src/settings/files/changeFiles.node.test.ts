import { beforeEach, expect, test } from 'vitest'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { isStored } from '../../event/uploads/fileSettings.ts'
import { externalCache, externalFiles, listNames, read, write } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { getDisplayValue } from '../rules/displayValue.ts'
import { saveFiles } from './changeFiles.ts'
import { fileSettingOf, markedWith, type OneFile, type TitledFiles } from './fileSetting.ts'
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

test('a file that the backend has refused is used here, says so, and is sent again when it is confirmed', async () => {
  const { id: eventID, accessKey } = ordinary
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  const logo = { ...fileSettingOf({ key: 'app_branding_event_logo' }), options: {} }
  const sky = { ...fileSettingOf({ key: 'app_branding_app_background_image' }), options: { skipEventDataUpdate: true } }
  const confirm = async (setting: OneFile, chosen = startingFiles(setting)) => {
    const result = await saveFiles(setting, chosen)
    return result && isStored(result)
  }
  const shown = () => {
    const row = listNodes(readPreferences().eventData ?? []).find(({ key }) => key === logo.key)
    return getDisplayValue(row ?? {}, {}, readPreferences())
  }
  const pick = async (name: string) => {
    const uri = `${externalCache}/picked/${name}`
    await write(uri, name)
    return [{ name, uri }]
  }

  await cloud.fail('events', { status: 503, only: 'POST' })
  expect(await confirm(logo, await pick('rose.png'))).toBe(false)
  expect([await read(readPreferences().appBrandingEventLogo ?? ''), shown()]).toEqual(['rose.png', 'Failed'])
  expect(await confirm(logo)).toBe(false)
  // The setting of this one is the backend's to change.
  expect(await confirm(sky, await pick('sky.png'))).toBe(false)
  expect(await listNames(`${externalCache}/picked`)).toEqual([])
  const named = (word: string) => async () =>
    (await listNames(`${externalFiles}/resources`)).filter((name) => name.includes(word)).length
  expect([await named('rose')(), await named('sky')()]).toEqual([1, 0])

  await cloud.mend('events')
  expect(await confirm(logo)).toBe(true)
  expect([shown(), await named('rose')()]).toEqual(['Uploaded', 1])
  expect(await confirm(logo)).toBe(undefined)
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  expect(await read(readPreferences().appBrandingEventLogo ?? '')).toBe('rose.png')
})

test('a setting without a field shows the file that the tree names', () => {
  const value = JSON.stringify([{ id: 4, filename: 'icon.png' }])
  updatePreferences({ eventData: [{ key: 'tab_logo_favicon', option: 'file', value }] })
  expect(startingFiles({ key: 'tab_logo_favicon' })).toEqual([{ name: 'icon.png', uri: 'icon.png' }])
  expect(startingFiles({ key: 'tab_logo_favicon', options: { isPhotoAICustom: true } })).toEqual([])
})

import { beforeEach, expect, test } from 'vitest'
import { controlCloud } from '../../../cloud/client.ts'
import { changeLanguage } from '../../i18n/i18n.ts'
import { config } from '../../platform/config.ts'
import { externalFiles, list, write } from '../../platform/files.ts'
import { deleteAlbum, writeToAlbum } from '../media/album.ts'
import { updatePreferences } from '../preferences.ts'
import { forceGDPR, sendLogEvent, setIdSingular } from './analytics.ts'
import { getOnlineDateTime, internetConnection } from './network.ts'

const cloud = controlCloud(new URL(config.PROBE_URL).origin)
beforeEach(() => cloud.forget('analytics'))

test('an event goes to both services, the date only to one', async () => {
  setIdSingular(9)
  sendLogEvent('sharing', { origin: 'gallery', platform: 'other' })
  await expect.poll(() => cloud.calls('analytics')).toHaveLength(2)
  const calls = await cloud.calls('analytics')
  const bodyOf = (path: string) => calls.find((call) => call.path === path)?.body
  const parameters = { origin: 'gallery', platform: 'android' }
  expect(bodyOf('/attribution')).toEqual({ name: 'sharing', parameters, user: '9' })
  expect(bodyOf('/events')).toEqual({
    name: 'sharing',
    parameters: { ...parameters, date: expect.stringMatching(/^\w{3} \w{3} \d\d \d{4} [\d:]{8} GMT[+-]\d{4}/) },
  })
})

test('an answer other than 200 counts as no internet', async () => {
  expect(await internetConnection()).toBe(true)
  expect(Math.abs(Number(await getOnlineDateTime()) - Date.now())).toBeLessThan(5000)
  await cloud.fail('probe', { status: 503 })
  expect(await internetConnection()).toBe(false)
  expect(await getOnlineDateTime()).toBeUndefined()
})

test('the album goes, also the one that another language named', async () => {
  updatePreferences({ eventID: 57 })
  const photo = `${externalFiles}/photo.jpg`
  await write(photo, 'photo')
  for (const language of ['en', 'es']) {
    changeLanguage(language)
    await writeToAlbum(photo)
  }
  expect(await list('/kalvion/album')).not.toEqual([])
  await deleteAlbum()
  expect(await list('/kalvion/album')).toEqual([])
})

test.each([
  ['NL', true],
  ['NO', true],
  ['GB', false],
  ['nl', false],
  [undefined, false],
])('consent in %s: %s', (country, forced) => {
  expect(forceGDPR({ country })).toBe(forced)
})

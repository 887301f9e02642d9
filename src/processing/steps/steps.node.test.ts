// The service cuts the guests out here: tests in Node have no browser that could.
import { beforeEach, expect, test, vi } from 'vitest'
import { getGuestFolder } from '../../core/guest.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import { assetPath, copy, externalFiles } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { makeLayout } from '../../test/sessions.ts'
import type { Job } from '../job.ts'
import { replaceBackgrounds } from './background.ts'
import { makeGlamorous } from './glam.ts'

const beach = assetPath('packs/assets_eu/bggallery/Beach.png')
const photos = ['couple', 'missing', 'kids'].map((name) => ({ path: assetPath(`art/guests/${name}.png`) }))
const [couple, missing, kids] = photos as [{ path: string }, { path: string }, { path: string }]

const { selectedPhotoFilters: filters } = defaultPreferences
const backgroundGallery = { ...filters.backgroundGallery, onlineRemove: true, selectedPath: beach }
const job = {
  params: { sessionType: 'photo', template: makeLayout(3) },
  preferences: { ...defaultPreferences, selectedPhotoFilters: { ...filters, backgroundGallery } },
  folder: getGuestFolder(),
  signal: new AbortController().signal,
  say: vi.fn(),
  allow: vi.fn(),
} as unknown as Job

beforeEach(async () => {
  vi.clearAllMocks()
  await cloud.forget('ai')
})

test('all photos get another background, and guests read which one is being made', async () => {
  const changed = await replaceBackgrounds([couple, kids], job)
  expect(changed).toEqual([couple, kids].map(() => ({ path: expect.stringContaining(job.folder) })))
  expect(new Set(changed?.map(({ path }) => path)).size).toBe(2)
  expect(vi.mocked(job.say).mock.calls.flat()).toEqual([
    { text: 'Removing background\n(Photo 1/2)' },
    { text: 'Removing background\n(Photo 2/2)' },
    'PROCESS_MEDIA',
  ])
  expect(job.allow).toHaveBeenCalledWith(360_000)
})

test('when one photo can’t get another background, none does', async () => {
  expect(await replaceBackgrounds([couple, missing, kids], job)).toBeUndefined()
  expect(await cloud.calls('ai')).toHaveLength(2)
})

test('a photo whose guests chose no background keeps its own', async () => {
  const selectedPhotoFilters = { ...filters, backgroundGallery: { ...backgroundGallery, selectedPaths: [beach, ''] } }
  const preferences = { ...job.preferences, selectedPhotoFilters }
  const changed = await replaceBackgrounds([couple, kids], { ...job, preferences })
  expect(changed).toEqual([{ path: expect.stringContaining(job.folder) }, kids])
})

test('each photo that can be cut out becomes glamorous', async () => {
  await copy(beach, `${externalFiles}/resources/glam_bg.png`)
  const made = { path: expect.stringContaining(job.folder) }
  expect(await makeGlamorous(photos, job)).toEqual([made, missing, made])
})

import { beforeEach, expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../core/constants.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { list, read, remove, write } from '../../platform/files.ts'
import { push, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { cleanupLocalOverlayFiles, readMissedOverlays, removeTemplates, updateOverlays } from './liveOverlays.ts'
import { readRemoved } from './removedTemplates.ts'

const folder = '/kalvion/files/overlays'
const listFolder = async () =>
  ((await list(folder)) ?? []).map(({ name }) => name).filter((name) => name.startsWith('7'))

const template = {
  id: 77,
  template_type: 'photo',
  overlay_file: { id: 1, filename: 'art/frame.png' },
  background_file: { id: 2, filename: '' },
  preview_file: { id: 999, filename: 'gone.png' },
  position_data: '{"width":1200}',
}

beforeEach(async () => {
  await cloud.mend('events')
  await remove(folder)
  const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }
  expect(await loadEventFromJSON(demo)).toBe(true)
})

test('a template that the owner adds joins those of the event, and leaves without a trace', async () => {
  const { photoTemplateDesign: before } = readPreferences()
  updateOverlays([template])
  updateOverlays({ ...template, id: '77' })
  await expect.poll(() => readPreferences().photoTemplateDesign.templateID.at(-1)).toBe(77)
  const { photoTemplateDesign: design } = readPreferences()
  const overlay = `${folder}/77_photo_overlay_frame.png`
  const positioning = `${folder}/77_photo_positioning_218900.json`
  const added = { overlays: overlay, overlayFileIDs: 1, previews: '', backgroundURL: '', positioning, templateID: 77 }
  for (const [name, entry] of Object.entries(added)) {
    const earlier = before[name as keyof typeof before] as unknown[]
    expect(design[name as keyof typeof design]).toEqual([...earlier, entry])
  }
  expect(await read(positioning)).toBe(template.position_data)

  updateOverlays({ ...template, id: '77', deleted: 1 })
  expect(readPreferences().photoTemplateDesign).toEqual(before)
  await expect.poll(listFolder).toEqual([])
})

test('a template that its owner deletes has its files until the guests have gone, who may have chosen it', async () => {
  updateOverlays(template)
  await expect.poll(() => readPreferences().photoTemplateDesign.templateID).toContain(77)
  const files = await listFolder()
  push('Session', { sessionType: 'photo' })
  updateOverlays({ ...template, deleted: true })
  expect(readPreferences().photoTemplateDesign.templateID).not.toContain(77)
  expect(await listFolder()).toEqual(files)
  reset('Main')
  await expect.poll(listFolder).toEqual([])
})

test.each([
  ['gif_still', 'photoBurstPhotoTemplateDesign', { backgroundURL: [''] }],
  ['gif_animated', 'photoBurstVideoTemplateDesign', { is4k: [true] }],
  ['video', 'videoTemplateDesign', { is4k: [true] }],
] as const)('a template of the kind %s goes to %s', async (template_type, field, design) => {
  updatePreferences({ [field]: { overlays: [], previews: [], templateID: [] } })
  updateOverlays({ id: 'a/7', template_type, is4k: 1 })
  await expect.poll(() => readPreferences()[field]).toMatchObject({ templateID: ['a/7'], overlays: [''], ...design })
})

test.each([
  ['another event is loaded', () => updatePreferences({ eventID: 5 })],
  ['its owner has deleted it again', () => updateOverlays({ ...template, deleted: true })],
])('files that arrive when %s are of no use', async (_, change) => {
  await cloud.fail('events', { delay: 300, only: '/assets/' })
  updateOverlays(template)
  await expect.poll(listFolder).toHaveLength(1)
  change()
  const { photoTemplateDesign } = readPreferences()
  await expect.poll(listFolder).toHaveLength(0)
  expect(readPreferences().photoTemplateDesign).toEqual(photoTemplateDesign)
})

test('a clean-up deletes previews that nobody needs, and nothing else', async () => {
  const kept = ['7_photo_overlay_a_photo_preview_.png', '7_photo_captions_a.png', '7_video_preview_next.png']
  for (const name of [...kept, '7_photo_preview_old.png', '7_slomo_preview_old.png'])
    await write(`${folder}/${name}`, '')
  const { videoTemplateDesign, photoTemplateDesign } = readPreferences()
  const next = { ...videoTemplateDesign, previews: [`${folder}/7_video_preview_next.png`] }
  // Of the event that is still in use while the next one's files are loaded.
  await cleanupLocalOverlayFiles({
    ...readPreferences(),
    videoTemplateDesign: next,
    photoTemplateDesign: { ...photoTemplateDesign, previews: [] },
  })
  await expect.poll(listFolder).toEqual(kept.sort())
  const names = photoTemplateDesign.previews.map((path) => path.split('/').at(-1))
  expect((await list(folder))?.map(({ name }) => name)).toEqual(expect.arrayContaining(names))
})

test('removed templates leave the others side by side, whatever arrives meanwhile', async () => {
  const add = (id: number) => updateOverlays({ ...template, id, preview_file: { id: 1, filename: `${id}.png` } })
  const ids = () => readPreferences().photoTemplateDesign.templateID
  for (const id of [71, 72, 73]) {
    add(id)
    await expect.poll(ids).toContain(id)
  }
  const previewOf = (id: number) => `${folder}/${id}_photo_preview_${id}.png`
  const { photoTemplateDesign: before } = readPreferences()
  await write(`${folder}/7_photo_preview_stray.png`, '')
  add(74)
  await removeTemplates([previewOf(73), previewOf(71), `${folder}/7_photo_preview_stray.png`])
  await expect.poll(ids).toEqual([...before.templateID.filter((id) => id !== 71 && id !== 73), 74])
  const { photoTemplateDesign: design } = readPreferences()
  const at = ids().indexOf(72)
  expect([design.previews[at], design.positioning?.[at]]).toEqual([
    previewOf(72),
    `${folder}/72_photo_positioning_218900.json`,
  ])
  expect(new Set(Object.values(design).map(({ length }) => length))).toEqual(new Set([ids().length]))
  expect((await listFolder()).filter((name) => /^7(1|3|_)/.test(name))).toEqual([])
  expect((await cloud.calls('events')).filter(({ method }) => method === 'DELETE')).toEqual([])
})

test('the frame of an archive leaves each design that has it, and no own one', async () => {
  const own = `${folder}/7_photo_overlay_own.png`
  const design = { overlays: ['logo.png'], previews: [], templateID: [], positioning: 'own.json' }
  updatePreferences({
    eventToken: null,
    folderName: 'party',
    photoTemplateDesign: design,
    photoAITemplateDesign: { overlays: ['logo.png', own], previews: ['', own], templateID: ['', 7] },
  })
  await removeTemplates(['/kalvion/files/event/party/logo.png'])
  const { photoTemplateDesign, photoAITemplateDesign } = readPreferences()
  expect([photoTemplateDesign, photoAITemplateDesign]).toEqual([
    { ...design, overlays: [] },
    { overlays: [own], previews: [own], templateID: [7] },
  ])
})

test('files of templates that could not be had come later, and each template keeps its place', async () => {
  const load = () => loadEventFromJSON({ env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY })
  await remove(folder)
  await cloud.fail('events', { status: 500, only: '/assets/' })
  expect(await load()).toBe(true)
  const { overlays, templateID } = readPreferences().photoTemplateDesign
  expect(overlays.every((path) => path === '')).toBe(true)
  await cloud.mend('events')
  await readMissedOverlays()
  await expect.poll(() => readPreferences().photoTemplateDesign.overlays.every(Boolean)).toBe(true)
  const { photoTemplateDesign: design } = readPreferences()
  expect(design.templateID).toEqual(templateID)
  expect(new Set(Object.values(design).map(({ length }) => length))).toEqual(new Set([templateID.length]))
})

test('a picture that can never be had leaves the others of its template alone, and brings no removed one back', async () => {
  const [seen, gone] = [
    { id: 1, filename: 'seen.png' },
    { id: 999, filename: 'gone.png' },
  ]
  const lacking = { ...template, background_file: gone, preview_file: seen }
  const readDesign = () => readPreferences().photoTemplateDesign
  const readCalls = async () => (await cloud.calls('events')).map(({ path }) => path.split('/').at(-1))
  updateOverlays(lacking)
  await expect.poll(() => readDesign().templateID).toContain(77)
  const before = readDesign()
  await cloud.forget('events')
  await cloud.fail('events', { status: 404, held: true, only: '/assets/999' })
  updateOverlays(lacking)
  await cloud.untilHeld('events')
  await removeTemplates([`${folder}/77_photo_preview_seen.png`])
  await cloud.mend('events')
  await expect.poll(readCalls).toEqual(['999'])
  await expect.poll(listFolder).toEqual([])
  expect(readDesign().templateID).toEqual(before.templateID.filter((id) => id !== 77))
})

test('a frame that an archive gives to several session types can leave one of them', async () => {
  const design = { overlays: ['logo.png'], previews: [], templateID: [] }
  updatePreferences({
    ...{ eventToken: null, folderName: 'party' },
    ...{ videoTemplateDesign: design, slomoTemplateDesign: design, photoBurstVideoTemplateDesign: design },
  })
  for (const type of ['slomo', 'animatedvideogif']) await removeTemplates(['/kalvion/files/event/party/logo.png'], type)
  const { videoTemplateDesign, slomoTemplateDesign, photoBurstVideoTemplateDesign } = readPreferences()
  const left = [videoTemplateDesign, slomoTemplateDesign, photoBurstVideoTemplateDesign]
  expect(left.map(({ overlays }) => overlays)).toEqual([['logo.png'], [], []])
})

test.each([{ torn: true }, { status: 500 }, { status: 403 }])(
  'a removed template stays away from this booth while its backend does not delete it, and is told again: %j',
  async (failure) => {
    const event = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY }
    expect(await loadEventFromJSON(event)).toBe(true)
    const listIds = () => readPreferences().photoTemplateDesign.templateID
    const [first, ...others] = listIds()
    await cloud.fail('events', { ...failure, only: 'DELETE' })
    await removeTemplates(readPreferences().photoTemplateDesign.previews.slice(0, 1))
    await readMissedOverlays()
    expect(await loadEventFromJSON({ ...event, current: readPreferences(), keepStatistics: true })).toBe(true)
    expect([listIds(), readRemoved(readPreferences())]).toEqual([others, [first]])

    await cloud.mend('events')
    await readMissedOverlays()
    expect([listIds(), readRemoved(readPreferences())]).toEqual([others, []])
    // Nobody here remembers it any more.
    expect(await loadEventFromJSON({ ...event, current: readPreferences(), keepStatistics: true })).toBe(true)
    expect(listIds()).toEqual(others)
    await fetch(`${cloud.address}/events/settings/${ONLINE_DEMO_PB_EVENT_ID}/example`, { method: 'POST' })
  },
)

import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { pass, setSpeed } from '../core/clock.ts'
import { getGuestFolder } from '../core/guest.ts'
import { getAIFilters } from '../core/internet/aiService.ts'
import { getVideoResolution } from '../core/media/ffmpeg.ts'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import type { AIScene, WorkflowStyle } from '../core/records.ts'
import { assetPath, copy, externalFiles, makeFolder } from '../platform/files.ts'
import { toAnswer } from '../platform/internet/http.ts'
import { services } from '../platform/internet/services.ts'
import { cloud } from '../test/cloud.ts'
import { type AITask, generateAIImage } from './generateAIImage.ts'
import { isToyBox } from './workflows.ts'

const folder = getGuestFolder()
const photo = { path: `${folder}/photo.png`, orientation: 'portrait' } as const
const own = (name: string) => `file:///${externalFiles}/custom-ai-scenes/${name}.png`
const file = (name: string) => ({ name, type: expect.stringMatching('image/'), size: expect.any(Number) })
const fitted = (name: string) => file(expect.stringMatching(`^resized_${name}_\\d+\\.jpg$`))

beforeAll(async () => {
  await makeFolder(folder)
  await copy(assetPath('art/guests/couple.png'), photo.path)
  await copy(assetPath('art/guests/kids.png'), own('own').replace('file:///', ''))
})

beforeEach(async () => {
  await cloud.forget('ai')
  await cloud.mend('ai')
})

const generate = ({
  preferences,
  ...task
}: Partial<Omit<AITask, 'preferences'>> & { preferences?: Partial<Preferences> }) =>
  generateAIImage({
    photo,
    slot: { width: 600, height: 900 },
    folder,
    signal: new AbortController().signal,
    ...task,
    preferences: { ...defaultPreferences, eventID: 7, eventToken: 'token', ...preferences },
  })

/** What the service was sent, in its order. */
const sent = async () => (await cloud.calls('ai')).filter(({ method }) => method === 'POST')

const scene = (more: Partial<AIScene>): AIScene => ({
  id: null,
  name: '',
  preview: own('own'),
  preview_landscape: own('own'),
  category: 'faceswap',
  ...more,
})
const faces = { target_image: file('own.png'), faces: file('photo.png') }
const image = file('photo.png')

test.each<[string, Partial<Preferences>, Omit<Partial<AITask>, 'preferences'>, string, object]>([
  [
    "an event's own picture",
    { photoAISelectedID: own('own'), photoAICustomScenes: [scene({})] },
    {},
    '/faceswap',
    { format: 'portrait', ...faces },
  ],
  [
    'a picture that belongs to no scene any more',
    { photoAISelectedID: own('own') },
    {},
    '/faceswap',
    { format: 'portrait', ...faces },
  ],
  [
    'a scene of the service, in a square place',
    { photoAISelectedID: 101, photoAISelectedScenes: [scene({ id: 101, category: 'worldswap' })] },
    { slot: { width: 5, height: 5 } },
    '/txt2img',
    { format: 'landscape', prompt_id: '101', image },
  ],
  [
    'a described world',
    { photoAISelectedID: own('own'), photoAICustomScenes: [scene({ category: 'worldswap', prompt: 'On Mars' })] },
    {},
    '/image2',
    { format: 'portrait', prompt: 'On Mars', image },
  ],
  [
    'a cartoon',
    {
      photoAISelectedID: own('own'),
      photoAICustomScenes: [scene({ category: 'cartoon', prompt: 'Inked', change_faces: true })],
    },
    {},
    '/image-fx',
    { format: 'portrait', prompt: 'Inked', change_faces: 'true', image },
  ],
  [
    'words for the photo itself',
    { photoAISelectedID: own('own'), photoAICustomScenes: [scene({ category: 'generative', prompt: 'As stone' })] },
    {},
    '/img2img',
    { format: 'portrait', prompt: 'As stone', image },
  ],
  [
    "an experience's picture",
    {},
    { experience: { sceneCat: 'faceswap', image: own('own') } },
    '/faceswap',
    { format: 'portrait', ...faces },
  ],
  [
    "an experience's world",
    {},
    { experience: { sceneCat: 'worldswap', prompt: 'A forest' } },
    '/image2',
    { format: 'portrait', prompt: 'A forest', image },
  ],
])('guests get into %s', async (_, preferences, task, path, body) => {
  const made = await generate({ preferences, ...task })
  expect(await getVideoResolution(made)).toMatchObject({ width: expect.any(Number) })
  expect(made.startsWith(folder)).toBe(true)
  expect(await sent()).toMatchObject([{ path, body }])
  expect(Object.keys((await sent())[0]?.body as object)).toEqual(Object.keys(body))
})

const kids = own('own').replace('file:////', 'file:///')
const style = (more: Partial<WorkflowStyle>): WorkflowStyle => ({
  id: 11,
  name: '',
  title: '',
  category: 'cartoon',
  preview: kids,
  visible: true,
  ...more,
})
const job = {
  event_id: '7',
  user_token: '…',
  width: '800',
  height: '1024',
  mode: 'async',
  image1: fitted('imageOne'),
  debug: 'true',
}

test.each<[string, Partial<WorkflowStyle>, object, Partial<AITask>?]>([
  ['of the service', { name: 'comic' }, { ...job, filter_id: '11', enable_faceswap: 'true' }],
  ['with clothes', { id: 1 }, { ...job, filter_id: '1', enable_faceswap: 'false', image2: fitted('imageTwo') }],
  [
    'with a background',
    { id: 3, mask: kids },
    {
      ...job,
      filter_id: '3',
      enable_faceswap: 'false',
      image2: fitted('imageTwo'),
      mask_image: fitted('maskImage'),
    },
  ],
  [
    "of the event's own words",
    { id: 6, prompt: 'Golden', seed: 5 },
    { ...job, filter_id: '6', enable_faceswap: 'true', seed: '5', prompt: 'Golden' },
  ],
  [
    'with two others, on a lying screen',
    { id: 8, compositions: [kids, kids], prompt: '', seed: '' },
    {
      ...job,
      width: '1024',
      height: '800',
      filter_id: '8',
      enable_faceswap: 'false',
      image2: fitted('imageTwo'),
      image3: fitted('imageThree'),
    },
    { photo: { ...photo, orientation: 'landscape' } },
  ],
])('guests get a picture %s', async (_, choice, body, task) => {
  const options = { styleChoice: style(choice), customStyleChoice: null }
  const made = await generate({ preferences: { peAiBasicEnabled: false }, options, ...task })
  expect(await getVideoResolution(made)).toEqual({
    width: Number(body['width' as never]),
    height: Number(body['height' as never]),
  })
  const [{ body: form = {} } = {}] = await sent()
  expect(form).toEqual(body)
})

test('a toy box has what its guests have written, whatever they wrote', async () => {
  const list = await getAIFilters()
  const styleChoice = typeof list === 'object' && list.filters?.find(isToyBox)
  if (!styleChoice) return expect.unreachable()
  const options = { styleChoice, customStyleChoice: ['"Ana" 🎉 <b>', "it's; red"] } as const
  expect(await generate({ preferences: { peAiBasicEnabled: false }, options, photo: { path: photo.path } })).not.toBe(
    '',
  )
  expect(await sent()).toMatchObject([
    { body: { width: '800', height: '800', title: '"Ana" 🎉 <b>', box_color: "it's; red", items: ' ' } },
  ])
})

test('without a style there is nothing to ask for', async () => {
  expect(await generate({ preferences: { peAiBasicEnabled: false } })).toBe('')
  expect(await sent()).toEqual([])
})

test.each([
  ['no JSON', 'Bad gateway'],
  ['nothing', 'null'],
  ['no picture', '{"message":"busy"}'],
  ['a picture that is gone', JSON.stringify({ image: `${cloud.address}/ai/pictures/none.jpg` })],
  ['a web page', JSON.stringify({ image: `${cloud.address}/` })],
  ['a folder above', '{"image":".."}'],
  ['a file of the booth', JSON.stringify({ image: `file://${photo.path}` })],
])('a service that answers %s has made no picture', async (_, text) => {
  const answer = await toAnswer(async () => ({ status: 200, headers: {}, text }))
  const post = vi.spyOn(services.ai, 'post').mockResolvedValue(answer)
  expect(await generate({})).toBe('')
  post.mockRestore()
})

test('a job that fails, or never ends, has made no picture, and one whose guests have left is followed all the same', async () => {
  const options = { styleChoice: style({}), customStyleChoice: null }
  const ask = (task: Partial<AITask> = {}) =>
    generate({ preferences: { peAiBasicEnabled: false }, options, ...task } as never)
  await cloud.endJobs('error')
  expect(await ask()).toBe('')

  await cloud.endJobs('never')
  const end = new AbortController()
  const left = ask({ signal: end.signal })
  const countQuestions = async () => (await cloud.calls('ai')).filter(({ path }) => path.includes('status')).length
  await expect.poll(countQuestions).toBeGreaterThan(2)
  end.abort()
  expect(await left).toBe('')
  await expect.poll(countQuestions).toBeGreaterThan((await countQuestions()) + 1)

  setSpeed(0)
  const endless = ask()
  await expect
    .poll(async () => {
      await pass(60_000)
      return Promise.race([endless, 'waiting'])
    })
    .toBe('')
  setSpeed(1)
  await cloud.endJobs(0)
})

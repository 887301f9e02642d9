/*
 * Checks the wizard's rules without a browser: how options become form fields, when they count as
 * filled in, what an order contains, and which files may be chosen. Most cases start from one
 * example look and put answers into it with `updateFieldText`, the same way the wizard does. They
 * therefore also cover the trip through JSON that the answers make.
 */
import { expect, test } from 'vitest'
import { SharingAction } from '../../../core/enums.ts'
import { newRequest, type QueueItem } from '../../../queue/records.ts'
import { type MirteloMediaChoice, selectUploaded, toggleSelectGalleryItems } from './choices.ts'
import { readOptions, templateOptions, updateFieldText, validateFields } from './options.ts'
import { createOrderForm } from './orderForm.ts'

/**
 * Each option covers a case. Option 2 stands before option 1 to show that the written order
 * counts, option 3 is null and so isn't asked for, and option 5 has no type, which leaves it
 * without a row.
 */
const party = {
  id: 7,
  options: JSON.stringify({
    option2: 'TITLE',
    type2: 'string',
    text2: 'Summer party',
    option1: 'LOGO',
    type1: 'IMAGE',
    option3: null,
    type3: 'string',
    option4: 'AUDIO',
    type4: 'AUDIO',
    option5: 'HIDDEN',
  }),
}
const logo = { uri: '/kalvion/cache/picked/1.png', name: 'our logo.png', type: 'image/png', size: 9 }
const song = { uri: '/kalvion/cache/picked/2.mp3', name: 'song.mp3', type: 'audio/mpeg', size: 9 }

/**
 * The path serves as the key too, so two files made with the same name count as the same choice.
 */
const file = (name: string) => {
  const path = `file:///kalvion/files/gallery/${name}`
  return { key: path, name, path, thumbnail: '' }
}

test('the form shows what can be filled in, in the order of the options', () => {
  const filled = updateFieldText(updateFieldText(party, '2', 'Hi "there"'), '1', logo)
  expect(templateOptions(readOptions(filled) ?? {})).toEqual([
    { number: '2', input: 'text', text: 'Hi "there"', file: undefined, example: 'Summer party' },
    { number: '1', input: 'picture', text: '', file: logo, example: '' },
    { number: '4', input: 'sound', text: '', file: undefined, example: '' },
  ])
  // Emptying a picture stores an empty string in place of the file, and the field must not go on
  // showing the old one.
  expect(templateOptions(readOptions(updateFieldText(filled, '1', '')) ?? {})[1]?.file).toBeUndefined()
})

// The last three are valid JSON but no records, so they are refused like broken text. The look
// then has to come back as the very same object, which `toBe` checks.
test.each([undefined, null, '', '{"option1"', '[]', 'null', '7'])('options that are %j ask for nothing', (options) => {
  const template = { options: options as string }
  expect(readOptions(template)).toBeUndefined()
  expect(updateFieldText(template, '1', 'text')).toBe(template)
})

// The case with `option12` has no `value12`. It also shows that everything behind the word
// `option` is the number, so 12 isn't taken for option 1, which has an answer.
test.each([
  [{}, true],
  [{ option1: null }, true],
  [{ option1: 'TITLE', value1: 'Hi' }, true],
  [{ option1: 'TITLE', value1: '' }, false],
  [{ option1: 'TITLE', value1: 'Hi', option12: 'HIDDEN' }, false],
  [{ option1: 'LOGO', value1: logo }, true],
])('whether %j is filled in: %s', (options, isFilled) => expect(validateFields(options)).toBe(isFilled))

test('an order has all its fields, and the files in their order', () => {
  // Options 3 and 5 are left out on purpose: the first isn't asked for, the second is asked for
  // but has no answer.
  const answers = { '1': logo, '2': 'Anna & Tom', '4': song }
  const template = Object.entries(answers).reduce(
    (before, [number, value]) => updateFieldText(before, number, value),
    party,
  )
  const event = { eventID: 300102, userToken: 'user' }
  const form = createOrderForm({
    template,
    format: 'Square',
    choices: [file('b.jpg'), file('a.mp4')],
    event,
    time: 1000,
  })
  expect(form.map(({ name }) => name)).toEqual([
    ...['id_catalog', 'id_event', 'size', 'token'],
    ...Array.from({ length: 10 }, (_, index) => [`media${index + 1}`, `option${index + 1}`]).flat(),
  ])
  // The first 14 parts are the four general ones and five pairs. Option 3 is null in the look and
  // goes out as the word `null`, while option 5 exists without an answer and goes out empty. The
  // file names carry the time plus the position from zero, so options 1 and 4 get 1000 and 1003.
  expect(form.slice(0, 14)).toEqual([
    { name: 'id_catalog', value: '7' },
    { name: 'id_event', value: '300102' },
    { name: 'size', value: 'square' },
    { name: 'token', value: 'user' },
    { name: 'media1', value: 'b.jpg' },
    { name: 'option1', file: logo.uri, fileName: 'mirtelo_1000_image.png', type: 'image/png' },
    { name: 'media2', value: 'a.mp4' },
    { name: 'option2', value: 'Anna & Tom' },
    { name: 'media3', value: '' },
    { name: 'option3', value: 'null' },
    { name: 'media4', value: '' },
    { name: 'option4', file: song.uri, fileName: 'mirtelo_1003_audio.mp3', type: 'audio/mpeg' },
    { name: 'media5', value: '' },
    { name: 'option5', value: '' },
  ])
})

test('ten files fit into a reel, and those behind one that is taken out move up', () => {
  const files = Array.from({ length: 11 }, (_, index) => file(`${index}.jpg`))
  const toggle = (choices: readonly MirteloMediaChoice[], position: number) =>
    toggleSelectGalleryItems(choices, files[position] as MirteloMediaChoice)
  // Choosing all eleven files in turn leaves the first ten, as the last one finds no room.
  const full = files.reduce<readonly MirteloMediaChoice[]>(toggleSelectGalleryItems, [])
  expect(full.map(({ name }) => name)).toEqual(files.slice(0, 10).map(({ name }) => name))
  expect(toggle(full, 10)).toEqual(full)
  // Taking out the file at position 1 makes room, so the eleventh can now join at the end, and
  // `2.jpg` moves up to second place.
  expect(
    toggle(toggle(full, 1), 10)
      .map(({ name }) => name)
      .slice(0, 2),
  ).toEqual(['0.jpg', '2.jpg'])
})

test('only files whose upload has ended can be chosen', () => {
  const item = (path: string, change: object, action: SharingAction = SharingAction.aws): QueueItem => ({
    path,
    insertTime: 0,
    sharing: [{ ...newRequest<SharingAction>({ action }), ...change }],
  })
  // Only the first entry counts. The second hasn't ended, the third ended with an error and
  // without an upload, and the fourth did end well but was sent by email, which doesn't put the
  // file online.
  const queue = [
    item('done.jpg', { uploaded: true, finished: true }),
    item('waits.jpg', {}),
    item('refused.jpg', { finished: true, error: 403 }),
    item('mailed.jpg', { uploaded: true, finished: true }, SharingAction.email),
  ]
  const files = ['new.jpg', 'waits.jpg', 'refused.jpg', 'mailed.jpg', 'done.jpg'].map(file)
  expect(selectUploaded(files, queue).map(({ name }) => name)).toEqual(['done.jpg'])
  // Without a queue nothing is known to be uploaded, so no file is offered.
  expect(selectUploaded(files, undefined)).toEqual([])
})

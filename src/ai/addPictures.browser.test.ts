import { expect, test } from 'vitest'
import files from '../../cloud/events/examples/files.ts'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../activation/loadEvent.ts'
import { updatePreferences } from '../core/preferences.ts'
import { readListSetting } from '../event/lists.ts'
import { copyAsset, externalCache } from '../platform/files.ts'
import { cloud } from '../test/cloud.ts'
import { addPictures } from './addPictures.ts'

const list = 'pe_ai_faceswap_prompts'
const open = ({ id, accessKey }: typeof files | typeof testEvent) =>
  loadEventFromJSON({ env: 'prod', eventID: id, accessKey })

test.each<[string, () => unknown]>([
  ['an event that was opened meanwhile', () => open(testEvent)],
  [
    'a text that has taken the place of its list',
    () => updatePreferences({ eventData: [{ key: list, value: 'Once upon a time' }] }),
  ],
])('a picture that arrives late writes nothing over %s', async (_, change) => {
  expect(await open(files)).toBe(true)
  const uri = `${externalCache}/picked/moon`
  await copyAsset('img/example_bg.png', uri)
  await cloud.fail('events', { held: true, only: 'POST' })
  const describe = () => ({ prompt: 'The moon' })
  const work = addPictures([{ key: 'pe_ai_faceswap_files', file: { uri, name: 'moon.png' } }], { list, describe })
  const outcome = expect(work).rejects.toThrow(list)
  await change()
  const before = readListSetting(list)
  await cloud.mend('events')
  await outcome
  expect(readListSetting(list)).toEqual(before)
})

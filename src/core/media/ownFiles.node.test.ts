import { expect, test } from 'vitest'
import { getOwnFiles } from './ownFiles.ts'

const path = '/kalvion/files/resources/A filename in the sand.png'

test.each([
  ['a file, whatever it is called', path, [path]],
  ['several', JSON.stringify([path, '']), [path]],
  ['files still on their way', '[{"id":4,"filename":"sand.png"}]', []],
  ['one still on its way', '{"id":4,"filename":"sand.png"}', []],
  ['nothing', null, []],
])('%s', (_, setting, files) => expect(getOwnFiles(setting)).toEqual(files))

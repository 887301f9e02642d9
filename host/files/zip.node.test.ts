import { buffer } from 'node:stream/consumers'
import { expect, test } from 'vitest'
import yauzl from 'yauzl'
import { zip } from './zip.ts'

test('an archive holds each file under its name', async () => {
  const files = [
    { name: 'empty.txt', data: Buffer.alloc(0) },
    { name: "Mother's Day/señal ☀.json", data: Buffer.from('{"sun": true}') },
  ]
  const archive = await yauzl.fromBufferPromise(zip(files))
  const unpacked = []
  for await (const entry of archive.eachEntry()) {
    unpacked.push({ name: entry.fileName, data: await buffer(await archive.openReadStreamPromise(entry)) })
  }
  expect(unpacked).toEqual(files)
})

// A page that does nothing but count, and tells the test what the store has promised to keep.
import { openStore, readJson, saved, writeJson } from '../../src/core/store.ts'
import { connect } from '../../src/platform/host.ts'

declare global {
  function confirmCount(count: number): void
}

connect()
await openStore()
for (let count = (readJson<number>('count') ?? 0) + 1; ; count++) {
  writeJson('count', count)
  if (await saved()) confirmCount(count)
}

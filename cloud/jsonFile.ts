import { readFileSync, renameSync, writeFileSync } from 'node:fs'

/** Keeps one value over restarts. Each write is whole or didn't happen. */
export function openJson<Value>(path: string, first: Value) {
  let value = first
  try {
    value = JSON.parse(readFileSync(path, 'utf8'))
  } catch {
    // Nothing was kept yet.
  }
  return {
    read: () => value,
    write(next: Value) {
      writeFileSync(`${path}.new`, JSON.stringify(next))
      renameSync(`${path}.new`, path)
      value = next
    },
  }
}

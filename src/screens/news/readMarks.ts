// Which news an operator has read, by their keys. A broken list counts as an empty one.
import { MMKV_UPDATES_READ } from '../../core/storageKeys.ts'
import { storageGet, useText, writeJson } from '../../core/store.ts'
import { parseList } from '../../core/values/json.ts'
import type { NewsItem } from './getUpdates.ts'

const isIn = (marks: readonly unknown[], key: number) => marks.some((mark) => String(mark) === String(key))

export function markAsRead(items: readonly NewsItem[]) {
  const marks = parseList(storageGet(MMKV_UPDATES_READ))
  const added = items.map(({ key }) => key).filter((key) => !isIn(marks, key))
  writeJson(MMKV_UPDATES_READ, [...marks, ...added])
}

/** Tells of an item whether it has been read. */
export function useReadMarks() {
  const marks = parseList(useText(MMKV_UPDATES_READ))
  return ({ key }: NewsItem) => isIn(marks, key)
}

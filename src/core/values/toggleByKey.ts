/** Takes out all entries with this one's key, or puts it at the end when there is none. */
export function toggleByKey<Entry extends { key?: string }>(entries: readonly Entry[], entry: Entry) {
  const others = entries.filter(({ key }) => key !== entry.key)
  return others.length < entries.length ? others : [...entries, entry]
}

/** What an event's QR code says, as the scanner gets it from a picture. */
export type DeepLink = readonly { value: string }[]

/** Reads a link that activates an event: …?info=<event id>-<access key>&version=1&env=prod. Other parts don't matter. */
export function readDeepLink(link: string): DeepLink | undefined {
  if (!URL.canParse(link)) return undefined
  const { searchParams: query } = new URL(link)
  const [event_id, ...key] = (query.get('info') ?? '').split('-')
  const payload = { key: key.join('-'), event_id, version: query.get('version'), env: query.get('env') }
  return [{ value: JSON.stringify(payload) }]
}

import { ask, gone, host } from './host.ts'

type Digest = { ok: true; text: string } | { ok: false; reason: string }

export const md5 = (text: string) => ask<Digest>(async () => ({ ok: true, text: await host.digest.md5(text) }), gone)

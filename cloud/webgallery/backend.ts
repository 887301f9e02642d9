import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import type { Settings } from '../../host/settings.ts'
import { account } from '../events/event.ts'
import { openJson } from '../jsonFile.ts'
import type { Gallery } from './galleries.ts'
import { plainLook, readLook } from './look/readLook.ts'
import { listFiles, pickSettings, type Stored } from './look/settings.ts'
import { openUploads } from './look/uploads.ts'

/** How many milliseconds guests wait for the backend, and those after somebody has waited in vain. */
const PATIENCE = 2000
const LITTLE_PATIENCE = 200
const REELS_LIMIT = 5000
const LIMIT = 10_000
/** A film can be large. Nobody waits for it. */
const FILE_LIMIT = 120_000

/** Asks the events' backend, which tells only whoever has an event's token. The last that it told stays. */
export function openBackend({ NEW_API_KALVION_PROD }: Settings, data: string) {
  async function ask<Answer>(
    { token }: Gallery,
    path: string,
    read: (answer: Response) => Promise<Answer>,
    limit = LIMIT,
  ) {
    try {
      const answer = await fetch(`${NEW_API_KALVION_PROD}/${path}`, {
        headers: { authorization: `Bearer ${token}` },
        signal: AbortSignal.timeout(limit),
      })
      return answer.ok ? await read(answer) : undefined
    } catch {
      return undefined
    }
  }

  function open(gallery: Gallery) {
    const name = join(data, String(gallery.id))
    const kept = openJson<readonly Stored[] | null>(`${name}.json`, null)
    const uploads = openUploads(name, (id) =>
      ask(gallery, `assets/${id}`, async (answer) => new Uint8Array(await answer.arrayBuffer()), FILE_LIMIT),
    )
    let settings = kept.read()
    let [asked, answered] = [0, 0]
    let patience = PATIENCE

    async function refresh() {
      asked++
      const turn = asked
      const now = await ask(gallery, `events/${gallery.id}`, async (answer) =>
        pickSettings((await answer.json()).event.data),
      )
      // A late answer tells of what was before.
      if (!now || turn < answered) return
      answered = turn
      settings = now
      const lasting = isGuarded(now) ? null : now.filter(({ key }) => key !== 'tab_security_passcode')
      if (JSON.stringify(lasting) !== JSON.stringify(kept.read())) kept.write(lasting)
      await uploads.fetch(listFiles(now))
      uploads.keepOnly(listFiles(settings))
    }

    const recallLook = () => (settings ? readLook(settings, uploads.typeOf) : undefined)

    return {
      recallLook,
      async findLook() {
        const isInTime = await Promise.race([refresh().then(() => true), wait(patience, false, { ref: false })])
        patience = isInTime ? PATIENCE : LITTLE_PATIENCE
        return recallLook()
      },
      findUpload: uploads.find,
    }
  }

  const events = new Map<number, ReturnType<typeof open>>()
  const find = (gallery: Gallery) => {
    const event = events.get(gallery.id) ?? open(gallery)
    events.set(gallery.id, event)
    return event
  }

  return {
    /** The event's look as it is now, or was when the backend last answered; undefined when it never did. */
    findLook: async (gallery: Gallery) => (gallery.token ? find(gallery).findLook() : plainLook(gallery.title)),

    /** The look of the page that a guest has just been sent, without asking again. */
    recallLook: (gallery: Gallery) => (gallery.token ? find(gallery).recallLook() : undefined),

    /** A picture or film of the event's look. */
    findUpload: (gallery: Gallery, id: string) => (gallery.token ? find(gallery).findUpload(id) : undefined),

    /** The event's finished show reels; undefined when the backend doesn't tell. */
    async listReels(gallery: Gallery) {
      if (!gallery.token) return []
      return ask(gallery, `mirtelo/${account.token}/${gallery.id}`, readReels, REELS_LIMIT)
    },
  }
}

/** A reel's name is the last part of its address. One that can't be made has none. */
const readReels = async (answer: Response) =>
  ((await answer.json()) as { file?: string }[]).flatMap(({ file }) =>
    file ? { name: decodeURIComponent(new URL(file).pathname.replace(/.*\//, '')), source: file } : [],
  )

/** Its passcode must not lie on a disk, and without it the gallery would be open. */
const isGuarded = (settings: readonly Stored[]) =>
  settings.some(({ key, value }) => key === 'tab_security_protection_mode' && value === 'passcode')

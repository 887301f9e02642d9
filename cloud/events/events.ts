import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import type { Settings } from '../../host/settings.ts'
import { account, type Event, sessions } from './event.ts'
import { examples } from './examples.ts'
import { withMosaic } from './mosaic.ts'
import { buildEventTree } from './settingsTree.ts'

const texts = import.meta.glob<Record<string, string>>('../../assets/texts/??.json', { eager: true, import: 'default' })

const art = join(assetFolder, 'art')

/** The current backend's events, as the booth is sent them. */
export function openEvents(settings: Settings) {
  /** A file's id is its place in the list, from 1. */
  const files: string[] = []
  const offer = (name: string) => {
    if (!files.includes(name)) files.push(name)
    return { id: files.indexOf(name) + 1, filename: name.replace('../', '').replaceAll('/', '-') }
  }

  /** A setting's default may be an address that differs between installations. */
  const translate = (language: string) => (key: string) =>
    texts[`../../assets/texts/${language}.json`]?.[key] ??
    texts['../../assets/texts/en.json']?.[key] ??
    settings[key as keyof Settings] ??
    key

  const openEvent = ([name, event]: [string, Event]) => {
    const accessKey = settings[event.accessKey as keyof Settings] ?? event.accessKey
    const token = createHash('sha256').update(`event ${accessKey}`).digest('hex')

    const describe = (language = String(event.settings.language ?? 'en')) => ({
      event: {
        id: event.id,
        status: event.isTest ? 'test' : 'active',
        token: account.token,
        id_user: account.id,
        bucket: account.bucket,
        data: withMosaic(
          buildEventTree({ settings: { ...event.settings, language }, t: translate(language), offer }),
          templates.find(({ session }) => session === 'photo')?.overlays[0],
        ),
      },
      token,
      sharing: {
        sms: { sender: '+12025550143' },
        whatsapp: { sender: '+12025550143' },
        use_dynamiclinks_service: true,
      },
    })

    let lastTemplate = 0
    const templates = sessions.flatMap((session) => {
      const overlays = event.templates[session]?.map((name) => {
        const overlay = offer(`${name}.png`)
        const position_data = readFileSync(join(art, `${name}.json`), 'utf8')
        const preview_captions = JSON.parse(position_data).customTexts && offer(`${name}-captions.png`)
        return { id: ++lastTemplate, overlay, preview: preview_captions ?? overlay, preview_captions, position_data }
      })
      return overlays ? { session, overlays } : []
    })

    // A mistake in an event shows at the start, and its files have the same ids whatever is asked for first.
    describe()
    return {
      name,
      title: String(event.settings.event_name),
      about: event.about,
      id: String(event.id),
      isClosed: event.isClosed,
      code: { event_id: event.id, key: accessKey, version: 1, env: 'prod' },
      accessKey,
      token,
      describe,
      templates,
    }
  }

  return {
    events: [...examples].map(openEvent),
    /** Where a file lies; undefined for an id that no file has. */
    findFile: (id: string) => {
      const name = files[Number(id) - 1]
      return name && join(art, name)
    },
  }
}

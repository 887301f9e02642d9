import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { mapNodes } from '../../src/core/tree/settingsTree.ts'
import type { UploadedFileEntry } from '../../src/event/files/fileLists.ts'
import { tables } from '../../src/i18n/tables.ts'
import { openJson } from '../jsonFile.ts'
import type { Context } from '../service.ts'
import { accessTo } from './access.ts'
import { account, type Event, sessions } from './event.ts'
import { examples } from './examples.ts'
import { art, type Files } from './files.ts'
import { withMosaic } from './tree/mosaic.ts'
import { buildEventTree, buildValues } from './tree/settingsTree.ts'

export type Template = {
  id: number
  overlay: UploadedFileEntry
  preview: UploadedFileEntry
  preview_captions?: UploadedFileEntry
  /** JSON. */
  position_data?: string
}

/** What booths and people have made of an example. */
type Changed = {
  /** As the settings tree holds them. */
  settings: Record<string, string | null>
  templates: { session: string; template: Template }[]
  /** Ids of the example's own templates that were deleted. */
  deleted?: number[]
}

export const unchanged: Changed = { settings: {}, templates: [] }

export type OpenEvent = ReturnType<typeof openEvents>[number]

/** The current backend's events, as the booth is sent them. */
export function openEvents({ settings, data }: Context, files: Files) {
  /** A setting's default may be an address that differs between installations. */
  const translate = (language: string) => (key: string) =>
    tables.get(language.split('-', 1)[0] ?? '')?.get(key) ??
    tables.get('en')?.get(key) ??
    settings[key as keyof typeof settings] ??
    key

  const openEvent = ([name, event]: [string, Event]) => {
    const { accessKey, token } = accessTo(event, settings)
    const changed = openJson(join(data, `${event.id}.json`), unchanged)
    /** What counts now, of a setting that the example has. */
    const read = (key: string) => String(changed.read().settings[key] ?? event.settings[key] ?? '')

    function buildTree(language: string) {
      const own: Changed['settings'] = { ...changed.read().settings, language }
      const tree = buildEventTree({ settings: event.settings, t: translate(language), offer: files.offer })
      const current = mapNodes(tree, (node) => {
        const value = own[node.key ?? '']
        return value === undefined ? node : { ...node, value }
      })
      return withMosaic(current, listTemplates().find(({ session }) => session === 'photo')?.overlays[0])
    }

    const describe = (language = read('language') || 'en') => ({
      event: {
        id: event.id,
        status: event.isTest ? 'test' : 'active',
        token: account.token,
        id_user: account.id,
        bucket: account.bucket,
        data: buildTree(language),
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
      const overlays = event.templates[session]?.map((name): Template => {
        const overlay = files.offer(`${name}.png`)
        const position_data = readFileSync(join(art, `${name}.json`), 'utf8')
        const preview_captions = JSON.parse(position_data).customTexts && files.offer(`${name}-captions.png`)
        return { id: ++lastTemplate, overlay, preview: preview_captions ?? overlay, preview_captions, position_data }
      })
      return overlays ? { session, overlays } : []
    })

    /** Those of the example, and after them the ones that were uploaded. */
    function listTemplates() {
      const { templates: added, deleted = [] } = changed.read()
      const all = sessions.map((session) => ({
        session,
        overlays: [
          ...(templates.find((group) => group.session === session)?.overlays ?? []).filter(
            ({ id }) => !deleted.includes(id),
          ),
          ...added.flatMap((one) => (one.session === session ? one.template : [])),
        ],
      }))
      return all.filter(({ overlays }) => overlays.length)
    }

    // A mistake in an event shows at the start, and its files have the same ids whatever is asked for first.
    buildValues({ settings: event.settings, offer: files.offer })
    return {
      name,
      get title() {
        return read('event_name')
      },
      about: event.about,
      id: String(event.id),
      isClosed: event.isClosed,
      hasSettings: true,
      code: { event_id: event.id, key: accessKey, version: 1, env: 'prod' },
      accessKey,
      token,
      describe,
      listTemplates,
      changed,
    }
  }

  const events = [...examples].map(openEvent)
  files.save()
  return events
}

// What booths and people change in an event. Every booth that has it open is told, whoever made the change.
import type { EventDataNode } from '../../../src/core/records.ts'
import { findTypeByWord, sessionTypes } from '../../../src/core/sessionTypes.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import { holdsSeveral, parseFileList } from '../../../src/event/files/fileLists.ts'
import { type OpenEvent, type Template, unchanged } from '../events.ts'
import type { Files } from '../files.ts'
import type { LiveChannel } from './liveChannel.ts'

export type Changes = ReturnType<typeof createChanges>

const readSettings = (event: OpenEvent) =>
  new Map(listNodes(event.describe().event.data).map((node) => [node.key ?? '', node]))

const listFiles = (settings: Map<string, EventDataNode>) =>
  [...settings.values()].flatMap(({ value }) => parseFileList(value)).map(({ id }) => Number(id))

export function createChanges(files: Files, channel: LiveChannel) {
  /** Tells what differs then, and the settings under these keys even when they don't. */
  async function write(event: OpenEvent, changed: typeof unchanged, keys: Iterable<string> = []) {
    const before = readSettings(event)
    event.changed.write(changed)
    const now = readSettings(event)
    const left = new Set(listFiles(now))
    files.remove(listFiles(before).filter((id) => !left.has(id)))

    const differing = [...now.keys()].filter((key) => now.get(key)?.value !== before.get(key)?.value)
    const data = [...new Set([...keys, ...differing])].map((key) => {
      const { value, default: usual = '' } = now.get(key) ?? {}
      return { key, value: value === undefined ? usual : value }
    })
    if (data.length) await channel.tell(event, 'event', data)
    return data
  }

  return {
    /** Texts and files by the keys of their settings. Answers the settings that changed, in the form's order. */
    async changeSettings(event: OpenEvent, form: FormData) {
      const known = readSettings(event)
      const fields = [...form].filter(([key, part]) => known.get(key)?.option === 'file' || typeof part === 'string')
      const parts = fields.map(async ([key, part]) => ({
        key,
        part: typeof part === 'string' ? part : await files.store(part, event.id),
      }))
      const stored = await Promise.all(parts)

      // Others may have changed the event while the files came.
      const now = readSettings(event)
      const settings = new Map<string, string | null>()
      for (const { key, part } of stored) {
        if (!now.has(key)) continue
        if (typeof part === 'string') settings.set(key, part === 'null' ? null : part)
        else {
          const earlier = settings.has(key) || !holdsSeveral(key) ? settings.get(key) : now.get(key)?.value
          settings.set(key, JSON.stringify([...parseFileList(earlier), part]))
        }
      }
      const changed = event.changed.read()
      const next = { ...changed.settings, ...Object.fromEntries(settings) }
      return write(event, { ...changed, settings: next }, settings.keys())
    },

    /** Answers what booths are told of the new template; undefined when the form describes none. */
    async addTemplate(event: OpenEvent, form: FormData) {
      const type = findTypeByWord(String(form.get('template_type')))
      const session = type && sessionTypes[type].templates && sessionTypes[type].word
      const [overlayFile, previewFile, position_data] = [
        form.get('overlay_file'),
        form.get('preview_file') ?? form.get('overlay_file'),
        form.get('position_data') ?? undefined,
      ]
      if (!session || !(overlayFile instanceof File) || !(previewFile instanceof File)) return undefined
      if (position_data instanceof File) return undefined
      const overlay = await files.store(overlayFile, event.id)
      const preview = await files.store(previewFile, event.id)
      // No other template of the event has the file's id: the examples' count from 1, and have a file each.
      const template: Template = { id: overlay.id, overlay, preview, position_data }
      const changed = event.changed.read()
      await write(event, { ...changed, templates: [...changed.templates, { session, template }] })
      const message = describeTemplate(session, template)
      await channel.tell(event, 'template', message)
      return message
    },

    /** Answers whether the event had it. */
    async deleteTemplate(event: OpenEvent, id: number) {
      const group = event.listTemplates().find(({ overlays }) => overlays.some((template) => template.id === id))
      if (!group) return false
      const changed = event.changed.read()
      const own = changed.templates.find(({ template }) => template.id === id)
      await write(
        event,
        own
          ? { ...changed, templates: changed.templates.filter((one) => one !== own) }
          : { ...changed, deleted: [...(changed.deleted ?? []), id] },
      )
      if (own) files.remove([own.template.overlay.id, own.template.preview.id])
      await channel.tell(event, 'template', { id, template_type: group.session, deleted: true })
      return true
    },

    /** The event is the example again. */
    async startAgain(event: OpenEvent) {
      const { templates, deleted = [] } = event.changed.read()
      await write(event, unchanged)
      for (const { session, template } of templates) {
        files.remove([template.overlay.id, template.preview.id])
        await channel.tell(event, 'template', { id: template.id, template_type: session, deleted: true })
      }
      for (const { session, overlays } of event.listTemplates())
        for (const template of overlays)
          if (deleted.includes(template.id)) await channel.tell(event, 'template', describeTemplate(session, template))
    },
  }
}

/** As booths are told of a new one. */
const describeTemplate = (session: string, { id, overlay, preview, preview_captions, position_data }: Template) => ({
  id,
  template_type: session,
  overlay_file: overlay,
  preview_file: preview,
  preview_file_captions: preview_captions,
  position_data,
  is4k: false,
})

// The looks that reels can have: their previews, each with a record beside it.
import { callBackend, mainBackend } from '../../core/internet/backend.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { createTurns } from '../../core/turns.ts'
import { parseRecord } from '../../core/values/json.ts'
import { externalFiles, listNames, read, write } from '../../platform/files.ts'
import { arrive, getEvent } from '../files/arrivals.ts'
import { type MirteloTemplate, type MirteloTemplateRecord, sortArray, type TemplateFormat } from './records.ts'
import { nameOfAddress, transfer } from './transfers.ts'

const folderOf = (format: TemplateFormat) => `${externalFiles}/mirtelo/templates/${format.toLowerCase()}`

const recordName = (preview: string) => `${preview.replace(/\.mp4$/i, '')}.json`

/** Loads those of a format that this device doesn't have yet. Tells how far it is, in percent. */
export async function downloadMirteloTemplates(format: TemplateFormat, onProgress: (percent: number) => void) {
  const { env, eventToken } = readPreferences()
  if (!eventToken) return
  const answer = await callBackend({ env: mainBackend(env), eventToken }, ['mirtelo'], { query: { size: format } })
  const listed = answer.status === 200 && answer.json<MirteloTemplateRecord[]>()
  if (!Array.isArray(listed)) return
  const stored = new Set((await getMirteloTemplates(format)).map(({ path }) => getNameFromPath(path)))
  const takeTurn = createTurns(10)
  let done = 0
  await Promise.all(
    listed.map((record) =>
      takeTurn(async () => {
        const name = nameOfAddress(record?.thumb)
        if (name && !stored.has(name)) await downloadTemplate(record.thumb, name, format, record)
        onProgress(Math.round((++done / listed.length) * 100))
      }),
    ),
  )
}

/** The record comes last: what has one is whole. */
async function downloadTemplate(address: string, name: string, format: TemplateFormat, record: MirteloTemplateRecord) {
  const { signal } = getEvent()
  const folder = folderOf(format)
  const { ok } = await transfer(address, `${folder}/${name}`)
  if (!ok || signal.aborted) return false
  return (await arrive(() => write(`${folder}/${recordName(name)}`, JSON.stringify(record)))).ok
}

/** Those of a format that are on this device, in the order of the numbers in their names. */
export async function getMirteloTemplates(format: TemplateFormat): Promise<MirteloTemplate[]> {
  const folder = folderOf(format)
  const records = (await listNames(folder)).filter((name) => name.endsWith('.json'))
  const texts = await Promise.all(records.map((name) => read(`${folder}/${name}`)))
  const templates = texts.flatMap((text) => {
    const record = parseRecord<MirteloTemplateRecord>(text)
    const preview = nameOfAddress(record?.thumb)
    if (!record || !preview) return []
    const { name, id, id_gallery, options } = record
    return { name: String(name), id, id_gallery, options, key: id, path: `file://${folder}/${preview}` }
  })
  return sortArray(templates)
}

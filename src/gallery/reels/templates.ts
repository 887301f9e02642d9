// The looks that reels can have: their previews, each with a record beside it.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { createTurns } from '../../core/turns.ts'
import { parseRecord } from '../../core/values/json.ts'
import { externalFiles, listNames, read, write } from '../../platform/files.ts'
import { arrive, getEvent } from '../files/arrivals.ts'
import { listMirtelo } from './callMirtelo.ts'
import { type MirteloTemplate, type MirteloTemplateRecord, sortArray, type TemplateFormat } from './records.ts'
import { nameOfAddress, transfer } from './transfers.ts'

const folderOf = (format: TemplateFormat) => `${externalFiles}/mirtelo/templates/${format.toLowerCase()}`

const recordName = (preview: string) => `${preview.replace(/\.mp4$/i, '')}.json`

/** Loads those of a format that this device doesn't have yet. Tells how far it is, in percent. */
export async function downloadMirteloTemplates(format: TemplateFormat, onProgress: (percent: number) => void) {
  const { signal } = getEvent()
  const folder = folderOf(format)
  const listed = await listMirtelo<MirteloTemplateRecord>([], { size: format })
  const stored = new Set((await getMirteloTemplates(format)).map(({ path }) => getNameFromPath(path)))

  async function downloadTemplate(record: Partial<MirteloTemplateRecord>) {
    const { thumb = '' } = record
    const name = nameOfAddress(thumb)
    if (!name || stored.has(name) || signal.aborted) return
    const { ok } = await transfer(thumb, `${folder}/${name}`)
    // The record comes last: what has one is whole.
    if (ok && !signal.aborted) await arrive(() => write(`${folder}/${recordName(name)}`, JSON.stringify(record)))
  }

  const takeTurn = createTurns(10)
  let done = 0
  const bring = async (record: Partial<MirteloTemplateRecord>) => {
    await downloadTemplate(record)
    onProgress(Math.round((++done / listed.length) * 100))
  }
  await Promise.all(listed.map((record) => takeTurn(() => bring(record))))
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

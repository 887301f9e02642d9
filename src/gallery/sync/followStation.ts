// A sharing station's list of its photos and films: a page with a link for each.
import type { Run } from '../../core/clock.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { request } from '../../platform/internet/http.ts'
import { bytesToMegaBytes, type LocalGalleryRecord } from '../files/records.ts'

/** Where a station has its list. */
export const getWebserverURL = (station: string) =>
  station.includes('/Gallery') ? station : `${station.replace(/\/$/, '')}/Gallery`

/** The station's files, again and again. It ends with its run, or when the station can't be read. */
export async function* followStation(station: string, run: Run) {
  const address = getWebserverURL(station)
  const sizes = new Map<string, string>()
  do {
    const records = await readList(address)
    if (!records) return
    const withSizes = () => records.map((record) => ({ size: sizes.get(record.path), ...record }))
    yield withSizes()
    if (await askForSizes(records, sizes, run)) yield withSizes()
  } while (await run.wait(10_000))
}

/** Undefined when there is no such page. It comes from a stranger: nothing in it runs or loads. */
async function readList(address: string): Promise<LocalGalleryRecord[] | undefined> {
  const { ok, text, headers } = await request(address, { deadline: 10_000 })
  if (!ok || !headers['content-type']?.includes('text/html')) return undefined
  const links = new DOMParser().parseFromString(text, 'text/html').querySelectorAll('a[href]')
  return [...links].flatMap((link) => {
    const href = link.getAttribute('href') ?? ''
    const found = URL.canParse(href, address) ? new URL(href, address) : undefined
    if (!found || !/^https?:$/.test(found.protocol)) return []
    const name = getNameFromPath(found.href)
    const path = found.href.includes('/Gallery') ? found.href : `${address}/${name}`
    const size = link.getAttribute('data-size')
    return { name, path, thumbnail: path, ...(size && { size }) }
  })
}

/** Asks for those that neither list nor map have, without loading the files. Answers whether there are new ones. */
async function askForSizes(records: readonly LocalGalleryRecord[], sizes: Map<string, string>, { signal }: Run) {
  const before = sizes.size
  for (const { path, size } of records) {
    if (size || sizes.has(path)) continue
    const { ok, headers, silent } = await request(path, { method: 'HEAD', deadline: 5000 })
    if (silent || signal.aborted) break
    const bytes = Number(headers['content-length'])
    if (ok && bytes) sizes.set(path, bytesToMegaBytes(bytes))
  }
  return sizes.size > before
}

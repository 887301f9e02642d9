// Gives FFmpeg's drawings the product's own fonts, since machines differ in theirs.
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { inflateSync } from 'node:zlib'
import { html } from '../../../html.ts'

export type Font = { font: string; weight: number }

const { resolve } = createRequire(import.meta.url)

/** A web font, unpacked: text layout takes no others. */
function unpack(woff: Buffer) {
  const count = woff.readUInt16BE(12)
  const head = Buffer.alloc(12 + 16 * count)
  woff.copy(head, 0, 4, 8)
  head.writeUInt16BE(count, 4)
  const tables: Buffer[] = []
  let at = head.length
  for (let table = 0; table < count; table++) {
    const entry = 44 + 20 * table
    const offset = woff.readUInt32BE(entry + 4)
    const packed = woff.readUInt32BE(entry + 8)
    const length = woff.readUInt32BE(entry + 12)
    const data = woff.subarray(offset, offset + packed)
    tables.push(packed < length ? inflateSync(data) : data, Buffer.alloc(-length & 3))
    woff.copy(head, 12 + 16 * table, entry, entry + 4)
    woff.copy(head, 16 + 16 * table, entry + 16, entry + 20)
    head.writeUInt32BE(at, 20 + 16 * table)
    head.writeUInt32BE(length, 24 + 16 * table)
    at += length + (-length & 3)
  }
  return Buffer.concat([head, ...tables])
}

/** Puts fonts into a folder, in all their alphabets, and answers the settings file that leads to them. */
export async function provideFonts(folder: string, fonts: readonly Font[]) {
  await mkdir(folder, { recursive: true })
  for (const { font, weight } of fonts) {
    const name = font.toLowerCase()
    const files = dirname(resolve(`@fontsource/${name}/files/${name}-latin-${weight}-normal.woff`))
    for (const file of await readdir(files)) {
      if (!file.endsWith(`-${weight}-normal.woff`)) continue
      await writeFile(join(folder, file.replace('woff', 'ttf')), unpack(await readFile(join(files, file))))
    }
  }
  const settings = join(folder, 'fonts.conf')
  // Other fonts of this machine write what these can't.
  const folders = html`<dir>/usr/share/fonts</dir><dir>${folder}</dir><cachedir>${folder}/cache</cachedir>`
  await writeFile(settings, html`<fontconfig>${folders}</fontconfig>`.text)
  return settings
}

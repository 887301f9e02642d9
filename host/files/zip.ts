import { crc32 } from 'node:zlib'

/** A file with its path in the archive. */
export type PackedFile = { name: string; data: Buffer }

/** A ZIP archive that holds the files as they are: pictures and sound don't get smaller. */
export function zip(files: PackedFile[]) {
  const parts: Buffer[] = []
  const directory: Buffer[] = []
  let offset = 0
  for (const { name, data } of files) {
    const path = Buffer.from(name)
    const facts = describe(path, data)
    const header = Buffer.concat([Buffer.from('PK\x03\x04'), facts, path])
    // Made by version 2.0; no comment, first disk, no attributes.
    const entry = Buffer.concat([Buffer.from('PK\x01\x02\x14\x00', 'latin1'), facts, Buffer.alloc(14), path])
    entry.writeUInt32LE(offset, 42)
    directory.push(entry)
    parts.push(header, data)
    offset += header.length + data.length
  }
  const entries = Buffer.concat(directory)
  const end = Buffer.alloc(22)
  end.write('PK\x05\x06')
  end.writeUInt16LE(files.length, 8)
  end.writeUInt16LE(files.length, 10)
  end.writeUInt32LE(entries.length, 12)
  end.writeUInt32LE(offset, 16)
  return Buffer.concat([...parts, entries, end])
}

/** The 26 bytes that stand before a file and in the directory alike. */
function describe(path: Buffer, data: Buffer) {
  const facts = Buffer.alloc(26)
  facts.writeUInt16LE(20, 0)
  // Names are UTF-8.
  facts.writeUInt16LE(0x800, 2)
  // 1 January 1980, so that the same files give the same archive.
  facts.writeUInt16LE(0x21, 8)
  facts.writeUInt32LE(crc32(data), 10)
  facts.writeUInt32LE(data.length, 14)
  facts.writeUInt32LE(data.length, 18)
  facts.writeUInt16LE(path.length, 22)
  return facts
}

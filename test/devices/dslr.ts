// A system camera for tests. It speaks PTP over TCP, so the system's own gphoto2 photographs with it.
import { randomInt } from 'node:crypto'
import { once } from 'node:events'
import { createServer, type Server, type Socket } from 'node:net'

/** gphoto2 knows no other. */
const PORT = 15740

type Photo = { name: string; picture: Buffer }
type Answer = { code?: number; data?: Buffer }

/** A camera that is plugged in. Each has an address of its own. Its photos are the pictures, in their order and again. */
export async function plugInDslr(...pictures: Buffer[]) {
  const address = `127.${randomInt(1, 255)}.${randomInt(255)}.${randomInt(1, 255)}`
  const photos = new Map<number, Photo>()
  const sockets = new Set<Socket>()
  let events: Socket | undefined
  let server: Server | undefined
  let taken = 0
  let lastId = 0

  const camera = {
    /** For the setting `DSLR_PORT`. */
    port: `ptpip:${address}`,
    pictures,
    /** Milliseconds until a photo is there. */
    shutter: 300,
    /** Set to RAW+JPEG it has two, and tells of the second one so many milliseconds later. */
    formats: ['JPG'],
    pause: 0,
    nameOf: (photo: number, format: string) => `IMG_${String(photo).padStart(4, '0')}.${format}`,
    /** The cable comes loose in the middle of the next photo. */
    breaksOff: false,
    countConnections: () => sockets.size,

    async plugIn() {
      server = createServer(serve).listen(PORT, address)
      await once(server, 'listening')
    },

    async unplug() {
      server?.close()
      for (const socket of sockets) socket.destroy()
      if (server?.listening) await once(server, 'close')
    },

    /** Takes a photo, as its own button does. It may have several files. */
    press(...names: string[]) {
      const picture = camera.pictures[taken++ % camera.pictures.length]
      if (!picture) throw new Error('the camera has no picture')
      const files = names.length ? names : camera.formats.map((format) => camera.nameOf(taken, format))
      files.forEach((name, place) => {
        setTimeout(() => {
          photos.set(++lastId, { name, picture: name.endsWith('.NEF') ? raw : picture })
          tell(0x4002, lastId)
          if (!place) tell(0x400d)
        }, place * camera.pause)
      })
    },
  }

  const tell = (event: number, id = 0) => events?.write(pack(8, u16(event), u32(0), u32(id), u32(0), u32(0)))

  /** What it does, under PTP's numbers. */
  const orders: Record<number, (id: number) => Answer> = {
    4097: () => ({ data: description }),
    4098: () => ({}),
    4099: () => ({}),
    4100: () => ({ data: list([card], u32) }),
    4101: () => ({ data: cardDescription }),
    4103: () => ({ data: list([...photos.keys()], u32) }),
    4104: withPhoto((photo) => ({ data: describe(photo) })),
    4105: withPhoto(({ picture }) => ({ data: picture })),
    4107: (id) => (photos.delete(id) ? {} : noPhoto),
    4110: () => {
      setTimeout(() => camera.press(), camera.shutter)
      return {}
    },
  }

  function withPhoto(answer: (photo: Photo) => Answer) {
    return (id: number) => {
      const photo = photos.get(id)
      return photo ? answer(photo) : noPhoto
    }
  }

  function serve(socket: Socket) {
    sockets.add(socket.setNoDelay())
    socket.on('error', () => {}).on('close', () => sockets.delete(socket))
    let buffer = Buffer.alloc(0)
    socket.on('data', (chunk) => {
      buffer = Buffer.concat([buffer, chunk])
      while (buffer.length >= 8 && buffer.length >= buffer.readUInt32LE(0)) {
        const length = buffer.readUInt32LE(0)
        hear(socket, buffer.readUInt32LE(4), buffer.subarray(8, length))
        buffer = buffer.subarray(length)
      }
    })
  }

  /** One connection is for orders, the other one for events. */
  function hear(socket: Socket, type: number, body: Buffer) {
    if (type === 1) socket.write(pack(2, u32(1), Buffer.alloc(16, 7), utf16('Test DSLR'), u32(0x10000)))
    else if (type === 3) {
      events = socket
      socket.write(pack(4))
    } else if (type === 6) obey(socket, body.readUInt16LE(4), body.subarray(6, 10), body.subarray(10))
  }

  function obey(socket: Socket, order: number, call: Buffer, params: Buffer) {
    const { code = 0x2001, data } = orders[order]?.(params.length ? params.readUInt32LE() : 0) ?? { code: 0x2005 }
    if (data) {
      socket.write(pack(9, call, u64(data.length)))
      const content = pack(12, call, data)
      if (order === 0x1009 && camera.breaksOff) {
        camera.breaksOff = false
        socket.write(content.subarray(0, content.length / 2), camera.unplug)
        return
      }
      socket.write(content)
    }
    socket.write(pack(7, u16(code), call))
  }

  await camera.plugIn()
  return camera
}

/** No booth can read it. */
const raw = Buffer.from('II*'.padEnd(300_000))

const noPhoto = { code: 0x2009 }

function u16(value: number) {
  const bytes = Buffer.alloc(2)
  bytes.writeUInt16LE(value)
  return bytes
}

function u32(value: number) {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32LE(value)
  return bytes
}

function u64(value: number) {
  const bytes = Buffer.alloc(8)
  bytes.writeBigUInt64LE(BigInt(value))
  return bytes
}

const utf16 = (text: string) => Buffer.from(`${text}\0`, 'utf16le')
const text = (value: string) =>
  Buffer.concat(value ? [Buffer.from([value.length + 1]), utf16(value)] : [Buffer.alloc(1)])
const list = (values: number[], write: typeof u16) => Buffer.concat([u32(values.length), ...values.map(write)])

function pack(type: number, ...parts: Buffer[]) {
  const body = Buffer.concat(parts)
  return Buffer.concat([u32(8 + body.length), u32(type), body])
}

const JPEG = 0x3801
const card = 0x10001
const cardDescription = Buffer.concat([
  ...[u16(4), u16(3), u16(0), u64(32e9), u64(31e9), u32(999)],
  ...[text('Card'), text('')],
])

const description = Buffer.concat([
  ...[u16(100), u32(0), u16(100), text(''), u16(0)],
  list([0x1001, 0x1002, 0x1003, 0x1004, 0x1005, 0x1007, 0x1008, 0x1009, 0x100b, 0x100e], u16),
  ...[list([0x4002, 0x400d], u16), list([], u16), list([JPEG], u16), list([JPEG], u16)],
  ...['Kalvion', 'Test DSLR', '1.0', '0001'].map(text),
])

const describe = ({ name, picture }: Photo) =>
  Buffer.concat([
    ...[u32(card), u16(JPEG), u16(0), u32(picture.length), u16(0), u32(0), u32(0), u32(0)],
    ...[u32(6000), u32(4000), u32(24), u32(0), u16(0), u32(0), u32(0)],
    ...[name, '20260101T120000', '20260101T120000', ''].map(text),
  ])

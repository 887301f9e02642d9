// A print box for tests. It keeps what it was sent.
import { once } from 'node:events'
import { type AddressInfo, createServer, type Socket } from 'node:net'

/** How it answers: as it should, in pieces, half and then not at all, as another device, or never. */
type Manner = 'whole' | 'pieces' | 'breakOff' | 'foreign' | 'silent'

export async function plugInPrintBox(port = 0) {
  const guests = new Set<Socket>()
  const box = {
    port,
    names: ['Photo {A} ü'],
    sizes: ['6x4', '6x4 split'],
    status: 'OK',
    manner: 'whole' as Manner,
    /** Each line that it was told. */
    commands: [] as string[],
    /** What came out of the printer, with the time at which its first bytes arrived. */
    prints: [] as { picture: Buffer; begun: number }[],
    /** How many are connected. */
    get guests() {
      return guests.size
    },
    /** Pulls the plug: whoever is connected is cut off, and nobody answers any more. */
    async unplug() {
      server.close()
      for (const guest of guests) guest.resetAndDestroy()
      await once(server, 'close')
    },
  }

  const answers: Record<string, () => object> = {
    PRINTER_NAMES: () => ({ status: 'OK', data: { names: box.names } }),
    PRINTER_PAGE_SIZES: () => ({ status: 'OK', data: { sizes: box.sizes } }),
    PRINT: () => ({ status: box.status }),
  }

  async function answer(guest: Socket, command: string) {
    const text = Buffer.from(`${JSON.stringify(answers[command]?.() ?? { status: 'UNKNOWN' })}\n`)
    if (box.manner === 'whole') guest.write(text)
    if (box.manner === 'breakOff') guest.end(text.subarray(0, text.length >> 1))
    if (box.manner === 'foreign') guest.end('HTTP/1.1 400 Bad Request\r\n\r\n')
    // Single bytes, so that letters of several are torn apart.
    if (box.manner === 'pieces')
      for (const byte of text) await new Promise((sent) => guest.write(Buffer.of(byte), sent))
  }

  const server = createServer({ noDelay: true }, (guest) => {
    guests.add(guest)
    guest.on('close', () => guests.delete(guest)).on('error', () => {})
    let received = Buffer.alloc(0)
    let picture = { length: 0, begun: 0 }
    guest.on('data', (bytes) => {
      received = Buffer.concat([received, bytes])
      for (;;) {
        if (picture.length > 0) {
          if (received.length > 0) picture.begun ||= performance.now()
          if (received.length < picture.length) return
          box.prints.push({ picture: received.subarray(0, picture.length), begun: picture.begun })
          received = received.subarray(picture.length)
          picture = { length: 0, begun: 0 }
        }
        const end = received.indexOf('\n')
        if (end < 0) return
        const line = received.subarray(0, end).toString()
        received = received.subarray(end + 1)
        box.commands.push(line)
        const [, command = '', argument = '{}'] = /^(\w+) ?(.*)$/.exec(line) ?? []
        // Like the real one it waits for the picture, also of guests who have given up on its answer.
        if (command === 'PRINT' && box.status === 'OK') picture = { length: JSON.parse(argument).length, begun: 0 }
        answer(guest, command)
      }
    })
  })
  await once(server.listen(port, '127.0.0.1'), 'listening')
  box.port = (server.address() as AddressInfo).port
  return box
}

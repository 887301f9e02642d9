// The Wi-Fi module of a photo printer for tests: an SFTP server with a folder for each paper. It keeps what it was sent.
import { generateKeyPairSync } from 'node:crypto'
import { type EventEmitter, once } from 'node:events'
import { type AddressInfo, createServer, type Socket } from 'node:net'
import { dirname } from 'node:path'
import ssh2 from 'ssh2'

const { Server, utils } = ssh2
const { OK, FAILURE, NO_SUCH_FILE } = utils.sftp.STATUS_CODE
const folders = ['s4x6', 's6x2_2', 's5x7', 's6x6', 's6x8', 's2x2', 's2x4', 's6x20', 's6x24.4', 's8x32']

type Login = { method: string; username: string; password: string; accept(): void; reject(methods: string[]): void }
type Sftp = EventEmitter & { handle(id: number, handle: Buffer): void; status(id: number, code: number): void }

function makeKey() {
  // Of those that ssh2 makes, some can't be read.
  const { privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
  return privateKey.export({ type: 'sec1', format: 'pem' }).toString()
}

/** Another module at the same port has another `key`, unless it is given the same. */
export async function plugInPrinterModule(port = 0, key = makeKey()) {
  const sockets = new Set<Socket>()
  const module = {
    port,
    key,
    password: 'factory1',
    /** What it does with the pieces of a picture; when it is `mute`, it doesn't even greet. */
    manner: 'keep' as 'keep' | 'refuse' | 'ignore' | 'breakOff' | 'mute',
    /** The passwords that it was told. */
    passwords: [] as string[],
    /** What came out of the printer. */
    prints: [] as { path: string; picture: Buffer }[],
    async unplug() {
      if (!server.listening) return
      server.close()
      for (const socket of sockets) socket.destroy()
      await once(server, 'close')
    },
  }

  function receive(sftp: Sftp) {
    const files = new Map<number, { path: string; pieces: Buffer[] }>()
    const write = {
      keep: (id: number, file: Buffer, piece: Buffer) => {
        files.get(file[0] ?? 0)?.pieces.push(Buffer.from(piece))
        sftp.status(id, OK)
      },
      refuse: (id: number) => sftp.status(id, FAILURE),
      ignore: () => {},
      mute: () => {},
      breakOff: () => module.unplug(),
    }
    sftp.on('OPEN', (id, path) => {
      if (!folders.some((folder) => `/prints/${folder}` === dirname(path))) return sftp.status(id, NO_SUCH_FILE)
      files.set(id % 256, { path, pieces: [] })
      sftp.handle(id, Buffer.of(id))
    })
    sftp.on('WRITE', (id, file, _position, piece) => write[module.manner](id, file, piece))
    sftp.on('CLOSE', (id, file) => {
      const { path = '', pieces = [] } = files.get(file[0]) ?? {}
      module.prints.push({ path, picture: Buffer.concat(pieces) })
      sftp.status(id, OK)
    })
  }

  const ssh = new Server({ hostKeys: [module.key] }, (guest) => {
    guest.on('error', () => {})
    guest.on('authentication', (login: Login) => {
      const { method, username, password } = login
      if (method === 'password') module.passwords.push(password)
      if (method === 'password' && username === 'dnpwcm' && password === module.password) login.accept()
      else login.reject(['password'])
    })
    guest.on('session', (accept) => accept().on('sftp', (accept: () => Sftp) => receive(accept())))
  })
  const server = createServer({ noDelay: true }, (socket) => {
    sockets.add(socket)
    if (module.manner !== 'mute') ssh.injectSocket(socket)
  })
  await once(server.listen(port, '127.0.0.1'), 'listening')
  module.port = (server.address() as AddressInfo).port
  return module
}

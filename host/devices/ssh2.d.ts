// What the booth and its tests use of two packages that bring no types.

declare module 'ssh2-sftp-client' {
  export default class SftpClient {
    constructor(name: string, callbacks: object)
    connect(options: {
      sock: import('node:net').Socket
      username: string
      password: string
      hostHash: 'sha256'
      hostVerifier: (hash: string) => boolean
    }): Promise<unknown>
    fastPut(localPath: string, remotePath: string, options: { concurrency: number }): Promise<unknown>
  }
}

declare module 'ssh2' {
  type Emitter = import('node:events').EventEmitter
  const ssh2: {
    Server: new (
      options: { hostKeys: string[] },
      onGuest: (guest: Emitter) => void,
    ) => { injectSocket(socket: import('node:net').Socket): void }
    utils: { sftp: { STATUS_CODE: Record<'OK' | 'FAILURE' | 'NO_SUCH_FILE', number> } }
  }
  export default ssh2
}

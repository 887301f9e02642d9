// Connections to devices that speak a protocol of their own. The device host holds them.
import type { TcpDevice } from '../../../host/devices/tcp.ts'
import type { Done } from '../files.ts'
import { ask, gone, host } from '../host.ts'

let connections = 0

export function connectTo(device: TcpDevice, onText: (text: string) => void) {
  const number = ++connections
  let silent = true
  const onConnect = () => {
    silent = false
  }
  const connection = ask<Done>(() => host.tcp.connect(number, device, onConnect, onText), gone)
  return {
    /** How it went in the end. It was `silent` when none came about. */
    ended: connection.then((done): Done => (done.ok ? done : { ...done, silent })),
    sendText: (text: string): Promise<Done> => ask(() => host.tcp.sendText(number, text), gone),
    sendFile: (path: string): Promise<Done> => ask(() => host.tcp.sendFile(number, path), gone),
    end: () => ask(() => host.tcp.end(number), undefined),
  }
}

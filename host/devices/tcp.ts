// Connections to devices that speak a protocol of their own.
import { readFile } from 'node:fs/promises'
import { createConnection, type Socket } from 'node:net'
import type { Paths } from '../paths.ts'

/** Else nobody would learn for hours that the device has gone. */
const keepAlive = { keepAlive: true, keepAliveInitialDelay: 10_000 }

/** `patience`: how many milliseconds the device may take to accept the connection, and to read on when it is sent more. */
export type TcpDevice = { host: string; port: number; patience: number }

export const createTcp = (paths: Paths, left: AbortSignal) => {
  /** What is open, under the page's numbers. */
  const connections = new Map<number, { socket: Socket; patience: number }>()

  const send = (number: number, content: string | Buffer) =>
    new Promise<void>((resolve, reject) => {
      const connection = connections.get(number)
      if (!connection) return reject(new Error('not connected'))
      const { socket, patience } = connection
      socket.setTimeout(patience)
      socket.write(content, (error) => {
        socket.setTimeout(0)
        // Node calls it a success when the connection broke off meanwhile.
        if (error || socket.destroyed) reject(error ?? new Error('the connection ended'))
        else resolve()
      })
    })

  return {
    /** Lasts as long as the connection. */
    connect: (number: number, device: TcpDevice, onConnect: () => void, onText: (text: string) => void) =>
      paths.attempt(
        () =>
          new Promise<void>((resolve, reject) => {
            const { patience, ...address } = device
            const socket = createConnection({ ...address, ...keepAlive, signal: left, noDelay: true })
            connections.set(number, { socket, patience })
            socket.setTimeout(patience, () => socket.destroy(new Error('the device took too long')))
            // A letter may come in two pieces.
            socket.setEncoding('utf8').on('data', onText)
            socket.on('connect', () => {
              socket.setTimeout(0)
              onConnect()
            })
            socket.on('error', reject)
            socket.on('close', () => {
              connections.delete(number)
              resolve()
            })
          }),
      ),

    // Both settle once the system has taken all of it.
    sendText: (number: number, text: string) => paths.attempt(() => send(number, text)),
    sendFile: (number: number, path: string) =>
      paths.attempt(async () => send(number, await readFile(await paths.resolve(path)))),

    end: (number: number) => void connections.get(number)?.socket.destroy(),
  }
}

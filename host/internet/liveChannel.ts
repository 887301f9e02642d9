import { io } from 'socket.io-client'

export type LiveChannel = { address: string; headers: Record<string, string>; query: Record<string, string> }

/** How long a server may take until it has accepted a connection. */
const PATIENCE = 30_000

/** The page's one connection to the event's backend. What goes wrong is no line for the log: it may name the credential. */
export const createLiveChannel = (left: AbortSignal) => {
  let last = new AbortController()

  return {
    /** Connects, and passes on messages until the connection has ended. The next call ends it, too. */
    follow: async (
      { address, headers, query }: LiveChannel,
      onConnect: () => void,
      onMessage: (text: string) => void,
    ) => {
      last.abort()
      last = new AbortController()
      const end = AbortSignal.any([left, last.signal])
      if (end.aborted || !/^https?:\/\//.test(address) || !URL.canParse(address)) return
      const socket = io(address, {
        extraHeaders: headers,
        query,
        autoConnect: false,
        forceNew: true,
        // The page knows when to try again.
        reconnection: false,
        // Long polls follow redirects, and would hand the credential to the login page of a hotel's network.
        transports: ['websocket'],
      })
      let impatience: ReturnType<typeof setTimeout> | undefined
      await new Promise<unknown>((resolve) => {
        impatience = setTimeout(resolve, PATIENCE)
        end.addEventListener('abort', resolve)
        socket.on('connect_error', resolve)
        socket.on('disconnect', resolve)
        socket.on('live', onMessage)
        socket.on('connect', () => {
          clearTimeout(impatience)
          onConnect()
        })
        socket.connect()
      })
      clearTimeout(impatience)
      socket.off()
      socket.disconnect()
    },

    end: () => last.abort(),
  }
}

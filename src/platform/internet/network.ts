// Whether this machine is in a network. Whether there is internet behind it is known to core/internet/network.ts.

export const isConnected = () => navigator.onLine

/** Calls the listener whenever a network comes or goes. Answers the function that removes it. */
export function onNetwork(listener: () => void) {
  addEventListener('online', listener)
  addEventListener('offline', listener)
  return () => {
    removeEventListener('online', listener)
    removeEventListener('offline', listener)
  }
}

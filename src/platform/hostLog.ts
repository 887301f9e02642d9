import { getConnection, host, onConnection } from './host.ts'

/** Calls the listener with each line that the device host has for the log, those before this page too. */
export function onHostLine(listener: (line: string) => void) {
  const follow = () => {
    // Ends with the connection; the next one is followed again.
    if (getConnection() === 'connected') host.log.follow(listener).catch(() => {})
  }
  follow()
  return onConnection(follow)
}

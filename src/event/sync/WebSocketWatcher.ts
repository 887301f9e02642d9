import { notBuilt } from '../../platform/notBuilt.ts'

/** Follows what others change in the open event, as long as it is open. Answers the function that ends it. */
export function WebSocketWatcher() {
  notBuilt('WebSocketWatcher')
  return () => {}
}

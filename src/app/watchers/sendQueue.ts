import { every } from '../../core/clock.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'

/** Nobody may come after the last guests, whose photos waited for the internet or for a service. */
export const sendQueue = () =>
  every(60_000, () => {
    if (!SendOutQueue.shared.isHalted) SendOutQueue.shared.catchUp()
  })

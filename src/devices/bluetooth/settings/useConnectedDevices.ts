import { useState } from 'react'
import { every } from '../../../core/clock.ts'
import { debugLog } from '../../../core/log/debugLog.ts'
import { getConnected } from '../../../platform/devices/bluetooth.ts'
import { useFocusEffect } from '../../../shell/navigation.ts'
import { isController } from './fitsRow.ts'

type Device = { id: string; name: string }

/** People plug devices in and out while they look at the page. */
const LOOK = 2000

/** The controllers that this machine is connected to, followed while the screen is on top. A GoPro has its own page. */
export function useConnectedDevices() {
  /** None on a machine without Bluetooth. */
  const [devices, setDevices] = useState<readonly Device[] | undefined>([])
  const [isMissing, setMissing] = useState(false)

  async function look() {
    const answer = await getConnected()
    const found = answer.ok
      ? answer.value.flatMap(({ id, name = '' }) => (isController(name) ? { id, name } : []))
      : undefined
    setDevices(found)
    return { found, reason: answer.ok ? '' : answer.reason }
  }

  /** The same, and tells the operator when there is no Bluetooth. */
  async function check() {
    const { found, reason } = await look()
    if (!found) debugLog(`Error getting connected peripherals - ${reason}`)
    setMissing(!found)
    return found
  }

  useFocusEffect(() => {
    check()
    return every(LOOK, look)
  })

  return { devices, check, isMissing, hide: () => setMissing(false) }
}

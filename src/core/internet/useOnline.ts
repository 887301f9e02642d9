import { useEffect, useState } from 'react'
import { onNetwork } from '../../platform/internet/network.ts'
import { after } from '../clock.ts'
import { internetConnection } from './network.ts'

/**
 * Whether there is internet: asked at the start, whenever a network comes or goes, and every half minute while there is
 * none. Until the first answer there is.
 */
export function useOnline() {
  const [online, setOnline] = useState(true)
  useEffect(() => {
    let latest = 0
    let stopWaiting = () => {}
    async function ask() {
      const asked = ++latest
      stopWaiting()
      const answer = await internetConnection()
      // A probe into the network that is gone takes longer than one into the new one.
      if (asked !== latest) return
      setOnline(answer)
      // Nobody tells the booth when the router has its line back.
      if (!answer) stopWaiting = after(30_000, ask)
    }
    ask()
    const stop = onNetwork(ask)
    return () => {
      latest = -1
      stopWaiting()
      stop()
    }
  }, [])
  return online
}

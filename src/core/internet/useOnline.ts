import { useEffect, useState } from 'react'
import { onNetwork } from '../../platform/internet/network.ts'
import { internetConnection } from './network.ts'

/** Whether there is internet: asked at the start, and whenever a network comes or goes. Until the answer there is. */
export function useOnline() {
  const [online, setOnline] = useState(true)
  useEffect(() => {
    let latest = 0
    async function ask() {
      const asked = ++latest
      const answer = await internetConnection()
      // A probe into the network that is gone takes longer than one into the new one.
      if (asked === latest) setOnline(answer)
    }
    ask()
    const stop = onNetwork(ask)
    return () => {
      latest = -1
      stop()
    }
  }, [])
  return online
}

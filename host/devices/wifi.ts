// The wireless networks of this machine, through NetworkManager's own program.
import type { Done } from '../results.ts'
import { inEnglish, runProgram } from '../runProgram.ts'

export type WifiNetwork = { name: string; password: string; wep?: boolean }

export const createWifi = (left: AbortSignal) => {
  let joining = new AbortController()

  const nmcli = (args: string[], seconds = 10, signal = left) =>
    runProgram('nmcli', args, { timeout: seconds * 1000, signal, env: inEnglish() })

  const nameOf = (profile: string) =>
    nmcli(['--escape', 'no', '--get-values', '802-11-wireless.ssid', 'connection', 'show', 'uuid', profile])

  /**
   * The address of the nearest sender. Names are compared in their bytes, and never given to the program: it takes some of
   * them for options or addresses.
   */
  async function findSender(name: string, scan: 'yes' | 'no', signal: AbortSignal) {
    const fields = ['--terse', '--fields', 'SSID-HEX,BSSID']
    const found = await nmcli([...fields, 'device', 'wifi', 'list', '--rescan', scan], 20, signal)
    const start = `${Buffer.from(name).toString('hex').toUpperCase()}:`
    const line = found?.split('\n').find((line) => line.startsWith(start))
    return line?.slice(start.length).replaceAll('\\', '')
  }

  return {
    /** Takes up to a minute. A machine is in one network: a later call ends this one. */
    async join({ name, password, wep }: WifiNetwork): Promise<Done> {
      joining.abort()
      joining = new AbortController()
      const signal = AbortSignal.any([left, joining.signal])
      // What was switched on a moment ago isn't in the last scan.
      const sender = (await findSender(name, 'no', signal)) ?? (await findSender(name, 'yes', signal))
      if (!sender) return { ok: false, reason: 'the network is out of reach' }
      const secret = ['password', password, ...(wep ? ['wep-key-type', 'key'] : [])]
      const joined = await nmcli(['--wait', '45', 'device', 'wifi', 'connect', sender, ...secret], 50, signal)
      return joined === undefined ? { ok: false, reason: 'no connection came about' } : { ok: true }
    },

    isOn: async () => (await nmcli(['radio', 'wifi'])) === 'enabled',

    /** The name of the network that this machine is in now. */
    async current() {
      const devices = await nmcli(['--terse', '--fields', 'TYPE,STATE,CON-UUID', 'device'])
      const [, profile] = /^wifi:connected.*:(.+)$/m.exec(devices ?? '') ?? []
      return profile && nameOf(profile)
    },

    /** The interface that is in this network. */
    async findInterface(name: string) {
      const devices = await nmcli(['--terse', '--fields', 'TYPE,STATE,CON-UUID,DEVICE', 'device'])
      for (const [, profile = '', device] of devices?.matchAll(/^wifi:connected.*:(.+):(.+)$/gm) ?? [])
        if ((await nameOf(profile)) === name) return device
      return undefined
    },

    /** Leaves the network, and forgets its password. */
    async forget(name: string) {
      joining.abort()
      const profiles = await nmcli(['--terse', '--fields', 'TYPE,UUID', 'connection', 'show'])
      for (const [, profile = ''] of profiles?.matchAll(/^802-11-wireless:(.+)$/gm) ?? [])
        if ((await nameOf(profile)) === name) await nmcli(['connection', 'delete', 'uuid', profile])
    },
  }
}

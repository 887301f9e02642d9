import { statfs } from 'node:fs/promises'
import { freemem, networkInterfaces, totalmem } from 'node:os'
import type { createWifi } from './devices/wifi.ts'
import type { Settings } from './settings.ts'

export const createDevice = (data: string, wifi: ReturnType<typeof createWifi>, settings: Settings) => ({
  memory: () => ({ free: freemem(), total: totalmem() }),
  storage: async () => {
    const { bavail, blocks, bsize } = await statfs(data)
    return { free: bavail * bsize, total: blocks * bsize }
  },

  /**
   * Where others find this machine: in the wireless network of that name, or else in any wireless one. A mobile modem on USB
   * has a network, too, but nobody else is in it.
   */
  async ipAddress(network = '') {
    const found = Object.entries(networkInterfaces()).flatMap(([name, addresses = []]) =>
      addresses
        .filter(({ family, internal, address }) => family === 'IPv4' && !internal && !isOfGoPro(address, settings))
        .map(({ address }) => ({ name, address })),
    )
    const wanted = network && found.length > 1 ? await wifi.findInterface(network) : undefined
    // Linux has one beginning for the names of all wireless interfaces.
    const best =
      found.find(({ name }) => name === wanted) ?? found.find(({ name }) => name.startsWith('wl')) ?? found[0]
    return best?.address ?? ''
  },
})

/** A GoPro is alone with this machine in its networks, through the air and on a cable. */
function isOfGoPro(address: string, { GOPRO_URL, GOPRO_WIRED_HOST }: Settings) {
  return [GOPRO_URL, GOPRO_WIRED_HOST].some((camera) => {
    const [network] = /([\dXYZ]+\.){3}/.exec(camera) ?? []
    return network && new RegExp(`^${network.replaceAll('.', '\\.').replace(/[XYZ]/g, '\\d')}`).test(address)
  })
}

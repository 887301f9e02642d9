import { statfs } from 'node:fs/promises'
import { freemem, networkInterfaces, totalmem } from 'node:os'

export const createDevice = (data: string) => ({
  memory: () => ({ free: freemem(), total: totalmem() }),
  storage: async () => {
    const { bavail, blocks, bsize } = await statfs(data)
    return { free: bavail * bsize, total: blocks * bsize }
  },
  ipAddress: () =>
    Object.values(networkInterfaces())
      .flat()
      .find((address) => address?.family === 'IPv4' && !address.internal)?.address ?? '',
})

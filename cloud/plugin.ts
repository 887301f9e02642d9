import type { Plugin } from 'vite'

/** Runs the local services beside Vite's development server. Tests have their own. */
export const localServices = (): Plugin => ({
  name: 'local-services',
  apply: 'serve',
  async configureServer(server) {
    if (process.env.VITEST || process.env.CLOUD) return
    const { startCloud } = (await server.ssrLoadModule('/cloud/server.ts')) as typeof import('./server.ts')
    process.env.CLOUD = (await startCloud({ data: 'data/development/cloud' })).address
    server.config.logger.info(`  Local services: ${process.env.CLOUD}`)
  },
})

import type { Plugin } from 'vite'

/**
 * Lets Chromium keep the modules that one test file has loaded for the next, which would ask again for each of them. While a
 * test replaces modules, Playwright keeps it from doing so. Only for a run that ends: no module changes then.
 */
export const keptModules = (): Plugin => ({
  name: 'kept-modules',
  apply: 'serve',
  configureServer({ config, middlewares }) {
    if (!process.env.VITEST || config.server.watch) return
    middlewares.use(({ url = '' }, response, next) => {
      if (/^\/(src|node_modules|assets|host|cloud)\//.test(url)) {
        const setHeader = response.setHeader.bind(response)
        setHeader('Cache-Control', 'max-age=3600')
        response.setHeader = (name, value) => (name === 'Cache-Control' ? response : setHeader(name, value))
      }
      next()
    })
  },
})

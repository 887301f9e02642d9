import { notBuilt } from '../../platform/notBuilt.ts'

/** The sharing station's own web server: guests' phones find the gallery there without internet. */
export const HttpServer = {
  port: 8080,

  /** Lays out the station's pages, where they are missing. A device that shows another one's station has none. */
  async prepare() {
    notBuilt('HttpServer.prepare')
  },

  /** Answers whether it runs, also when it did before. */
  async startServer() {
    notBuilt('HttpServer.startServer')
    return false
  },

  /** Answers whether it has stopped. */
  async stopServer() {
    notBuilt('HttpServer.stopServer')
    return false
  },

  /** Brings the station's pages up to date with event and gallery. */
  async generateHTML() {
    notBuilt('HttpServer.generateHTML')
  },
}

// npm start: sets up what is missing, builds what has changed, and becomes the parent of all the booth's programs.
//   npm start -- --guests    shows drawn guests in place of a camera
//   npm start -- LINK        opens the link of an event, in the booth that runs already if there is one
import { once } from 'node:events'
import { connect } from 'node:net'
import { resolve } from 'node:path'
import { argv, chdir, env, exit } from 'node:process'
import { fileURLToPath } from 'node:url'
import { socketOf } from '../host/start/socketOf.mjs'
import { build } from './build.mjs'
import { setUp } from './setup.mjs'

chdir(fileURLToPath(new URL('..', import.meta.url)))
if (!(await boothRuns())) {
  setUp()
  if (!(await build())) exit(1)
}
if (argv.includes('--guests')) {
  const { guestCamera } = await import('./camera.mjs')
  env.CHROMIUM_FLAGS = [env.CHROMIUM_FLAGS, ...(await guestCamera())].filter(Boolean).join(' ')
}
await import('../dist/host/start.js')

/** Nothing may be built anew beneath a booth that people use. */
async function boothRuns() {
  const socket = connect(socketOf(resolve(env.DATA ?? 'data')))
  const runs = await once(socket, 'connect').catch(() => false)
  socket.destroy()
  return runs
}

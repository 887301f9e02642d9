// node scripts/mirrorBox.mjs: a stand-in for the mirror box, where this machine's booth looks for it. Ctrl-C pulls the plug.
import { chdir } from 'node:process'
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'

chdir(fileURLToPath(new URL('..', import.meta.url)))
const load = async (path) => (await runnerImport(path)).module
const { FakeMirrorBox } = await load('./test/devices/mirrorBox.ts')
const { readSettings } = await load('./host/settings.ts')
const { SOLVANE_GAMES_URL } = await new FakeMirrorBox(readSettings()).plugIn()
console.log(`The mirror box is plugged in. Its games: ${SOLVANE_GAMES_URL}`)

// npm test: sets up what is missing, checks types and style while the product is built, then runs all tests.
//   npm test -- --project node    passes its arguments on to Vitest
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { argv, chdir, exit } from 'node:process'
import { text } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import { setUp } from './setup.mjs'

chdir(fileURLToPath(new URL('..', import.meta.url)))
// Tests of devices talk to the system's own programs, and those to stand-ins for what would be plugged in. Reports are read
// as their readers do.
setUp({
  gphoto2: 'gphoto2',
  cups: '/usr/sbin/cupsd',
  'cups-client': 'lp',
  'cups-ipp-utils': '/usr/sbin/ippeveprinter',
  'network-manager': 'nmcli',
  'dbus-daemon': 'dbus-daemon',
  'poppler-utils': 'pdftotext',
  'python3-dbusmock': '/usr/lib/python3/dist-packages/dbusmock',
})

const { build } = await import('./build.mjs')
const { guestFilm } = await import('./camera.mjs')
const checks = await Promise.all([check('tsc'), check('biome', 'check', '.'), build(), guestFilm()])
if (checks.includes(false)) exit(1)

const { code, stuck } = await runTests(...argv.slice(2))
if (!stuck || stuck.failed) exit(code)
// Where nothing had failed, files that hung are tried once more.
exit(stuck.files.length > 0 ? (await runTests(...stuck.files)).code : 0)

/** Answers the exit code, and what the run says when it hangs. */
async function runTests(...given) {
  // A forgotten `test.only` would leave out the rest of its file.
  const tests = spawn('node_modules/.bin/vitest', ['run', '--allowOnly=false', ...given], {
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
  })
  let stuck
  tests.on('message', (message) => {
    stuck = message
  })
  // Its last message may come after its end.
  const [[code]] = await Promise.all([once(tests, 'exit'), once(tests, 'disconnect')])
  return { code: code ?? 1, stuck }
}

/** Runs a checker, and shows what it says when it finds something. */
async function check(command, ...args) {
  const checker = spawn(`node_modules/.bin/${command}`, args, { stdio: ['ignore', 'pipe', 'pipe'] })
  const [output, errors, [code]] = await Promise.all([
    text(checker.stdout),
    text(checker.stderr),
    once(checker, 'exit'),
  ])
  if (code !== 0) console.error(output + errors)
  return code === 0
}

// Installs what the project needs and this machine lacks: npm packages from the lock file, and Debian's programs. It works
// before anything is installed, so it uses nothing but Node.js itself.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { env, exit, getuid, versions } from 'node:process'
import { findProgram } from './programs.mjs'

/** Programs by the name of their package. One without a program has a file's path. */
const forBooth = { chromium: 'chromium', ffmpeg: 'ffmpeg' }

/** @param more programs that only the caller needs, in the same form */
export function setUp(more = {}) {
  if (Number.parseInt(versions.node, 10) < 20) stop(`Kalvion needs Node.js 20 or newer. This is ${versions.node}.`)
  installPrograms({ ...forBooth, ...more })
  if (!packagesAreInstalled()) run('npm', [existsSync('node_modules') ? 'install' : 'ci', '--no-audit', '--no-fund'])
}

function installPrograms(programs) {
  const missing = Object.keys(programs).filter((name) => !isInstalled(programs[name]))
  if (missing.length === 0) return
  if (!findProgram('apt-get')) stop(`Please install these programs first: ${missing.join(', ')}`)
  if (getuid() !== 0)
    stop(`Some programs are missing. Install them with:\n\n  sudo apt-get install ${missing.join(' ')}\n`)
  console.log(`Installing ${missing.join(' and ')} …`)
  run('apt-get', ['update', '-qq'])
  run('apt-get', ['install', '-y', '-qq', ...missing], { ...env, DEBIAN_FRONTEND: 'noninteractive' })
}

const isInstalled = (program) => (program.startsWith('/') ? existsSync(program) : findProgram(program))

/** Compares the lock file with the list that npm keeps of what it has installed. */
function packagesAreInstalled() {
  const wanted = JSON.parse(readFileSync('package-lock.json', 'utf8')).packages
  const list = 'node_modules/.package-lock.json'
  const installed = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')).packages : {}
  return Object.entries(wanted).every(
    // Packages for other kinds of machines are optional.
    ([path, { version, optional, devOptional }]) =>
      path === '' || optional || devOptional || installed[path]?.version === version,
  )
}

function run(command, args, environment = env) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', env: environment })
  if (status !== 0) stop(`This failed: ${command} ${args.join(' ')}`)
}

function stop(message) {
  console.error(message)
  exit(1)
}

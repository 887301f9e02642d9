import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { argv, env, exit } from 'node:process'
import { fileURLToPath } from 'node:url'

const sources = ['src', 'host', 'cloud', 'assets', 'index.html', 'package.json', 'package-lock.json', 'vite.config.ts']
/** Says from what the build in dist/ was made. */
const mark = 'dist/made-from'

/** Builds page, host and local services into dist/, unless nothing has changed. False when the code doesn't build. */
export async function build() {
  const now = describeSources()
  if (now === readMark()) return true
  console.log('Building …')
  rmSync(mark, { force: true })
  // A process of its own, because Vite changes the environment. It may have done so already, for development.
  const forPeople = { ...env, NODE_ENV: 'production' }
  const vite = spawn('node_modules/.bin/vite', ['build', '--app', '--logLevel', 'warn'], {
    stdio: 'inherit',
    env: forPeople,
  })
  const [code] = await once(vite, 'exit')
  if (code !== 0) return false
  writeFileSync(mark, now)
  return true
}

function describeSources() {
  const hash = createHash('sha1')
  for (const source of sources) describe(source, hash)
  return hash.digest('hex')
}

function describe(path, hash) {
  const facts = statSync(path)
  if (facts.isDirectory()) for (const name of readdirSync(path).sort()) describe(join(path, name), hash)
  else if (!path.includes('.test.')) hash.update(`${path} ${facts.mtimeMs} ${facts.size}\n`)
}

function readMark() {
  try {
    return readFileSync(mark, 'utf8')
  } catch {
    return undefined
  }
}

if (argv[1] === fileURLToPath(import.meta.url)) exit((await build()) ? 0 : 1)

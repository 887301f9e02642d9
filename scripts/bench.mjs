// npm run bench: measures how quickly the booth answers.
//   npm run bench -- films    measures only what stands in test/bench/films.ts
import { argv, chdir } from 'node:process'
import { fileURLToPath } from 'node:url'
import { setUp } from './setup.mjs'

chdir(fileURLToPath(new URL('..', import.meta.url)))
setUp({ gphoto2: 'gphoto2' })
const { runnerImport } = await import('vite')
const { module } = await runnerImport('./test/bench.ts')
await module.default(argv.slice(2))

import type { Reporter, TestModule } from 'vitest/node'

/** CI ends what takes 90 minutes without a word about what it waits for. */
const LIMIT = 75 * 60_000

/** Ends a run that hangs, and names the files it waits for, with their tests that haven't passed. */
export function longRun(): Reporter {
  const open = new Map<string, TestModule>()
  const keep = (module: TestModule) => void open.set(module.id, module)
  let timer: NodeJS.Timeout | undefined
  return {
    onTestRunStart() {
      timer = setTimeout(() => {
        console.error(`The tests take too long. They wait for:\n${[...open.values()].map(describe).join('\n')}\n`)
        process.exit(1)
      }, LIMIT).unref()
    },
    onTestModuleQueued: keep,
    // Only now it has tests.
    onTestModuleCollected: keep,
    onTestModuleEnd: ({ id }) => void open.delete(id),
    onTestRunEnd: () => clearTimeout(timer),
  }
}

function describe({ relativeModuleId, children }: TestModule) {
  const tests = [...children.allTests()].filter((test) => !['passed', 'skipped'].includes(test.result().state))
  const lines = tests.map((test) => `\n    ${test.fullName}: ${test.result().state}`)
  return `  ${relativeModuleId}${lines.join('')}`
}

import type { Reporter, TestModule, Vitest } from 'vitest/node'

/** No test takes as long, even when it times out each time that it is tried. */
const PATIENCE = 20 * 60_000

/** What `npm test` is told of a run that hangs: whether anything had failed, and the files that have not ended or begun. */
export type Stuck = { failed: boolean; files: string[] }

/** Ends a run that hangs, and says where: Vitest itself waits for ever for a file that doesn't load, or never lets go. */
export function stuckFiles(): Reporter {
  let vitest: Vitest
  let timer: NodeJS.Timeout | undefined
  let left: string[] = []
  const open = new Map<string, TestModule>()
  const keep = (module: TestModule) => void open.set(module.id, module)
  const beginAnew = () => {
    clearTimeout(timer)
    timer = setTimeout(end, PATIENCE).unref()
  }

  function end() {
    const { state } = vitest
    const failed = state.getCountOfFailedTests() > 0 || state.getUnhandledErrors().length > 0
    const modules = new Set([
      ...state.getTestModules().filter((module) => module.state() === 'failed'),
      ...open.values(),
    ])
    console.error(`No test has ended for 20 minutes. These failed or hang:\n${[...modules].map(describe).join('\n')}\n`)
    const stuck: Stuck = { failed, files: left }
    if (process.send) process.send(stuck, () => process.exit(1))
    else process.exit(1)
  }

  return {
    onInit(started) {
      vitest = started
    },
    onTestRunStart(files) {
      left = files.map(({ moduleId }) => moduleId)
      beginAnew()
    },
    onTestModuleQueued: keep,
    // Only now it has tests.
    onTestModuleCollected: keep,
    onTestCaseResult: beginAnew,
    onTestModuleEnd({ id, moduleId }) {
      open.delete(id)
      left = left.filter((file) => file !== moduleId)
      beginAnew()
    },
    onTestRunEnd: () => clearTimeout(timer),
  }
}

function describe({ relativeModuleId, children }: TestModule) {
  const tests = [...children.allTests()].filter((test) => !['passed', 'skipped'].includes(test.result().state))
  const lines = tests.map((test) => {
    const { state, errors = [] } = test.result()
    return `\n    ${test.fullName}: ${[state, ...errors.map(({ message }) => message)].join(', ')}`
  })
  return `  ${relativeModuleId}${lines.join('')}`
}

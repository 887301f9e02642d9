import type { Reporter, TestModule, Vitest } from 'vitest/node'

/** No test takes as long, even when it times out each time that it is tried. */
const PATIENCE = 20 * 60_000

/**
 * Ends a run that hangs, and says where: Vitest itself waits for ever for a file that doesn't load, or never lets go. `npm
 * test` is told whether anything had failed, and which files have not ended or begun.
 */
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
    const errors = state.getUnhandledErrors()
    // Files that don't load count, too.
    const failed = state.getCountOfFailedTests() > 0 || errors.length > 0
    const modules = new Set([
      ...state.getTestModules().filter((module) => module.state() === 'failed'),
      ...open.values(),
    ])
    console.error(
      `No test has ended for 20 minutes. These failed or hang:\n${[...modules].map(describe).join('\n')}\n`,
      ...errors,
    )
    if (process.send) process.send({ failed, files: left }, () => process.exit(1))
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

function describe(module: TestModule) {
  const tests = [...module.children.allTests()].filter((test) => !['passed', 'skipped'].includes(test.result().state))
  const lines = tests.map((test) => {
    const { state, errors = [] } = test.result()
    return `${test.fullName}: ${[state, ...errors.map(({ message }) => message)].join(', ')}`
  })
  const reasons = module.errors().map(({ message }) => message)
  return [`  ${module.relativeModuleId}`, ...reasons, ...lines].join('\n    ')
}

import type { Reporter, TestCase } from 'vitest/node'

/** Names the tests that passed only when they were tried again, at the end, where nobody overlooks them. */
export const flakyTests: Reporter = {
  onTestRunEnd(modules) {
    const flaky = modules.flatMap((module) => [...module.children.allTests('passed')]).filter(wasRetried)
    if (flaky.length > 0) console.log(`Flaky, passed only when tried again:\n${flaky.map(describe).join('\n')}\n`)
  },
}

const wasRetried = (test: TestCase) => test.diagnostic()?.flaky

function describe(test: TestCase) {
  const reasons = test.result().errors?.map(({ message }) => `\n    ${message.split('\n')[0]}`)
  return `  ${test.module.relativeModuleId} > ${test.fullName}${reasons?.join('')}`
}

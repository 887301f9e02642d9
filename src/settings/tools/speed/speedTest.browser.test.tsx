/*
 * Goes through the speed test as the operator does, from the tools page to the result or to one of
 * its failures. `startTest` brings each case to the progress sheet, and `expectFailure` checks the
 * banner, the closed sheet and the report that was sent. The cases differ in what the test cloud
 * or the address is made to do before the start.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import { getBanner } from '../../../shell/banner.ts'
import { cloud } from '../../../test/cloud.ts'
import { AdvancedTools } from '../AdvancedTools.tsx'

// With `spy` the module keeps its own functions, but they can be watched and given other answers.
vi.mock('../../../platform/internet/links.ts', { spy: true })

const button = (name: string) => page.getByRole('button', { name })
const dialog = (name: string) => page.getByRole('dialog', { name })

// Cases below make these two fail, and the next one has to begin with both working.
beforeEach(async () => {
  await cloud.mend('pages')
  await cloud.mend('probe')
})

async function startTest() {
  await render(<AdvancedTools pageKey="menu_tools" />)
  await button('Network speed test').click()
  await button('Test Network Speed').click()
  await expect.element(dialog('Checking speed connection...')).toBeVisible()
}

test('the operator reads how fast the internet is, and where to learn more', async () => {
  // Keeps the help page from really being opened.
  vi.mocked(open).mockResolvedValue(true)
  await startTest()
  await expect
    .element(dialog('Finished test'))
    .toHaveTextContent(/Download speed: \d+\.\d Mbps Upload speed: \d+\.\d Mbps/)
  await button('Learn more').click()
  expect(open).toHaveBeenCalledWith(config.UPLOAD_SPEED_HELP_URL)
  await button('Close').last().click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

/** The operator reads that it failed, and the makers why. */
async function expectFailure(reason: string) {
  await expect.poll(getBanner).toMatchObject({ message: 'ERROR_GENERIC', visible: true })
  // The case of the silent page arrives here with its clock standing still, and the sheet needs
  // time to go.
  setSpeed(1)
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  const message = `Error speed test: ${reason}`
  const reports = async () => (await cloud.calls('crashes')).map(({ body }) => body)
  await expect.poll(reports).toContainEqual(expect.objectContaining({ message }))
}

test('a page that lacks its elements ends the test', async () => {
  await cloud.fail('pages', { status: 500 })
  await startTest()
  await expectFailure('error-not-found .speed-test-main .start-speed-test')
})

test("a page that can't be reached ends the test", async () => {
  const { SPEED_TEST_URL } = config
  // `config` is one object for all the tests here, so the address is put back even when this one
  // fails.
  onTestFinished(() => void Object.assign(config, { SPEED_TEST_URL }))
  Object.assign(config, { SPEED_TEST_URL: 'http://127.0.0.1:49152/' })
  await startTest()
  await expectFailure('error-not-found net…')
})

test('a page that keeps silent ends the test after two minutes', async () => {
  // The poll below has to see this test's own request, not one of an earlier test.
  await cloud.forget('pages')
  await cloud.fail('pages', { silent: true })
  await startTest()
  setSpeed(0)
  // The clock may move only once the measurement is under way, or the two minutes would be counted
  // from too early.
  await expect.poll(() => cloud.calls('pages')).not.toEqual([])
  // 119 seconds are still within the limit of 120,000 milliseconds, and the next one reaches it.
  await pass(119_000)
  await expect.element(dialog('Checking speed connection...')).toBeVisible()
  await pass(1000)
  await expectFailure('error-much-time More than 120 secs')
})

test('without internet there is nothing to measure', async () => {
  // The failing probe stands for a missing connection, which ends in a sheet of its own instead of
  // the banner and a report.
  await cloud.fail('probe', { status: 500 })
  await startTest()
  await expect.element(dialog('Error')).toHaveTextContent('Please make sure you have an active internet connection')
})

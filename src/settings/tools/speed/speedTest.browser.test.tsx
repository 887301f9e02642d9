import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { Failure } from '../../../../cloud/failures.ts'
import { pass, setSpeed } from '../../../core/clock.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import { getBanner } from '../../../shell/banner.ts'
import { cloud } from '../../../test/cloud.ts'
import { AdvancedTools } from '../AdvancedTools.tsx'

vi.mock('../../../platform/internet/links.ts', { spy: true })

const button = (name: string) => page.getByRole('button', { name })
const dialog = (name: string) => page.getByRole('dialog', { name })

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

test.each<{ web: string; failure: Failure; reason: object; minutes?: number }>([
  {
    web: 'lacks its elements',
    failure: { status: 500 },
    reason: { type: 'error-not-found', value: '.speed-test-main .start-speed-test' },
  },
  {
    web: 'keeps silent',
    failure: { silent: true },
    reason: { type: 'error-much-time', value: 'More than 120 secs' },
    minutes: 2,
  },
  {
    web: 'measures for ever',
    failure: { silent: true, only: 'POST' },
    reason: { type: 'error-much-time', value: 'More than 120 secs' },
    minutes: 2,
  },
])('a page that $web ends the test with a message', async ({ failure, reason, minutes = 0 }) => {
  await cloud.forget('pages')
  await cloud.fail('pages', failure)
  await startTest()
  setSpeed(0)
  await expect
    .poll(() => cloud.calls('pages'))
    .toContainEqual(expect.objectContaining({ method: failure.only ?? 'GET' }))
  await pass(minutes * 60_000)
  await expect.poll(getBanner).toMatchObject({ message: 'ERROR_GENERIC', visible: true })
  setSpeed(1)
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  const reports = async () => (await cloud.calls('crashes')).map(({ body }) => body)
  await expect.poll(reports).toContainEqual(expect.objectContaining(reason))
})

test('without internet there is nothing to measure', async () => {
  await cloud.fail('probe', { status: 500 })
  await startTest()
  await expect.element(dialog('Error')).toHaveTextContent('Please make sure you have an active internet connection')
})

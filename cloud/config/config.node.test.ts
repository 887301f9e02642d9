/*
 * Starts the cloud twice on one data folder, to check that designs posted in the first run are
 * what the second one answers.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { startCloud } from '../server.ts'

test('what a person picks on the page outlives a restart', async () => {
  const data = await mkdtemp(join(tmpdir(), 'designs-'))
  const first = await startCloud({ data })
  const body = new URLSearchParams({ landing: 'variant1', onboarding: 'variant2' })
  const page = await fetch(`${first.address}/config/`, { method: 'POST', body })
  expect((await page.text()).match(/value="\w*" checked/g)).toEqual([
    'value="variant1" checked',
    'value="variant2" checked',
  ])
  await first.stop()

  // The folder is all that links the two runs. test_parameter has no field on the page, so it
  // comes back as newBooth has it.
  const second = await startCloud({ data })
  const values = await fetch(`${second.address}/config/values`)
  expect(await values.json()).toEqual({ test_parameter: '', landing: 'variant1', onboarding: 'variant2' })
  await second.stop()
  await rm(data, { recursive: true })
})

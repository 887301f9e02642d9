import { beforeEach, expect, test } from 'vitest'
import { services } from '../platform/internet/services.ts'
import { cloud } from './cloud.ts'

beforeEach(async () => {
  await cloud.mend('analytics')
  await cloud.forget('analytics')
})

test('the page reaches the local services of its test, and sees them fail', async () => {
  const report = { json: { name: 'app_launch', parameters: {} } }
  expect(await services.analytics.post('', report)).toMatchObject({ ok: true, status: 204 })
  await cloud.fail('analytics', { status: 503 })
  expect(await services.analytics.post('', report)).toMatchObject({ ok: false, status: 503 })
  expect(await cloud.calls('analytics')).toMatchObject([{ status: 204 }, { status: 503 }])
})

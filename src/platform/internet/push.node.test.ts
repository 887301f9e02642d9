import { expect, test } from 'vitest'
import { cloud } from '../../test/cloud.ts'
import { secondPush } from './push.ts'

test('the second service is told of the start by the application that it knows', async () => {
  expect(await secondPush.initialise()).toMatchObject({ status: 204 })
  expect(await cloud.calls('push')).toMatchObject([{ path: '/second', body: { log_level: 'info', app_id: '…' } }])
})

/*
 * Puts a small server where the box is expected, and checks that only a timely 200 counts.
 * `status` sets the answer from step to step.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { SOLVANE_BOX_INFO_URL } from '../../core/constants.ts'
import { checkIfBoxIsFound } from './checkIfBoxIsFound.ts'

/** What the box answers; none when it hangs. */
let status: number | undefined
const { hostname, port, pathname } = new URL(SOLVANE_BOX_INFO_URL)
const box = createServer((request, response) => {
  // Other paths get 404, so asking at a wrong address fails the test too.
  if (status) response.writeHead(request.url === pathname ? status : 404).end()
})

beforeAll(() => once(box.listen(Number(port), hostname), 'listening'))
afterAll(() => box.closeAllConnections())

test('the mirror box is there when it answers at once, and well', async () => {
  status = 200
  expect(await checkIfBoxIsFound()).toBe(true)
  status = 503
  expect(await checkIfBoxIsFound()).toBe(false)
  status = undefined
  expect(await checkIfBoxIsFound()).toBe(false)
  // `close` alone would leave the unanswered request's connection open.
  box.closeAllConnections()
  box.close()
  expect(await checkIfBoxIsFound()).toBe(false)
})

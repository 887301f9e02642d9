import { spawn } from 'node:child_process'
import { expect, test } from 'vitest'
import { endAll, keepRunning } from './startPrograms.ts'

test('a program that could not be started is tried again', async () => {
  let tries = 0
  const ended = keepRunning('The program', () => {
    if (++tries === 1) throw new Error('the disk is full')
    return spawn('sleep', ['60'], { detached: true })
  })
  await expect.poll(() => tries, { timeout: 5000 }).toBe(2)
  endAll()
  await ended
})

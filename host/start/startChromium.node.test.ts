import { existsSync, mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { makeProfile } from './startChromium.ts'

test('a booth whose disk takes no profile keeps it in memory, one at a time', () => {
  const folder = mkdtempSync(join(tmpdir(), 'profile-'))
  expect(makeProfile(join(folder, 'chromium'), {})).toBe(join(folder, 'chromium'))

  // No folder can be made below a file.
  writeFileSync(join(folder, 'full'), '')
  const [first, second] = [1, 2].map(() => makeProfile(join(folder, 'full/chromium'), {}))
  expect([first, second].map((profile = '') => existsSync(join(profile, 'Default/Preferences')))).toEqual([false, true])
})

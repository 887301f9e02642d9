/*
 * Makes the folder layout, puts a file into four folders and clears twice, first the configuration
 * only, then the whole event.
 */
import { expect, test, vi } from 'vitest'
import { debugLog } from '../core/log/debugLog.ts'
import { exists, externalFiles, write } from '../platform/files.ts'
import { AppFolderLayout, clearUserFolders, createAppFolders, EventFolders } from './folders.ts'

vi.mock('../core/log/debugLog.ts', () => ({ debugLog: vi.fn() }))

const lines = () => vi.mocked(debugLog).mock.calls.map(([line]) => line)
const allExist = async () =>
  (await Promise.all(AppFolderLayout.map((name) => exists(`${externalFiles}/${name}`)))).every(Boolean)

test('leaving an event empties its folders and keeps the others', async () => {
  await createAppFolders()
  expect(lines()).toContain('Created folder mirtelo/templates/square')
  expect([AppFolderLayout.length, EventFolders.length, await allExist()]).toEqual([28, 16, true])
  vi.mocked(debugLog).mockClear()
  await createAppFolders()
  // Folders that exist are skipped without a line in the log.
  expect(debugLog).not.toHaveBeenCalled()

  for (const name of ['event', 'gallery', 'music', 'mirtelo/templates/square'])
    await write(`${externalFiles}/${name}/file`, '')
  await clearUserFolders(true)
  expect(await exists(`${externalFiles}/gallery/file`)).toBe(true)
  await clearUserFolders()
  // `gallery` is removed before `gallery/thumbnails`, so the second removal finds nothing. That is
  // logged and does not stop the rest.
  expect(lines()).toContainEqual(expect.stringMatching(/^Error deleting the folder event: ENOENT.*gallery\/thumbnails/))
  // Polled, because `clearUserFolders` does not wait for the folders it makes again.
  await expect.poll(allExist).toBe(true)
  const left = ['event', 'gallery', 'music', 'mirtelo/templates/square'].map((name) =>
    exists(`${externalFiles}/${name}/file`),
  )
  // `music` is no event folder. The square templates go with their parent `mirtelo/templates`.
  expect(await Promise.all(left)).toEqual([false, false, true, false])
})

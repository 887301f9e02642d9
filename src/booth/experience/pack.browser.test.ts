import { expect, test, vi } from 'vitest'
import { archiveOf, fetchPack } from '../../core/internet/packs.ts'
import { exists, makeFolder } from '../../platform/files.ts'
import { checkIfExperienceBoothFilesAssetsExist, downloadExperienceBoothFiles } from './pack.ts'
import { experienceFolder } from './paths.ts'

vi.mock('../../core/internet/packs.ts', { spy: true })
const packs = await vi.importActual<typeof import('../../core/internet/packs.ts')>('../../core/internet/packs.ts')

test('experiences are there while newer ones arrive', async () => {
  await makeFolder(experienceFolder)
  expect(await checkIfExperienceBoothFilesAssetsExist()).toBe(false)
  expect(await downloadExperienceBoothFiles()).toBe(true)

  let answer: Promise<boolean> | undefined
  vi.mocked(fetchPack).mockImplementationOnce(async (pack) => {
    const loaded = await packs.fetchPack(pack)
    // The archive lies there, and nobody has begun to unpack it.
    answer = checkIfExperienceBoothFilesAssetsExist()
    expect(await exists(archiveOf(pack))).toBe(true)
    return loaded
  })
  expect(await downloadExperienceBoothFiles()).toBe(true)
  expect(await answer).toBe(true)
})

test('an archive that was left in the middle counts without internet, too', async () => {
  vi.mocked(fetchPack).mockImplementationOnce(async (pack) => {
    await packs.fetchPack(pack)
    return { ok: false, status: 0 }
  })
  expect(await downloadExperienceBoothFiles()).toBe(true)
  expect(await checkIfExperienceBoothFilesAssetsExist()).toBe(true)
})

import { expect, test } from 'vitest'
import { breathe } from '../../core/clock.ts'
import { makeFolder } from '../../platform/files.ts'
import { checkIfExperienceBoothFilesAssetsExist, downloadExperienceBoothFiles } from './pack.ts'
import { experienceFolder } from './paths.ts'

test('experiences that are renewed are there all the time', async () => {
  await makeFolder(experienceFolder)
  expect(await checkIfExperienceBoothFilesAssetsExist()).toBe(false)
  expect(await downloadExperienceBoothFiles()).toBe(true)
  const renewed = downloadExperienceBoothFiles()
  const answers = new Set<boolean>()
  let isLoading = true
  const asked: Promise<unknown>[] = []
  renewed.finally(() => {
    isLoading = false
  })
  while (isLoading) {
    asked.push(checkIfExperienceBoothFilesAssetsExist().then((answer) => answers.add(answer)))
    await breathe()
  }
  await Promise.all(asked)
  expect([await renewed, ...answers]).toEqual([true, true])
})

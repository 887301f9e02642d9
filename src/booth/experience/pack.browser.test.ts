import { expect, test } from 'vitest'
import { exists, makeFolder } from '../../platform/files.ts'
import { checkIfExperienceBoothFilesAssetsExist, downloadExperienceBoothFiles } from './pack.ts'
import { experienceFolder } from './paths.ts'

test('experiences that are renewed are there all the time', async () => {
  await makeFolder(experienceFolder)
  expect(await checkIfExperienceBoothFilesAssetsExist()).toBe(false)
  expect(await downloadExperienceBoothFiles()).toBe(true)
  let isLoading = true
  const renewed = downloadExperienceBoothFiles().finally(() => {
    isLoading = false
  })
  let sawArchive = false
  while (isLoading) {
    sawArchive ||= await exists(`${experienceFolder}/temp-exp-booth-files.zip`)
    expect(await checkIfExperienceBoothFilesAssetsExist()).toBe(true)
  }
  expect([await renewed, sawArchive]).toEqual([true, true])
})

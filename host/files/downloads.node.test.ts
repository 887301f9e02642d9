import { mkdir, mkdtemp, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { createDownloads } from './downloads.ts'

test("the page puts reports into the user's downloads, and touches nothing else there", async () => {
  const home = await mkdtemp(join(tmpdir(), 'downloads-'))
  onTestFinished(() => rm(home, { recursive: true }))
  const own = join(home, 'Stažené')
  await mkdir(own)
  await mkdir(join(home, '.config'))
  await writeFile(join(home, '.config/user-dirs.dirs'), 'XDG_DOWNLOAD_DIR="$HOME/Stažené"\n')
  await writeFile(join(home, 'private.txt'), 'private')
  await symlink(join(home, 'private.txt'), join(own, 'Party - 1-stats.pdf'))
  const { saveReport } = createDownloads(home)

  const content = Buffer.from('a report').toString('base64')
  expect(await saveReport('Party - 1-stats.pdf', content)).toEqual({ ok: true })
  expect(await readFile(join(own, 'Party - 1-stats.pdf'), 'utf8')).toBe('a report')
  for (const name of ['../private.txt', 'tax.pdf', ' - /../../x-stats.pdf', '../Party - 1-stats.pdf'])
    expect(await saveReport(name, content)).toMatchObject({ ok: false })
  expect(await readFile(join(home, 'private.txt'), 'utf8')).toBe('private')
  expect(await readdir(own)).toEqual(['Party - 1-stats.pdf'])
})

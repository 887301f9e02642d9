// An operator gives all films another sound, and the host is killed meanwhile.
import { execFile } from 'node:child_process'
import { copyFile, mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'
import { openBooth } from '../booth.ts'
import { loadEvent, lookFirst, tapRow } from '../guests.ts'

const run = promisify(execFile)
const ffmpeg = (...args: string[]) => run('ffmpeg', ['-v', 'error', ...args])

const names = [1, 2, 3].map((number) => `${number}-20260912-20150${number}.000-video.mp4`)

test('a kill leaves each film whole, and the operator learns how many have their old sound', async () => {
  const booth = await openBooth()
  const { page, data, stick } = booth
  const [film, song] = [join(data, 'film.mp4'), join(stick, 'song.mp3')]
  await ffmpeg('-f', 'lavfi', '-i', 'sine=d=9', song)
  await ffmpeg('-f', 'lavfi', '-i', 'testsrc2=s=720x1280:r=30:d=4', '-i', song, '-shortest', film)
  await loadEvent(booth, 'party')
  await page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  const gallery = join(data, 'files/gallery')
  await mkdir(gallery, { recursive: true })
  for (const name of names) await copyFile(film, join(gallery, name))

  async function openTools() {
    await tapRow(page, 'Settings')
    await tapRow(page, 'Advanced tools')
  }

  async function replaceSounds() {
    await tapRow(page, 'Replace Audio')
    await tapRow(page, 'Continue')
    await lookFirst(page)
    await tapRow(page, 'Select file')
    await tapRow(page, 'song.mp3')
    await lookFirst(page)
    await tapRow(page, 'Confirm')
  }

  await openTools()
  for (const moment of [0, 400]) {
    await replaceSounds()
    await page.getByText('Reprocessing files (2/3)').waitFor()
    await page.waitForTimeout(moment)
    const reloaded = page.waitForEvent('domcontentloaded')
    await booth.killHost()
    await booth.startHost()
    await reloaded
    for (const name of names) {
      const { stderr } = await run('ffmpeg', ['-xerror', '-i', join(gallery, name), '-f', 'null', '-'])
      expect(stderr).toMatch(/frame= *120 /)
    }
    await openTools()
    await page.getByText(/still have their old audio: [12]$/).waitFor()
    await tapRow(page, 'Understood')
  }

  await replaceSounds()
  await page.getByText('All videos have been successfully processed!').waitFor()
  await booth.close()
})

// A mirror booth plays and speaks through a whole session.
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, startPhotos, switchOn, tapButtons } from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 2 })
  const { page, cloud } = booth
  await loadEvent(booth, 'testEvent')
  await page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  await switchOn(page, 'Mirror Booth')
  // Changed at the backend while the booth already runs with the event, so the voice has to reach
  // it without a new loading of the event.
  await cloud.changeSettings(testEvent.id, {
    mirrorbooth_voice_over_animations: 'true',
    mirrorbooth_voice_over_language: 'english-female',
  })
  await tapButtons(page, 'Back')
  return booth.close
})

/** Which animations and recordings the booth plays from now on, in their order. Those that it has played before may lack. */
function recordFiles() {
  const files: string[] = []
  booth.page.on('request', (request) => {
    // Decodes first, as the names have blanks, and drops all up to the folder below `mirrorbooth`:
    // `/mirrorbooth/themes/Default/Inbetween/3.json` becomes `Default/Inbetween/3.json`. Other
    // requests don't match and are passed over.
    const [, file] = /\/mirrorbooth\/\w+\/(.+)$/.exec(decodeURIComponent(request.url())) ?? []
    if (file) files.push(file)
  })
  return files
}

test('guests of a strip are called, told to pose, and praised', async () => {
  const { page } = booth
  await page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  // The listener hears only requests made after this, so it has to be in place before the session
  // starts.
  const files = recordFiles()
  await startPhotos(page, 'strip')
  await awaitResult(page)
  // Any number will do, as the test doesn't settle which of the recordings is played.
  const praise = /^Photo transition animations\/Inbetween-en-female-\d+\.mp3$/
  const expected = [
    'Default/Are you ready/areyouready.json',
    'Default/Strike a pose/strikeapose.json',
    /^Strike a pose\/Before-capture-en-female-\d+\.mp3$/,
    'Countdown/Countdown-en-female-3.mp3',
    'Countdown/Countdown-en-female-2.mp3',
    'Countdown/Countdown-en-female-1.mp3',
    'Default/Inbetween/3.json',
    praise,
    'Default/Inbetween/2.json',
    'Default/Inbetween/1.json',
    'Default/Great job/greatjob.json',
    'Sharing/Share-your-file-en-female.mp3',
  ]
  // Finds where each file was first asked for, or -1. Other files may come in between.
  const places = expected.map((file) =>
    files.findIndex((played) => (typeof file === 'string' ? played === file : file.test(played))),
  )
  // The places equal their sorted copy only if they rise already: 0, 2, 5 passes and 0, 5, 2
  // fails. The message lists what was really played.
  expect(places, files.join('\n')).toEqual([...places].sort((one, other) => one - other))
  // Needed besides the order: a missing first file gives -1, 2, 5, which is sorted too.
  expect(places).not.toContain(-1)
})

test('guests of a booth that has lost its themes get their photo all the same', async () => {
  // The folder goes only after the setup, so the booth loses its themes while it runs.
  await rm(join(booth.data, 'files/mirrorbooth/themes'), { recursive: true })
  await startPhotos(booth.page, 'strip')
  expect(await awaitResult(booth.page)).toMatch(/\.jpg$/)
  await tapButtons(booth.page, 'Confirm')
  await booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
})

import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { pass, setSpeed } from '../core/clock.ts'
import type { ExperienceSessionData } from '../core/records.ts'
import { MMKV_STATS } from '../core/storageKeys.ts'
import { onChange } from '../core/store.ts'
import { copyAsset, externalFiles, remove } from '../platform/files.ts'
import { getRoute } from '../shell/navigation.ts'
import { addEventStats, getStatistics } from '../statistics/statistics.ts'
import { mediaPath, name, openSharing, queued } from '../test/sharing.tsx'
import { followWindow } from '../ui/layout.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
})

test('who has begun with a code gets the photo without another touch', async () => {
  addEventStats([])
  const qrToStartData = { email: 'emma@example.com', whatsapp: '120255501' }
  await openSharing({ eventToken: 'token', useQrToStart: true, timeoutSharing: 60, timeoutSharingQr: 0, qrToStartData })
  await expect.poll(getRoute).toBe('Thanks')
  expect(queued()).toEqual([[name, 'emma@example.com', 'whatsapp', 'aws']])
  const shares = JSON.parse(getStatistics() ?? '').map(({ sharing, recipients }: Record<string, string>) => [
    sharing,
    recipients,
  ])
  expect(shares).toEqual([
    ['email', '["emma@example.com"]'],
    ['whatsapp', '["+120255501"]'],
    ['', '[]'],
  ])
})

test('an older file stays open, but not what a guest has left half written', async () => {
  setSpeed(0)
  await openSharing({ timeoutSharing: 5 }, { fromProcessPage: false })
  await pass(600_000)
  expect(getRoute()).toBe('SharingPage')
  await button('Email').click()
  await button('r').click()
  await pass(61_000)
  await expect.poll(getRoute).toBe('SharingPage')
  setSpeed(1)
  await button('Email').click()
  await expect.element(page.getByRole('textbox')).toHaveValue('')
  await button('Close').click()
  await button('Close').click()
  await expect.poll(getRoute).toBe('Main')
  expect(queued()).toEqual([[name, 'aws']])
})

test('many files at once are counted in one write', async () => {
  const listFiles = ['1.jpg', '2.jpg', name].map((name) => ({ path: `${externalFiles}/gallery/${name}` }))
  await openSharing({ eventToken: 'token' }, { fromProcessPage: false, multiShare: true, listFiles })
  addEventStats([])
  const writes: string[] = []
  const stop = onChange((key) => writes.push(key))
  await button('Email').click()
  await userEvent.keyboard('emma@example.com')
  await button('Send').click()
  await expect.poll(getRoute).toBe('SharingPage')
  stop()
  expect(JSON.parse(getStatistics() ?? '')).toHaveLength(3)
  expect(writes.filter((key) => key === MMKV_STATS)).toHaveLength(1)
})

test('a blank behind an address keeps nobody from sending', async () => {
  await openSharing({}, { fromProcessPage: false })
  await button('Email').click()
  await userEvent.keyboard('emma@example.com')
  await button('Space').click()
  await button('Send').click()
  await expect.poll(queued).toEqual([[name, 'aws', 'emma@example.com']])
})

test('guests get on when their photo is gone, and the event has no texts', async () => {
  await openSharing({ timeoutSharing: 60, timeoutThanks: 0, sharingMethodsEmailSubject: '' })
  await remove(mediaPath)
  await button('General').click()
  await button('Close').click()
  await button('Confirm').click()
  await expect.poll(getRoute).toBe('Main')
})

test('an experience has a look of its own, and the mirror booth speaks', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  await copyAsset('img/photo_example.png', `${externalFiles}/experiencebooth/experiences/Disco/theme/Sharing/bg.png`)
  const sharing = { headerContainerColor: ['#ff0080', '#7752fe'], iconContainerColor: '#00ff80' }
  await openSharing({
    timeoutSharing: 60,
    experienceBoothEnabled: true,
    experienceSessionData: { key: 'disco', sharing } as ExperienceSessionData,
    mirrorBoothEnabled: true,
    mirrorboothVoiceOverAnimations: true,
    mirrorboothVoiceOverLanguage: 'english-male',
  })
  const header = () => button('Confirm').element().parentElement
  await expect.poll(header).toHaveStyle({ backgroundImage: 'linear-gradient(to right top, #ff0080, #7752fe)' })
  expect(getComputedStyle(button('Email').element().firstElementChild as Element).backgroundColor).toBe(
    'rgb(0, 255, 128)',
  )
  const bar = () => button('Email').element().closest('footer')
  await expect.poll(bar).toHaveStyle({ backgroundColor: 'rgba(0, 0, 0, 0)' })
  expect(play.mock.contexts).toMatchObject([{ src: expect.stringContaining('Share-your-file-en-male.mp3') }])

  await button('Email').click()
  await button('Close').click()
  await expect.element(button('Close')).toBeDisabled()
  await button('Confirm').click()
  await expect.poll(getRoute).toBe('Thanks')
})

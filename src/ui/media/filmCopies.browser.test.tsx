import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { copyFilms } from '../../app/watchers/ready/copyFilms.ts'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { UIExample } from '../../branding/preview/UIExample.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { convertFilm } from '../../core/media/convertFilm.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { updatePreferences } from '../../core/preferences.ts'
import {
  assetPath,
  copy,
  externalCache,
  externalFiles,
  isSame,
  listNames,
  remove,
  write,
} from '../../platform/files.ts'
import { Thanks } from '../../sharing/thanks/Thanks.tsx'
import { colorAt } from '../../test/colors.ts'
import { filmCopies } from './filmCopies.ts'
import { Media } from './Media.tsx'

vi.mock('../../core/media/convertFilm.ts', { spy: true })

const film = `${externalFiles}/resources/phone.mov`
const videos = () => [...document.querySelectorAll('video')]
/** Of the films that have a picture. */
const widths = () => videos().map(({ readyState, videoWidth }) => readyState > 1 && videoWidth)

beforeEach(async () => {
  vi.mocked(convertFilm).mockClear()
  await Promise.all([film, filmCopies].map(remove))
})

type Film = { width?: number; isHeard?: boolean; isHDR?: boolean }

/** As phones make them: white paper on the left, a face on the right. */
async function makeFilm({ width = 320, isHeard = true, isHDR = false }: Film = {}) {
  const [paper, face] = isHDR ? [180, 126] : [235, 150]
  const picture = `color=s=32x16:d=1,format=yuv420p,geq=lum='if(lt(X,16),${paper},${face})':cb=128:cr=128,scale=${width}:160:flags=neighbor`
  const sound = isHeard ? ['-f', 'lavfi', '-i', 'sine=d=1', '-c:a', 'aac'] : []
  const range = isHDR ? 'colorprim=bt2020:transfer=arib-std-b67:colormatrix=bt2020nc' : 'range=limited'
  const form = ['-c:v', 'libx265', '-x265-params', range, '-pix_fmt', isHDR ? 'yuv420p10le' : 'yuv420p']
  const made = `${externalCache}/made.mov`
  expect(await executeWithArguments(['-f', 'lavfi', '-i', picture, ...sound, ...form, '-y', made])).toBe(true)
  expect((await copy(made, film)).ok).toBe(true)
  return made
}

test.each([{ isHeard: true }, { isHeard: false }, { isHDR: true }])(
  'a phone’s film plays from one copy on all screens (%j)',
  async (kind) => {
    const made = await makeFilm(kind)
    const onBroken = vi.fn()
    const screens = ['one', 'other'].map((key) => <Media key={key} address={film} onBroken={onBroken} />)
    const { unmount } = await render(screens)
    await expect.poll(widths).toEqual([320, 320])
    expect(onBroken).toHaveBeenCalledTimes(2)
    expect(convertFilm).toHaveBeenCalledTimes(1)
    expect(await isSame(film, made)).toBe(true)

    const [video] = videos()
    const picture = await createImageBitmap(video as HTMLVideoElement)
    const [paper, face] = [80, 240].map((x) => colorAt(picture, x, 80)[1])
    expect(paper).toBeGreaterThan(220)
    expect(face).toBeGreaterThan(130)
    expect(face).toBeLessThan(175)

    await unmount()
    await render(screens)
    await expect.poll(widths).toEqual([320, 320])
    expect(onBroken).toHaveBeenCalledTimes(2)
    expect(convertFilm).toHaveBeenCalledTimes(1)

    // The cache may be emptied at any time.
    await remove(filmCopies)
    await render(<Media address={film} />)
    await expect.poll(widths).toEqual([320, 320, 320])
    expect(convertFilm).toHaveBeenCalledTimes(2)
  },
)

test('what the browser plays, and what is no film, gets no copy', async () => {
  const onBroken = vi.fn()
  const onEnd = vi.fn()
  await write(film, 'no film')
  const { rerender } = await render(<Media address={film} onBroken={onBroken} onEnd={onEnd} />)
  await expect.poll(() => vi.mocked(convertFilm).mock.settledResults).toMatchObject([{ value: false }])
  await rerender(<Media key="again" address={film} onBroken={onBroken} onEnd={onEnd} />)
  await expect.poll(() => onBroken.mock.calls.length).toBe(2)
  expect(onEnd).toHaveBeenCalledTimes(2)
  await rerender(<Media key="good" address={assetPath('art/party/closing.mp4')} onBroken={onBroken} />)
  await expect.poll(widths).toEqual([expect.any(Number)])
  expect(convertFilm).toHaveBeenCalledTimes(1)
  expect(await listNames(filmCopies)).toEqual([])
})

test('a film whose copy was lost to a full memory gets one later', async () => {
  await makeFilm()
  vi.mocked(convertFilm).mockResolvedValueOnce(false)
  const onBroken = vi.fn()
  const { rerender } = await render(<Media address={film} onBroken={onBroken} />)
  await expect.poll(() => vi.mocked(convertFilm).mock.settledResults).toMatchObject([{ value: false }])
  await new Promise((resolve) => setTimeout(resolve, 500))
  setSpeed(0)
  await pass(5 * 60_000)
  setSpeed(1)
  await rerender(<Media key="next guests" address={film} onBroken={onBroken} />)
  await expect.poll(widths).toEqual([320])
})

test('an event’s film is copied before a screen needs it, and its copy goes with it', async () => {
  await makeFilm()
  const stop = copyFilms()
  updatePreferences({ eventID: 7, thankYouScreen: film })
  await expect.poll(() => listNames(filmCopies)).toEqual([expect.stringMatching(/\.mp4$/)])
  const [first] = await listNames(filmCopies)
  await render(<Thanks file={film} booth="experience" />)
  await expect.poll(widths).toEqual([320])

  await makeFilm({ width: 240 })
  updatePreferences({ thankYouScreen: null })
  updatePreferences({ thankYouScreen: film })
  await expect.poll(() => listNames(filmCopies)).toEqual([expect.not.stringContaining(String(first))])
  updatePreferences({ eventID: null })
  await expect.poll(() => listNames(filmCopies)).toEqual([])
  stop()
})

test('until the copy is there, guests and operators see what is built in, and then the film by itself', async () => {
  await makeFilm()
  let go = () => {}
  const begin = new Promise<void>((resolve) => {
    go = resolve
  })
  vi.mocked(convertFilm).mockImplementationOnce((...paths) => begin.then(() => convertFilm(...paths)))
  await render([
    <Background key="background" usedBg={film} />,
    <UIExample key="example" screen="thanks" settings={{ thankYouScreen: film }} />,
  ])
  await expect.element(page.getByText('See you on the next one!')).toBeVisible()
  await expect.poll(() => document.querySelector('img')?.src).toContain('home-')
  expect(videos()).toEqual([])
  go()
  await expect.poll(widths).toEqual([320, 320])
  await expect.element(page.getByText('See you on the next one!')).not.toBeInTheDocument()
})

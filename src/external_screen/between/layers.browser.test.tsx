/*
 * Checks which layers the external screen puts on a television for given settings, from the
 * background up to the mosaic wall. Each test sets the preferences, connects a television, renders
 * the screen and polls readLayers, which turns the document into a short list of words. Polling is
 * needed because pictures, gallery and blurred canvas arrive at different times.
 */
import { beforeEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { assetPath, copyAsset, externalFiles } from '../../platform/files.ts'
import { connectTelevision } from '../../test/television.ts'
import { ExternalScreen } from '../ExternalScreen.tsx'

/**
 * Five names, but only the first gets a file before each test. That is why the slideshow counts 1
 * of 1 while the carousel, which goes by the list in the preferences, still has four entries, or
 * three when upright.
 */
const names = [5, 4, 3, 2, 1].map((session) => `${session}-20261224-18000${session}.000-photo.jpg`)
const own = assetPath('art/party/background.svg')
const event = { appBrandingAppBackgroundImage: assetPath('art/wedding/background.svg') }
const attract = { appBrandingAttractScreenImage: assetPath('art/wedding/attract-landscape.svg') }
/**
 * With a session in progress the expected background turns to the stretched rays, which
 * chooseTvBackground gives when the guests' screen is mirrored.
 */
const guests = { exScreenPhotoSessionInProgress: true }
/**
 * Without these two settings the mosaic mode is expected to show its background alone; with them
 * come the dark ground and the wall.
 */
const mosaic = {
  mosaicExportData: '[{"column":1,"row":1,"value":null}]',
  mosaicLayoutOverlay: '{"id":7,"width":400,"height":600}',
}
/**
 * Has to match the browser's own spelling of a computed colour, including the spaces.
 */
const dark = 'rgba(0, 0, 0, 0.8)'
const upright = { width: 540, height: 960 }

beforeEach(async () => {
  await copyAsset('art/guests/kids.png', `${externalFiles}/gallery/${names[0]}`)
})

/** What people see, from the lowest layer to the highest. */
function readLayers({ body }: Document) {
  // Absent when no background is drawn; its entry is then null and is filtered out at the end.
  const background = body.querySelector<HTMLElement>('[data-look]')
  // Keeps the folder with the file name, as in wedding/background.svg, because the wedding and the
  // party backgrounds share the same name. A blurred background has a canvas instead of an img and
  // reads as still.
  const picture = background?.querySelector('img')?.src.split('/').slice(-2).join('/')
  // The order of this list is fixed here and not measured from the page, so the tests tell which
  // layers exist, not how they overlap. A canvas counts as the wall only outside the background,
  // or the blurred picture would pass for one.
  return [
    background && `${background.dataset.look} ${picture ?? (background.querySelector('canvas') ? 'still' : '')}`,
    /\d of \d|No files available/.exec(body.textContent)?.[0],
    body.querySelector('li') && `${body.querySelectorAll('li').length} photos`,
    [...body.querySelectorAll('div')].some((view) => getComputedStyle(view).backgroundColor === dark) && 'dark',
    [...body.querySelectorAll('canvas')].some((canvas) => !background?.contains(canvas)) && 'wall',
  ].filter(Boolean)
}

type Case = [settings: Partial<Preferences>, layers: string[], size?: typeof upright]

// Some rows look surprising but follow from the rules. An own background chosen for showSession is
// left to the session's views, so the built-in picture appears. Hiding the carousel takes effect
// only while the screen is mirrored. An own background in the slideshow stays sharp, whereas the
// event's is blurred.
test.each<Case>([
  [{ tvFunctionsStandby: true }, ['sharp externalScreen/background_horizontal.svg']],
  [{ tvFunctionsStandby: true }, ['sharp externalScreen/background_vertical.svg'], upright],
  [{ tvFunctionsStandby: true, standbyTvVertical: true, ...event }, ['sharp wedding/background.svg']],
  [{ tvFunctionsStandby: true, standbyTvCustomBackgroundFile: own, ...event }, ['sharp party/background.svg']],
  [
    { tvFunctionsShowSession: true, showSessionTvPhotoCarousel: true, showSessionTvCustomBackgroundFile: own },
    ['sharp externalScreen/background_horizontal.svg', '4 photos'],
  ],
  [
    { tvFunctionsShowSession: true, showSessionTvPhotoCarousel: true, ...guests },
    ['stretched externalScreen/rays.svg', '4 photos'],
  ],
  [
    {
      tvFunctionsShowSession: true,
      showSessionTvPhotoCarousel: true,
      showSessionTvHidePhotoCarousel: true,
      ...guests,
    },
    ['stretched externalScreen/rays.svg'],
  ],
  [{ tvFunctionsSlideshow: true, ...event }, ['blurred still', '1 of 1']],
  [
    { tvFunctionsSlideshow: true, showSlideshowTvPhotoCarousel: true, showSlideshowTvCustomBackgroundFile: own },
    ['sharp party/background.svg', '1 of 1', '3 photos'],
    upright,
  ],
  [{ tvFunctionsShowBoth: true }, ['blurred still', '1 of 1']],
  [
    { tvFunctionsShowBoth: true, showBothTvPhotoCarousel: true, ...guests },
    ['stretched externalScreen/rays.svg', '4 photos'],
  ],
  [{ tvFunctionsMosaic: true }, ['sharp externalScreen/background_horizontal.svg']],
  [{ tvFunctionsMosaic: true, ...mosaic }, ['sharp externalScreen/background_horizontal.svg', 'dark', 'wall']],
  // Chosen while guests had begun: their session stays in sight.
  [{ tvFunctionsSlideshow: true, ...guests }, ['stretched externalScreen/rays.svg']],
  [{ tvFunctionsMosaic: true, ...mosaic, ...guests }, ['stretched externalScreen/rays.svg']],
])('with %o it shows %s', async (settings, layers, size) => {
  const exScreenCarouselFiles = names.map((name) => ({ path: `${externalFiles}/gallery/${name}`, uploaded: true }))
  // The settings of the case come last, so they win over the defaults and the list of files.
  setPreferences({ ...defaultPreferences, exScreenCarouselFiles, ...settings })
  const { television } = await connectTelevision(size)
  await render(<ExternalScreen mosaicOnly />)
  await expect.poll(() => readLayers(television)).toEqual(layers)
})

test('while guests are called there is only their picture, and without one it goes on as before', async () => {
  // The carousel is switched on, yet no photos are expected: this test lists no files for it.
  const settings = { tvFunctionsSlideshow: true, showSlideshowTvPhotoCarousel: true }
  setPreferences({ ...defaultPreferences, ...settings, ...attract })
  const { television } = await connectTelevision()
  const shown = () => readLayers(television)
  await render(<ExternalScreen mosaicOnly />)
  await expect.poll(shown).toEqual(['blurred still', '1 of 1'])
  await render(<ExternalScreen enableAttractScreen />)
  await expect.poll(shown).toEqual(['sharp wedding/attract-landscape.svg'])
  // Guests are still being called at this point. Losing the picture alone must bring the slideshow
  // back, without another render.
  updatePreferences({ appBrandingAttractScreenImage: null })
  await expect.poll(shown).toEqual(['blurred still', '1 of 1'])
})

test('a background that is missing leaves the ground black', async () => {
  setPreferences({ ...defaultPreferences, ...event, tvFunctionsStandby: true, standbyTvCustomBackgroundFile: own })
  const { television } = await connectTelevision()
  await render(<ExternalScreen />)
  await expect.poll(() => readLayers(television)).toEqual(['sharp party/background.svg'])
  // The event's background is set as well but must not step in for the missing file. An empty
  // result also means that the background element itself is gone, as its look alone would still
  // give an entry.
  updatePreferences({ standbyTvCustomBackgroundFile: `${externalFiles}/gone.png` })
  await expect.poll(() => readLayers(television)).toEqual([])
})

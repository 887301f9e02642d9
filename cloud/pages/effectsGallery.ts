// What each effect of the booth's films looks like, for operators who choose some.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import { VideoEffect, videoEffectsAvailable } from '../../src/core/media/videoEffects.ts'
import { Html, html, showPage } from '../html.ts'
import type { Routes } from '../service.ts'

/** The timing of slow motion has no look of its own. */
const effects = videoEffectsAvailable.filter(({ title }) => title !== VideoEffect.SLOMO_TIMING)

/**
 * The grid chooses the number of columns itself. At the full 80rem there is room for seven: 7 × 10
 * plus 6 gaps of 1 are 76, while eight would need 87.
 */
const style = new Html(`
  body { max-width: 80rem; margin-top: 1.5rem }
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(10rem, 1fr)); gap: 1.5rem 1rem }
  figure { margin: 0 }
  video { display: block; width: 100%; border-radius: .5rem }
  figcaption { margin-top: .5rem; font-weight: 600; line-height: 1.25 }`)

/**
 * The page and the films share one list, so a key that isn't in it, slow motion's timing included,
 * gets a 404 before a file name is made from it. The key is encoded in the page and decoded again
 * by the router. The films are muted because browsers start films by themselves only without
 * sound.
 */
export const effectsGallery: Routes = {
  'GET /video-effects-gallery': () =>
    showPage(
      'Video effects',
      html`
        <style>${style}</style>
        <main>
          ${effects.map(
            ({ key, title }) => html`
              <figure>
                <video src="video-effects-gallery/${encodeURIComponent(key)}" autoplay loop muted playsinline></video>
                <figcaption>${title}</figcaption>
              </figure>`,
          )}
        </main>`,
    ),
  'GET /video-effects-gallery/:key': async ({ params }) =>
    effects.some(({ key }) => key === params.key)
      ? new Response(await readFile(join(assetFolder, 'effects', `${params.key}.mp4`)), {
          headers: { 'content-type': 'video/mp4' },
        })
      : new Response(null, { status: 404 }),
}

import { type Html, html } from '../../html.ts'
import type { Context, Routes } from '../../service.ts'
import { sendAsset } from '../sendAsset.ts'

type Banner = { routes: Routes; show: () => Html }

/** What the maker advertises on booths without an event. Off until somebody tries it: it lies over their first screen. */
export function openBanner({ address, settings }: Context): Banner {
  let enabled = false
  return {
    /** The switch on the page of the events. */
    show: () => html`
      <form method="post" action="banner/${enabled ? 'off' : 'on'}">
        <p>The banner on the booth's first screen is ${enabled ? 'on' : 'off'}.</p>
        <button>Switch it ${enabled ? 'off' : 'on'}</button>
      </form>`,

    routes: {
      'GET /:env/banner': () =>
        Response.json({
          image: `${address}/banner.png`,
          link: `${settings.WEBSITE_URL}/knowledge-base/category/mirror-booth/`,
          enabled,
        }),
      'GET /banner.png': () => sendAsset('banner/banner.png'),
      'POST /banner/:state': ({ params }) => {
        enabled = params.state === 'on'
        return new Response(null, { status: 303, headers: { location: '../' } })
      },
    },
  }
}

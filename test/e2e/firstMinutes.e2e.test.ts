// From the first screen of a new booth to the main screen of its first event, in each of the designs that the maker picks.
import { expect, test } from 'vitest'
import { openBooth } from '../booth.ts'
import { lookFirst, readNotices } from '../guests.ts'

/**
 * Takes a new booth through its first start once for each combination of designs. The designs are
 * set in the cloud before the first page opens, and each row has the buttons that lead from there
 * to the main screen. A restart must then show the main screen without any of them.
 */
const designs = [
  // It passes by itself.
  { landing: 'old', onboarding: 'old', demo: 'Vediz Izuru', taps: [] },
  {
    landing: 'variant1',
    onboarding: 'variant1',
    demo: 'Vediz Izuru Demo',
    taps: ['Show me around', 'Next', 'All good!'],
  },
  { landing: 'of another booth', onboarding: 'variant2', demo: 'Vediz Izuru', taps: ['Skip', 'All good!'] },
]

test.each(designs)(
  'first screen "$landing", then onboarding "$onboarding", once',
  async ({ demo, taps, ...picked }) => {
    // Without a page yet, there is time to set the designs before anything asks for them.
    const booth = await openBooth({ open: false })
    try {
      const values = { landing: picked.landing, onboarding: picked.onboarding }
      await fetch(`${booth.cloud.address}/config/values`, { method: 'PUT', body: JSON.stringify(values) })
      const page = await booth.openPage()
      await page.getByRole('button', { name: demo, exact: true }).click()
      // An empty list skips this loop, for the onboarding that needs no tap.
      for (const name of taps) {
        await lookFirst(page)
        await page.getByRole('button', { name }).click()
      }
      await lookFirst(page)
      await readNotices(page)
      await page.close()
      await booth.killHost()
      await booth.startHost()
      const next = await booth.openPage()
      await next.getByRole('button', { name: 'Photo', exact: true }).waitFor()
      const calls = await booth.cloud.calls('analytics')
      const reported = calls.filter(
        ({ path, body }) => path === '/events' && (body as { name: string }).name === 'onboarding',
      )
      // Counts the reports of both starts together, so a second onboarding after the restart would
      // show here.
      expect(reported).toHaveLength(1)
    } finally {
      await booth.close()
    }
  },
)

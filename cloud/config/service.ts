/*
 * Serves a page for picking designs and gives the booth the picked values as JSON. A pick adds a
 * complete set of values to a records file, and the last record counts, so page and booth read the
 * same state and a restart keeps it. Before the first record, newBooth stands in.
 */
import { join } from 'node:path'
import { openRecords } from '../calls.ts'
import { html, showPage } from '../html.ts'
import type { Service } from '../service.ts'

type Values = Record<string, string>

const newBooth: Values = { test_parameter: '', landing: 'old', onboarding: 'old' }

/** What people can pick: for each value the booth knows, what it leads to. */
const designs = [
  {
    name: 'landing',
    title: 'First screen',
    choices: { old: 'First design', variant1: 'Second design', '': 'No page at all' },
  },
  {
    name: 'onboarding',
    title: 'Onboarding',
    choices: { old: 'First design', variant1: 'Slides, first design', variant2: 'Slides, second design' },
  },
]

export default {
  title: 'Designs',
  about: 'Tells the booth which design of the first screen and of the onboarding to show.',

  open({ data, address }) {
    const picked = openRecords<Values>(join(data, 'values.jsonl'))
    const read = () => picked.all().at(-1) ?? newBooth

    return {
      'GET /': () => {
        const fields = designs.map(
          ({ name, title, choices }) => html`
            <fieldset style="margin: 1.5rem 0; padding: 1rem 1.5rem; border: 1px solid #8888; border-radius: .75rem">
              <legend><b>${title}</b></legend>
              ${Object.entries(choices).map(
                ([value, label]) => html`
                  <label style="display: block; padding: .25rem 0">
                    <input type="radio" name="${name}" value="${value}" ${read()[name] === value ? 'checked' : ''} />
                    ${label} <small>${value || 'the empty text'}</small>
                  </label>`,
              )}
            </fieldset>`,
        )
        return showPage(
          'Designs',
          html`
            <p>The booth shows what you pick when it opens the screen the next time.</p>
            <form method="post" action="${address}/" onchange="this.submit()">${fields}</form>`,
        )
      },

      'POST /': async ({ request }) => {
        const form = await request.formData()
        // A field that the form lacks is null and falls back to newBooth. With ?? instead of ||,
        // an empty value that was sent stays.
        const values = designs.map(({ name }) => [name, String(form.get(name) ?? newBooth[name])])
        // The last record comes first in the spread, so keys without a field on the page, such as
        // test_parameter, survive a pick.
        picked.add({ ...read(), ...Object.fromEntries(values) })
        return new Response(null, { status: 303, headers: { location: `${address}/` } })
      },

      // Whoever tries designs sees each at once.
      'GET /values': () => Response.json(read(), { headers: { 'cache-control': 'no-cache' } }),
      /** For tests: all values, or anything else that the booth must cope with. */
      'PUT /values': async ({ request }) => {
        // Replaces the whole set and merges nothing: keys that the body lacks are missing from the
        // next answer.
        picked.add(await request.json())
        return new Response()
      },
    }
  },
} satisfies Service

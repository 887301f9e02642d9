import { html, showPage } from '../html.ts'
import { scenes, styles } from './catalogue.ts'
import type { JobEnd } from './jobs.ts'

export type Picture = {
  content: Uint8Array
  /** What was asked for. */
  path: string
  sent: Partial<Record<string, string>>
}

const ends: [JobEnd, string][] = [
  [0, 'as soon as they are painted'],
  [10_000, '10 seconds later'],
  [60_000, 'a minute later'],
  ['error', 'with an error'],
  ['never', 'never'],
]

/** The last pictures, by their names, and how the next jobs are to end. */
export function showPictures(pictures: Map<string, Picture>, current: JobEnd) {
  const rows = [...pictures].reverse().map(
    ([name, { path, sent }]) => html`
      <tr>
        <td><b>${path}</b><br />${describe(sent)}</td>
        <td><a href="pictures/${name}"><img src="pictures/${name}" alt="" style="max-height: 16rem" /></a></td>
      </tr>`,
  )
  return showPage(
    'AI pictures',
    html`
      <form method="post" action="jobs">
        <label>
          Pictures in a style are ready
          <select name="end" onchange="this.form.submit()">
            ${ends.map(([end, label]) => html`<option value="${end}" ${end === current ? 'selected' : ''}>${label}</option>`)}
          </select>
        </label>
      </form>
      ${rows.length ? html`<table>${rows}</table>` : html`<p>Nobody asked for a picture yet.</p>`}`,
  )
}

/** The other texts are sizes and credentials. */
const describe = ({ prompt_id, filter_id, prompt, title }: Picture['sent']) =>
  [
    scenes.find(({ id }) => String(id) === prompt_id)?.name,
    styles.find(({ id }) => String(id) === filter_id)?.title,
    title,
    prompt,
  ]
    .filter(Boolean)
    .join(': ')

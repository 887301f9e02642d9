import { type Html, html } from './html.ts'

/** A file that the booth has put somewhere. */
export type Arrived = {
  /** Whole, with "/" between its parts. */
  folder: string
  name: string
  size: number
  /** Where to see it. */
  link: string
}

/** Everything that has arrived, folder by folder. */
export function listArrived(files: readonly Arrived[]): Html {
  if (!files.length) return html`<p>Nothing has arrived yet.</p>`
  const row = ({ name, size, link }: Arrived) =>
    html`<tr><td><a href="${link}">${name}</a></td><td>${Math.ceil(size / 1024)} KB</td></tr>`
  const folders = [...new Set(files.map(({ folder }) => folder))]
  return html`${folders.map((wanted) => html`<h2>${wanted}</h2><table>${files.filter(({ folder }) => folder === wanted).map(row)}</table>`)}`
}

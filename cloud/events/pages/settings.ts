// The page on which people change an event's settings, and watch its booths follow.
import type { EventDataNode } from '../../../src/core/records.ts'
import { listNodes } from '../../../src/core/tree/settingsTree.ts'
import { parseList, parseRecord } from '../../../src/core/values/json.ts'
import { parseFileList } from '../../../src/event/files/fileLists.ts'
import { Html, html, showPage } from '../../html.ts'
import type { Call, Routes } from '../../service.ts'
import type { Changes } from '../changes/changes.ts'
import type { OpenEvent } from '../events.ts'

const style = new Html(`
  h2 { margin: 3rem 0 1rem; font-size: 1.25rem; font-weight: 600 }
  h3 { margin: 1.5rem 0 .5rem; font-size: 1rem; font-weight: 600 }
  summary { padding: .75rem 0; border-top: 1px solid light-dark(#d8d8dc, #3a3d52); cursor: pointer }
  details > div { padding: 0 0 2rem 1.2rem }
  .setting { display: grid; grid-template-columns: 1fr 1fr auto; gap: 1.5rem; align-items: center; min-height: 3rem }
  .inner { padding-left: 1.5rem; border-left: 1px solid light-dark(#d8d8dc, #3a3d52) }
  input, select, textarea, button { font: inherit; padding: .35rem .5rem }
  input:not([type]), select, textarea { width: 100%; box-sizing: border-box }
  [type=checkbox] { width: 1.5rem; height: 1.5rem; margin: 0 }
  [type=number] { width: 6rem }
  [type=color] { width: 4rem; height: 2.25rem; padding: .15rem }`)

/** Sends each change by itself, one after another. Without scripts every setting has a button. */
const script = new Html(`
  let sent = Promise.resolve()
  const showWhatCounts = () => location.reload()
  settings.onchange = ({ target }) => target.form.requestSubmit()
  settings.onsubmit = (event) => {
    event.preventDefault()
    const body = new FormData(event.target)
    sent = sent.then(() => fetch('', { method: 'POST', body })).then(({ ok }) => ok || showWhatCounts(), showWhatCounts)
  }`)

type Reels = readonly { file: string }[]

/** `listReels` answers the show reels of an event. */
export function createSettingsPages(
  events: readonly OpenEvent[],
  changes: Changes,
  listReels: (event: string) => Reels,
): Routes {
  const findById = ({ params }: Call) => events.find(({ id }) => id === params.id)

  return {
    'GET /settings/:id': (call) => {
      const event = findById(call)
      return event ? showSettings(event, listReels(event.id)) : new Response(null, { status: 404 })
    },
    /** From the page's forms. */
    'POST /settings/:id': async (call) => {
      const event = findById(call)
      if (!event) return new Response(null, { status: 404 })
      // The first changed key becomes the fragment. Fields have their key as id, so a browser
      // without scripts returns to the setting just saved. If nothing changed, the fragment is
      // empty.
      const [changed] = await changes.changeSettings(event, await call.request.formData())
      return new Response(null, { status: 303, headers: { location: `${event.id}#${changed?.key ?? ''}` } })
    },
    'POST /settings/:id/example': async (call) => {
      const event = findById(call)
      // An unknown id resets nothing, and the redirect then leads to a page that answers 404.
      if (event) await changes.startAgain(event)
      // Relative to `/settings/12/example`, `../12` is `/settings/12`, the page itself.
      return new Response(null, { status: 303, headers: { location: `../${call.params.id}` } })
    },
  }
}

function showSettings(event: OpenEvent, reels: Reels) {
  const { data } = event.describe().event
  const language = listNodes(data).find(({ key }) => key === 'language')?.value
  // The tree's top level gives the headings, the next one the menus that fold, and `showSetting`
  // draws everything below. A menu without `childs` is left out.
  const sections = data.map(
    ({ title = '', childs = [] }) => html`
      <h2>${title}</h2>
      ${childs.map((menu) =>
        menu.childs
          ? html`<details><summary>${menu.title ?? ''}</summary><div>${menu.childs.map(showSetting)}</div></details>`
          : '',
      )}`,
  )
  // The id `settings` must stay, as the script reaches the element by that name and catches the
  // events that bubble up from all forms in it. The form for starting again lies outside, so the
  // browser submits it in the usual way and follows the redirect.
  return showPage(
    event.title,
    html`
      <style>${style}</style>
      <p>Each change counts at once: booths that have this event open follow within a second.</p>
      <div id="settings" lang="${String(language)}">${sections}</div>
      <script>${script}</script>
      ${reels.length ? html`<h2>Show reels</h2>${reels.map(showReel)}` : ''}
      <h2>Start again</h2>
      <form method="post" action="${event.id}/example">
        <p>All settings become the example's own again. Files and templates that were uploaded are deleted.</p>
        <button>Start again</button>
      </form>
      <p><a href="../">All events</a></p>`,
  )
}

/**
 * Shows the decoded last part of the path: `reels/My%20film.mp4` becomes `My film.mp4`.
 */
const showReel = ({ file }: { file: string }) =>
  html`<p><a href="${file}">${decodeURIComponent(file.slice(file.lastIndexOf('/') + 1))}</a></p>`

/**
 * Draws a setting and, by calling itself, all that it holds. A node without a field becomes a
 * heading above its children, or nothing at all when it has no children and is no title.
 */
function showSetting(node: EventDataNode): Html {
  const { key = '', title = key, option = '', childs = [] } = node
  const inner = childs.length ? html`<div class="inner">${childs.map(showSetting)}</div>` : ''
  // An empty value falls back on the default, whereas the text `false` is truthy and stands.
  // Fields compare texts, hence `String`.
  const value = String(node.value || node.default || '')
  // Some settings only hold others.
  const field = ['file', 'modal'].includes(option) && inner ? undefined : fields[option]?.(node, value)
  if (!field) return html`${inner || option === 'title' ? html`<h3>${title}</h3>` : ''}${inner}`
  // The children follow after the form, since HTML forms can't be nested. So each form sends a
  // single setting.
  return html`
    <form class="setting" method="post">
      <label for="${key}">${title}</label>
      <div>${field}</div>
      ${option === 'file' ? '' : html`<noscript><button>Save</button></noscript>`}
    </form>
    ${inner}`
}

/**
 * Gets the value that `showSetting` has already settled. The control needs the key as its id, for
 * the label and the fragment, and as its name if it is to be sent.
 */
type Field = (node: EventDataNode, value: string) => Html

/**
 * Browsers send nothing for an unchecked box, so the hidden field says `false`. A checked one
 * sends both, `false` first and then `true`.
 */
const toggle: Field = ({ key = '' }, value) => html`
  <input type="hidden" name="${key}" value="false" />
  <input type="checkbox" id="${key}" name="${key}" value="true" ${value === 'true' ? 'checked' : ''} />`

const number: Field = ({ key = '', detail = [] }, value) => {
  // Limits are entries of `detail`, each with its number as the default. A missing limit gives an
  // empty attribute, which sets none. A missing step becomes `any`, as browsers would otherwise
  // accept whole steps only.
  const read = (name: string) => detail.find((one) => one.key === name)?.default ?? ''
  return html`
    <input type="number" id="${key}" name="${key}" value="${value}" min="${read('min')}" max="${read('max')}"
      step="${read('step') || 'any'}" /> ${read('measure')}`
}

const text: Field = ({ key = '' }, value) => html`<input id="${key}" name="${key}" value="${value}" />`

/** A setting names its choices as a record of labels, or as a list. */
const choice: Field = (node, value) => {
  const values = node.detail?.findLast(({ values }) => values)?.values
  const list = parseList<{ id: string; name: string }>(values).map(({ id, name }): [string, string] => [id, name])
  // The same text is read in both forms. When an id occurs twice, the later label wins but keeps
  // the first one's place.
  const choices = new Map([...list, ...Object.entries(parseRecord<Record<string, string>>(values) ?? {})])
  // Without choices the value can still be typed.
  if (!choices.size) return text(node, value)
  // A value that is no choice is added under its own name. With the choices `a` and `b` and the
  // value `c`, the browser would otherwise show `a` as if it were set.
  if (!choices.has(value)) choices.set(value, value)
  return html`
    <select id="${node.key ?? ''}" name="${node.key ?? ''}">
      ${[...choices].map(([one, label]) => html`<option value="${one}" ${one === value ? 'selected' : ''}>${label}</option>`)}
    </select>`
}

/**
 * Keyed by a node's `option`. One that is missing here gets no field, which `showSetting` allows
 * for.
 */
const fields: Record<string, Field | undefined> = {
  toggle,
  tab: toggle,
  listbox: choice,
  dialpicker: number,
  input_number: number,
  input_range: number,
  input: text,
  modal: text,
  textarea: ({ key = '' }, value) => html`<textarea id="${key}" name="${key}" rows="3">${value}</textarea>`,
  /** Browsers pick no colour that lets others through. */
  color_picker: (node, value) =>
    /^(#[0-9a-f]{6})?$/i.test(value)
      ? html`<input type="color" id="${node.key ?? ''}" name="${node.key ?? ''}" value="${value}" /> ${value ? '' : 'none yet'}`
      : text(node, value),
  file: ({ key = '' }, value) => {
    // Decodes only `%20` to `%7F`, each by itself: `My%20logo.png` becomes `My logo.png`. Parts of
    // longer characters, such as `%C3%A9`, stay, because decoding one of their bytes alone throws.
    const names = parseFileList(value).map(({ filename }) => filename.replace(/%[2-7][0-9A-F]/gi, decodeURIComponent))
    // Browsers don't send an `output`, so files are only shown here, and `showSetting` gives them
    // no button.
    return html`<output id="${key}">${names.join(', ') || 'none'}</output>`
  },
}

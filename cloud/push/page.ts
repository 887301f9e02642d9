/*
 * Draws the page for writing push messages and for seeing devices and what was sent. It keeps no
 * state: the caller hands in the devices with their topics and the messages, oldest first. The
 * form posts to "send" beside the page, and that route leads back here, where the new message is
 * then on top.
 */
import type { PushMessage } from '../../src/platform/internet/push.ts'
import { Html, html, showPage } from '../html.ts'

/** A message without a topic is for all devices. */
export type Sent = PushMessage & { at: string; topic: string }

const style = new Html(`
  form { display: grid; gap: 1rem; max-width: 30rem; margin-bottom: 3rem }
  label { display: grid; gap: .25rem }
  input, select, textarea, button { font: inherit; padding: .5rem }
  h2 { margin: 3rem 0 1rem; font-size: 1.25rem; font-weight: 600 }`)

export function showDevices(devices: Map<string, string[]>, sent: readonly Sent[]) {
  // Topics that several devices share appear once: ["a", "b"] and ["b"] give a and b. A topic can
  // be chosen only when some device has it now.
  const topics = [...new Set([...devices.values()].flat())].sort()
  // Just eight characters of a token are shown, as the whole one lets a device fetch its messages.
  // The sent messages are read-only, so a copy is reversed. An empty title, text or link leaves
  // out its line break too.
  return showPage(
    'Push messages',
    html`
      <style>${style}</style>
      <p>A booth asks for messages once a minute, and drops those that come while somebody looks at it.</p>
      <form method="post" action="send">
        <label>Title <input name="title" /></label>
        <label>Text <textarea name="body" rows="3"></textarea></label>
        <label>Link <input name="link" placeholder="https://" /></label>
        <label>For
          <select name="topic">
            <option value="">All devices</option>
            ${topics.map((topic) => html`<option>${topic}</option>`)}
          </select>
        </label>
        <button>Send</button>
      </form>

      <h2>Devices</h2>
      ${devices.size ? '' : html`<p>No booth has asked for messages yet.</p>`}
      <table>${[...devices].map(([token, subscribed]) => html`<tr><td>${token.slice(0, 8)}</td><td>${subscribed.join(', ')}</td></tr>`)}</table>

      <h2>Sent</h2>
      ${sent.length ? '' : html`<p>Nothing yet.</p>`}
      <table>
        ${[...sent].reverse().map(
          ({ at, topic, title, body, data }) => html`
            <tr>
              <td><time>${at.slice(0, 19).replace('T', ' ')}</time><br />${topic || 'All devices'}</td>
              <td>${[title, body, data?.link].map((part) => (part ? html`${part}<br />` : ''))}</td>
            </tr>`,
        )}
      </table>`,
  )
}

import type { Event } from '../events/event.ts'
import { Html, html } from '../html.ts'
import type { Words } from './words.ts'

// Sizes and colours are those of the booth's own guest screens.
const style = new Html(`
  :root { color-scheme: light dark; font: 18px/1.45 Inter, system-ui, sans-serif }
  body {
    display: flex; flex-direction: column; align-items: center; gap: 32px; box-sizing: border-box; min-height: 100dvh;
    margin: 0; padding: 32px 20px; text-align: center;
    color: light-dark(#343646, #fff); background: light-dark(#f6f7f9, #1a1b23);
  }
  header img { display: block; max-width: 240px; max-height: 96px }
  header { font-size: 24px; font-weight: 600 }
  h1 { margin: auto 0 0; font-size: 24px; line-height: 1.15 }
  p { margin: 0 0 auto }
  .picture { display: grid; place-items: center; margin: auto 0 }
  .picture > * {
    max-width: 100%; max-height: 60dvh; border-radius: 3px;
    box-shadow: 0 2px 4px rgb(26 27 35 / .1), 0 18px 44px rgb(26 27 35 / .2);
  }
  nav { display: grid; gap: 12px; width: 100%; max-width: 400px }
  nav a { padding: 18px; border-radius: 12px; font-weight: 600; color: inherit; text-decoration: none }
  nav .main { color: var(--on-button); background: var(--button) }
  .gallery { columns: 160px; gap: 12px; width: 100%; max-width: 1000px }
  .gallery a { display: block; margin-bottom: 12px; break-inside: avoid }
  .gallery img { display: block; width: 100%; border-radius: 3px }
  :focus-visible { outline: 3px solid var(--button); outline-offset: 3px }`)

type Options = {
  words: Words
  /** Seconds after which the page looks again. */
  refresh?: number
}

export type EventLook = Pick<Event, 'id' | 'settings'>

/** A page of the event, in its colours and under its logo. */
export function showEventPage({ id, settings }: EventLook, body: Html, { words, refresh }: Options) {
  const name = String(settings.event_name)
  const button = String(settings.app_branding_button_color_button ?? '#591fe2')
  const onButton = String(settings.app_branding_button_color_text ?? '#fff')
  return new Response(
    html`<!doctype html>
      <html lang="${words.language}" style="--button: ${button}; --on-button: ${onButton}">
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        ${refresh ? html`<meta http-equiv="refresh" content="${refresh}" />` : ''}
        <title>${name}</title>
        <style>${style}</style>
        <header>
          ${settings.app_branding_event_logo ? html`<img src="/webgallery/logo/${id}" alt="${name}" />` : name}
        </header>
        ${body}
      </html>`.text,
    { headers: { 'content-type': 'text/html; charset=utf-8' } },
  )
}

/*
 * Packs one fixed set of wedding booth settings under the name event1 when its default export is
 * called; the art folder is found from this module, whatever the working directory.
 */
import { packEvent } from './packEvent.mjs'

/** A photo booth at a wedding. */
const wedding = {
  event: { id: 218900, status: 'active', name: 'Emma & Noah', language: 'en', country_code: 'US' },
  session: { available_types: ['photo'], count_down: 3, count_down_beeps: true },
  screen_timeouts: { sharing: 20, thanks: 5 },
  sharing: { gallery: { show_gallery: true }, qr: true },
  printing: { extra_prints_limit: 0 },
  photo: { overlay: 'wedding/strip.png', positioning: 'wedding/strip.json' },
}

export default () => packEvent('event1', wedding, new URL('../art/', import.meta.url))

import { packEvent } from './packEvent.mjs'

/** A 360 spinner at a summer party. */
const party = {
  event: { id: 218901, status: 'active', name: 'Summer Party', language: 'en', country_code: 'US' },
  session: { available_types: ['photo', 'slomo', 'video', 'boomerang'], count_down: 3 },
  screen_timeouts: { sharing: 20, thanks: 5 },
  sharing: { gallery: { show_gallery: true }, qr: true },
  printing: { extra_prints_limit: 0 },
  photo: { overlay: 'party/photo-portrait.png', positioning: 'party/photo-portrait.json' },
  video: { overlay: 'party/video-portrait.png' },
  slomo: { overlay: 'party/video-portrait.png' },
}

export default () => packEvent('event1', party, new URL('../art/', import.meta.url))

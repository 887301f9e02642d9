/*
 * The wedding with other templates, which replace its own altogether, while its settings are
 * spread again so that they stay.
 */
import type { Event } from '../event.ts'
import wedding from './wedding.ts'

export default {
  ...wedding,
  about: 'Guests choose what is behind them, one picture for each photo.',
  id: 300110,
  accessKey: 'a1b2c3d4-0110-4000-8000-000000300110',
  templates: { photo: ['wedding/strip', 'wedding/photo-portrait'] },
  settings: { ...wedding.settings, event_name: 'Emma & Noah Travel', bg_default_bg: true },
} satisfies Event

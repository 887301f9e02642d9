/*
 * The wedding with one template in place of all its own, and the setting that has guests asked for
 * captions.
 */
import type { Event } from '../event.ts'
import wedding from './wedding.ts'

export default {
  ...wedding,
  about: 'Guests write a greeting and their names on their photo.',
  id: 300108,
  accessKey: 'a1b2c3d4-0108-4000-8000-000000300108',
  templates: { photo: ['wedding/greeting'] },
  settings: { ...wedding.settings, event_name: 'Emma & Noah with Greetings', show_personalize_captions: true },
} satisfies Event

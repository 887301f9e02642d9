/*
 * Keeps the wedding's templates and changes only settings, which have to follow the spread to win
 * over the wedding's own values.
 */
import type { Event } from '../event.ts'
import wedding from './wedding.ts'

export default {
  ...wedding,
  about: 'Guests tap their faces in a photo, and are told about others that show them.',
  id: 300112,
  accessKey: 'a1b2c3d4-0112-4000-8000-000000300112',
  settings: {
    ...wedding.settings,
    event_name: 'Emma & Noah, with Faces',
    accept_photo_recognition: true,
    webgallery_fendra_enabled: true,
    timeout_sharing: 60,
  },
} satisfies Event

/*
 * A small event without templates of its own. Its settings switch slow motion, video, burst GIFs
 * and boomerangs off, and leave guests email and QR codes for sharing.
 */
import type { Event } from '../event.ts'

export default {
  about: "Set up in a minute, without a design: the booth's own look.",
  id: 300101,
  accessKey: 'a1b2c3d4-0101-4000-8000-000000300101',
  templates: {},
  settings: {
    event_name: 'Company Dinner',
    country: 'US',
    countdown_photos: 3,
    countdown_video: 3,
    timeout_sharing: 20,
    show_slomo: false,
    show_video: false,
    show_burst_gif: false,
    show_boomerang: false,
    sharing_method_email: true,
    sharing_method_qr: true,
    sharing_method_general: false,
    webgallery_branding_name: 'Company Dinner',
  },
} satisfies Event

/*
 * Describes one event as a plain object that is checked against `Event` but keeps its own narrower
 * type. Videos, slow motion and boomerangs share the same two templates, while photos and both
 * kinds of GIF have their own. Templates, logo and background are named by paths below `party/`,
 * not by ids.
 */
import type { Event } from '../event.ts'

export default {
  about: 'The demo of a 360 spinner, at a summer party.',
  id: 218901,
  accessKey: 'ONLINE_DEMO_360_KEY',
  templates: {
    photo: ['party/photo-portrait', 'party/photo-landscape'],
    video: ['party/video-portrait', 'party/video-landscape'],
    slomo: ['party/video-portrait', 'party/video-landscape'],
    boomerang: ['party/video-portrait', 'party/video-landscape'],
    gif_still: ['party/strip'],
    gif_animated: ['party/gif-portrait', 'party/gif-landscape'],
  },
  settings: {
    event_name: 'Summer Party',
    country: 'US',
    countdown_photos: 3,
    countdown_video: 3,
    video_maximum_duration: 15,

    sharing_method_email: true,
    sharing_method_qr: true,
    sharing_method_general: false,
    webgallery_branding_name: 'Summer Party',
    sharing_methods_email_subject: 'Your souvenir of the summer party',
    sharing_method_email_body: 'What a party! Here is your souvenir:',
    timeout_sharing: 20,
    timeout_thanks: 5,

    app_branding_event_logo: 'party/logo.png',
    app_branding_app_background_image: 'party/background.svg',
  },
} satisfies Event

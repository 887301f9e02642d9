import type { Event } from '../event.ts'

export default {
  about: 'The demo of a 360 spinner, at a summer party.',
  id: 218901,
  accessKey: 'ONLINE_DEMO_360_KEY',
  templates: { video: ['party/video-portrait'], slomo: ['party/video-portrait'] },
  settings: {
    event_name: 'Summer Party',
    country: 'US',
    countdown_video: 3,

    show_photo: false,
    show_burst_gif: false,
    show_boomerang: false,

    sharing_method_email: true,
    sharing_method_qr: true,
    sharing_method_general: false,
    webgallery_branding_name: 'Summer Party',
    sharing_methods_email_subject: 'Your video from the summer party',
    sharing_method_email_body: 'What a spin! Here is your video:',
    timeout_sharing: 20,
    timeout_thanks: 5,

    app_branding_event_logo: 'party/logo.png',
    app_branding_app_background_image: 'party/background.svg',
  },
} satisfies Event

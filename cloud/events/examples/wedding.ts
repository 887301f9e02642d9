import type { Event } from '../event.ts'

export default {
  about: 'The demo of a photo booth, at a wedding.',
  id: 218900,
  accessKey: 'ONLINE_DEMO_PB_KEY',
  templates: {
    photo: ['wedding/strip', 'wedding/photo-portrait', 'wedding/photo-landscape', 'wedding/plain'],
    photo_ai: ['wedding/plain'],
    gif_still: ['wedding/strip'],
    gif_animated: ['wedding/gif-portrait', 'wedding/gif-landscape'],
  },
  settings: {
    event_name: 'Emma & Noah',
    country: 'US',
    countdown_photos: 3,
    countdown_video: 3,
    beep_sounds: true,

    show_slomo: false,
    show_video: false,
    show_burst_gif: false,
    show_boomerang: false,
    show_photo_ai: true,
    // Astronaut, pirate captain, forest elf, royal portrait, under the sea and rock star.
    pe_ai_default_scenes_ids: '[101, 102, 103, 105, 106, 109]',

    sharing_method_email: true,
    sharing_method_qr: true,
    sharing_method_general: false,
    webgallery_branding_name: 'Emma & Noah',
    sharing_methods_email_subject: 'Your photo from our wedding',
    sharing_method_email_body: 'Thank you for celebrating with us! Here is your photo:',
    timeout_sharing: 20,
    timeout_thanks: 5,

    app_branding_event_logo: 'wedding/logo.png',
    app_branding_app_background_image: 'wedding/background.svg',
    app_branding_theme_color_header_text: '#3F5743',
    app_branding_theme_color_header_button_bg_settings: '#4E6551',
    app_branding_theme_color_header_icon_gallery: '#3F5743',
    app_branding_button_color_button: '#4E6551',
    // In capitals it would be taken for the dark theme's own colour, and replaced in the light one.
    app_branding_button_color_text: '#ffffff',
  },
} satisfies Event
